/** What the translation engine asks of `Intl.PluralRules`, for English and Chinese. */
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

/** The phone's JavaScript engine comes without plural rules. */
export function addPluralRules(): void {
  if (!('PluralRules' in Intl)) Object.assign(Intl, { PluralRules });
}
