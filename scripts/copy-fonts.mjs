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

/**
 * What draws each Chinese script: neither face has all characters of the other script, and they
 * shape the shared ones differently. `common` is the package's one file with its usual characters.
 */
const SCRIPTS = {
  'zh-Hant': { family: 'noto-sans-tc', common: 'noto-sans-tc-chinese-traditional' },
  'zh-Hans': { family: 'noto-sans-sc', common: 'noto-sans-sc-chinese-simplified' },
};

/** The pieces with numbers hold Chinese and signs; all before this each face draws itself. */
const FIRST_SIGN = 0x2100;
const signsOf = (characters) =>
  characters.split(',').filter((range) => parseInt(range.slice(2), 16) >= FIRST_SIGN);

const FACE_RULE = /@font-face \{.*?url\(\.\/files\/([\w-]+\.woff2)\).*?unicode-range: ([^;]+);/gs;

/** The pieces of one weight: the file and the characters in it. */
function piecesOf(family, weight) {
  const sheet = readFileSync(`node_modules/@fontsource/${family}/${weight}.css`, 'utf8');
  return [...sheet.matchAll(FACE_RULE)].map(([, file, characters]) => ({
    family,
    file,
    characters,
    isChinese: /-\d+-\d+-normal/.test(file),
  }));
}

const latinPieces = (family, weight) =>
  piecesOf(family, weight).filter((piece) => !piece.isChinese);

/** A phone shows Chinese in any face, from its own fonts. So does the browser, from these. */
function chinesePieces(script, weight) {
  const own = piecesOf(SCRIPTS[script].family, weight)
    .filter((piece) => piece.isChinese)
    .map((piece) => ({ ...piece, characters: signsOf(piece.characters).join() }))
    .filter(({ characters }) => characters !== '');
  const others = Object.values(SCRIPTS)
    .filter(({ family }) => family !== SCRIPTS[script].family)
    .map(({ family, common }) => ({
      family,
      file: `${common}-${weight}-normal.woff2`,
      characters: 'U+2e80-9fff',
    }));
  // The last rule wins: the other script's face only draws what this one lacks. It comes whole,
  // since a second list of pieces would take the browser as long as the first.
  return [...others, ...own];
}

/** Copies the pieces of each face, and names them in a style sheet. */
function writeSheet(name, choosePieces) {
  const rules = FACES.flatMap(([face, weights, family, variant]) => {
    // Named as italic, or the browser slants the letters once more.
    const style = String(variant).endsWith('italic') ? 'italic' : 'normal';
    return choosePieces(family, variant).map((piece) => {
      const copy = path.join(TARGET, piece.file);
      if (!existsSync(copy)) {
        copyFileSync(`node_modules/@fontsource/${piece.family}/files/${piece.file}`, copy);
      }
      return `@font-face{font-family:"${face}";font-weight:${weights};font-style:${style};font-display:swap;src:url(${piece.file});unicode-range:${piece.characters}}`;
    });
  });
  writeFileSync(path.join(TARGET, `${name}.css`), rules.join('\n'));
}

export function copyFonts() {
  mkdirSync(TARGET, { recursive: true });
  writeSheet('latin', latinPieces);
  for (const script of Object.keys(SCRIPTS)) {
    writeSheet(script, (_, variant) => chinesePieces(script, parseInt(variant)));
  }
}

if (import.meta.filename === process.argv[1]) copyFonts();
