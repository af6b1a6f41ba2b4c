/** Screen readers speak by it, and the same character looks different in Taipei and in Beijing. */
export function setPageLanguage(code: string): void {
  document.documentElement.lang = code;
}
