/** Every browser has plural rules. */
export function addPluralRules(): void {}
