export const language = {
  title: 'Language',
  selectLanguage: 'Select Language',
  english: 'English',
  chineseSimplified: '简体中文',
  chineseTraditional: '繁體中文',
  languageChanged: 'Language changed successfully',
};
