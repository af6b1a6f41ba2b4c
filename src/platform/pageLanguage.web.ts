const CHINESE = /[\u2E80-\u9FFF]/;

/**
 * The long list of a Chinese face's pieces takes a browser a while, and again with every style that
 * is added later. So it comes only when it is needed; `index.html` keeps its place.
 */
function setChineseFaces(script: string): void {
  watcher.disconnect();
  document.getElementById('chinese-faces')?.setAttribute('href', `/fonts/${script}.css`);
}

const bringsChinese = ({ type, target, addedNodes }: MutationRecord) =>
  (type === 'characterData' ? [target] : Array.from(addedNodes)).some(({ textContent }) =>
    CHINESE.test(textContent ?? ''),
  );

/** An English page may come to show a name in Chinese, or the list of the languages. */
const watcher = new MutationObserver((changes) => {
  if (changes.some(bringsChinese)) setChineseFaces('zh-Hant');
});

/** Screen readers speak by it, and the same character looks different in Taipei and in Beijing. */
export function setPageLanguage(code: string): void {
  document.documentElement.lang = code;
  if (code !== 'en') setChineseFaces(code);
  else watcher.observe(document.body, { subtree: true, childList: true, characterData: true });
}
