const CHINESE = /[\u2E80-\u9FFF]/;

/**
 * Loads the style sheet of a Chinese font, through the empty link that `index.html` has for it. It
 * declares some hundred font files, which slows a browser down, at first and with every style that
 * is added later. So it loads only when Chinese text shows.
 */
function loadChineseFont(script: string): void {
  watcher.disconnect();
  document.getElementById('chinese-faces')?.setAttribute('href', `/fonts/${script}.css`);
}

const addsChineseText = ({ type, target, addedNodes }: MutationRecord) =>
  (type === 'characterData' ? [target] : Array.from(addedNodes)).some(({ textContent }) =>
    CHINESE.test(textContent ?? ''),
  );

/** An English page can show Chinese text too, such as a name or the list of languages. */
const watcher = new MutationObserver((changes) => {
  if (changes.some(addsChineseText)) loadChineseFont('zh-Hant');
});

/**
 * Sets the page's `lang`. Screen readers choose their voice by it, and browsers the regional form
 * of a Chinese character.
 */
export function setPageLanguage(code: string): void {
  document.documentElement.lang = code;
  if (code !== 'en') loadChineseFont(code);
  else watcher.observe(document.body, { subtree: true, childList: true, characterData: true });
}
