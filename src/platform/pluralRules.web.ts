/** Browsers bring `Intl.PluralRules` with them. */
export {};
