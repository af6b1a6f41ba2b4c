// Gives the browser its faces: copies the font files to `public/fonts/` and writes the style sheets
// that `public/index.html` names. Each face comes in pieces by range of characters, and a browser
// fetches only the pieces that a page shows; the whole Chinese face would be megabytes.
import { copyFileSync, existsSync, mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import path from 'node:path';

/** A registered name is one face, whatever weight a style asks for beside it. */
const ANY = '1 1000';

/** Each face: its name, the weights it serves, the package and weight it is drawn from. */
const FACES = [
  ['InstrumentSans-Regular', ANY, 'instrument-sans', 400],
  ['InstrumentSans-Medium', ANY, 'instrument-sans', 500],
  ['InstrumentSans-SemiBold', ANY, 'instrument-sans', 600],
  ['InstrumentSans-Italic', ANY, 'instrument-sans', '400-italic'],
  ['NotoSansTC-Regular', ANY, 'noto-sans-tc', 400],
  ['NotoSansTC-Medium', ANY, 'noto-sans-tc', 500],
  ['Tungsten-Medium', ANY, 'barlow-condensed', 500],
  ['Tungsten-Semibold', ANY, 'barlow-condensed', 600],

  // Styles also name a family and a weight.
  ['Instrument Sans', 400, 'instrument-sans', 400],
  ['Instrument Sans', 500, 'instrument-sans', 500],
  ['Instrument Sans', 600, 'instrument-sans', 600],
  ['Noto Sans TC', 400, 'noto-sans-tc', 400],
  ['Noto Sans TC', 500, 'noto-sans-tc', 500],
  ['Tungsten', ANY, 'barlow-condensed', 500],
];
const TARGET = 'public/fonts';

/** The pieces with numbers hold Chinese and signs; all before this each face draws itself. */
const FIRST_SIGN = 0x2100;
const signsOf = (characters) =>
  characters.split(',').filter((range) => parseInt(range.slice(2), 16) >= FIRST_SIGN);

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

const rule = (face, weights, style, { file, characters }) =>
  `@font-face{font-family:"${face}";font-weight:${weights};font-style:${style};font-display:swap;src:url(${file});unicode-range:${characters}}`;

export function copyFonts() {
  mkdirSync(TARGET, { recursive: true });
  const latin = [];
  const chinese = [];

  for (const [face, weights, family, weight] of FACES) {
    // Named as italic, or the browser slants the letters once more.
    const style = String(weight).endsWith('italic') ? 'italic' : 'normal';
    const own = piecesOf(family, weight).filter((piece) => !piece.isChinese);
    // A phone shows Chinese in any face, from its own fonts; so do these, from Noto Sans TC.
    const borrowed = piecesOf('noto-sans-tc', parseInt(weight))
      .filter((piece) => piece.isChinese)
      .map((piece) => ({ ...piece, characters: signsOf(piece.characters).join() }))
      .filter(({ characters }) => characters !== '');
    for (const { source, file } of [...own, ...borrowed]) {
      const copy = path.join(TARGET, file);
      if (!existsSync(copy)) copyFileSync(source, copy);
    }
    latin.push(...own.map((piece) => rule(face, weights, style, piece)));
    borrowed.forEach((piece, index) =>
      (chinese[index] ??= []).push(rule(face, weights, style, piece)),
    );
  }

  writeFileSync(path.join(TARGET, 'latin.css'), latin.join('\n'));
  // Rules for the same characters stand side by side, which packs well.
  writeFileSync(path.join(TARGET, 'chinese.css'), chinese.flat().join('\n'));
}

if (import.meta.filename === process.argv[1]) copyFonts();
