import { REGISTERED_FONT_FAMILIES } from '../config/fonts';

/**
 * The page's style sheets declare the fonts (`scripts/copy-fonts.mjs` writes them). This waits for
 * the Latin characters only: Chinese ones load in small files when a screen needs them.
 */
export async function loadFontFaces(): Promise<void> {
  const loaded = await Promise.all(
    REGISTERED_FONT_FAMILIES.map((face) => document.fonts.load(`16px "${face}"`)),
  );
  const missing = REGISTERED_FONT_FAMILIES.filter((_, index) => loaded[index]?.length === 0);
  if (missing.length > 0) throw new Error(`The page has no face named ${missing.join(', ')}`);
}
