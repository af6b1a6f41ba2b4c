/** Only a web page declares its language. */
export function setPageLanguage(_code: string): void {}
