/** An English page shows few Chinese characters, and none on its first screen. */
const CHINESE_FACES_DELAY_MS = 1000;

/** The long list of the Chinese face's pieces takes a browser a while. `index.html` keeps its place. */
function addChineseFaces(): void {
  const sheet = document.querySelector('link#chinese-faces:not([href])');
  sheet?.setAttribute('href', '/fonts/chinese.css');
}

/** Screen readers speak by it, and the same character looks different in Taipei and in Beijing. */
export function setPageLanguage(code: string): void {
  document.documentElement.lang = code;
  setTimeout(addChineseFaces, code === 'en' ? CHINESE_FACES_DELAY_MS : 0);
}
