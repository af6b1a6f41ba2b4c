/** The phone learns the language from the texts themselves. */
export function setPageLanguage(_code: string): void {}
