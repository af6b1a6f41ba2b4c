// Gives the browser its faces: copies the font files to `public/fonts/` and writes the style sheets
// that `public/index.html` names. Each face comes in pieces by range of characters, and a browser
// fetches only the pieces that a page shows; the whole Chinese face would be megabytes.
import { copyFileSync, existsSync, mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import path from 'node:path';

/** Each face by its registered name: the package and weight it is drawn from. */
const FACES = {
  'InstrumentSans-Regular': ['instrument-sans', 400],
  'InstrumentSans-Medium': ['instrument-sans', 500],
  'InstrumentSans-SemiBold': ['instrument-sans', 600],
  'NotoSansTC-Regular': ['noto-sans-tc', 400],
  'NotoSansTC-Medium': ['noto-sans-tc', 500],
  'Tungsten-Medium': ['barlow-condensed', 500],
  'Tungsten-Semibold': ['barlow-condensed', 600],
};
const TARGET = 'public/fonts';

const FACE_RULE = /@font-face \{.*?url\(\.\/files\/([\w-]+\.woff2)\).*?unicode-range: ([^;]+);/gs;

/** The pieces of one weight: the file and the characters in it. */
function piecesOf(family, weight) {
  const folder = `node_modules/@fontsource/${family}`;
  const sheet = readFileSync(`${folder}/${weight}.css`, 'utf8');
  return [...sheet.matchAll(FACE_RULE)].map(([, file, characters]) => ({
    source: `${folder}/files/${file}`,
    file,
    characters,
    isChinese: /-\d+-\d+-normal/.test(file),
  }));
}

const rule = (face, { file, characters }) =>
  `@font-face{font-family:"${face}";font-display:swap;src:url(${file});unicode-range:${characters}}`;

export function copyFonts() {
  mkdirSync(TARGET, { recursive: true });
  const latin = [];
  const chinese = [];

  for (const [face, [family, weight]] of Object.entries(FACES)) {
    const own = piecesOf(family, weight).filter((piece) => !piece.isChinese);
    // A phone shows Chinese in any face, from its own fonts; so do these, from Noto Sans TC.
    const borrowed = piecesOf('noto-sans-tc', weight === 400 ? 400 : 500).filter(
      (piece) => piece.isChinese,
    );
    for (const { source, file } of [...own, ...borrowed]) {
      const copy = path.join(TARGET, file);
      if (!existsSync(copy)) copyFileSync(source, copy);
    }
    latin.push(...own.map((piece) => rule(face, piece)));
    borrowed.forEach((piece, index) => (chinese[index] ??= []).push(rule(face, piece)));
  }

  writeFileSync(path.join(TARGET, 'latin.css'), latin.join('\n'));
  // Rules for the same characters stand side by side, which packs well.
  writeFileSync(path.join(TARGET, 'chinese.css'), chinese.flat().join('\n'));
}

if (import.meta.filename === process.argv[1]) copyFonts();
