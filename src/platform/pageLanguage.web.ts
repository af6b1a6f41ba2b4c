const CHINESE = /[\u2E80-\u9FFF]/;

/**
 * The long list of the Chinese face's pieces takes a browser a while, and again with every style
 * that is added later. So it comes only when it is needed; `index.html` keeps its place.
 */
function addChineseFaces(): void {
  watcher.disconnect();
  const sheet = document.querySelector('link#chinese-faces:not([href])');
  sheet?.setAttribute('href', '/fonts/chinese.css');
}

const bringsChinese = ({ type, target, addedNodes }: MutationRecord) =>
  (type === 'characterData' ? [target] : Array.from(addedNodes)).some(({ textContent }) =>
    CHINESE.test(textContent ?? ''),
  );

/** An English page may come to show a name in Chinese, or the list of the languages. */
const watcher = new MutationObserver((changes) => {
  if (changes.some(bringsChinese)) addChineseFaces();
});

/** Screen readers speak by it, and the same character looks different in Taipei and in Beijing. */
export function setPageLanguage(code: string): void {
  document.documentElement.lang = code;
  if (code !== 'en') addChineseFaces();
  else watcher.observe(document.body, { subtree: true, childList: true, characterData: true });
}
