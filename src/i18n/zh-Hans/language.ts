/**
 * Each language is named in its own script, so its readers recognise it.
 */
export const language = {
  title: '语言',
  selectLanguage: '选择语言',
  english: 'English',
  chineseSimplified: '简体中文',
  chineseTraditional: '繁體中文',
  languageChanged: '语言已切换',
};
