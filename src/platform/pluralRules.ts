/** The part of `Intl.PluralRules` that i18next uses, for English and Chinese. */
class PluralRules {
  private readonly hasSingular: boolean;

  constructor(language: string) {
    this.hasSingular = !language.startsWith('zh');
  }

  select(count: number) {
    return this.hasSingular && Math.abs(count) === 1 ? 'one' : 'other';
  }

  resolvedOptions() {
    return { pluralCategories: this.hasSingular ? ['one', 'other'] : ['other'] };
  }
}

/** A polyfill: Hermes, the phone's JavaScript engine, has no `Intl.PluralRules`. */
export function addPluralRules(): void {
  if (!('PluralRules' in Intl)) Object.assign(Intl, { PluralRules });
}
