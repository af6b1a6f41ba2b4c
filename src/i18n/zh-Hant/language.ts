/**
 * The language names read the same in the Simplified table, each in its own script.
 */
export const language = {
  title: '語言',
  selectLanguage: '選擇語言',
  english: 'English',
  chineseSimplified: '簡體中文',
  chineseTraditional: '繁體中文',
  languageChanged: '語言已成功更改',
};
