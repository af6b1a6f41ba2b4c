/*
 * Turns a line of text into SVG paths by reading glyph outlines and widths straight from font
 * files. write calls compose, which picks a font for each letter and adds up the widths at a font
 * size of 1; write then scales the line to the room, positions it and emits one path per visible
 * letter. Fonts are parsed at their first use and kept for the life of the module. Below that,
 * readFace finds the tables of the file, and the glyph readers turn its points into path commands
 * in font units, with the y axis already flipped for SVG.
 */
import { readFileSync } from 'node:fs';
import { createRequire } from 'node:module';

import type { Fill } from './ink.ts';

/**
 * Converts text to shapes, with the app's own fonts. So pictures look the same everywhere, and text
 * can be fitted to a width.
 */

interface Face {
  unitsPerEm: number;
  /**
   * Gives 0 when the font lacks the character; compose relies on this to choose another font.
   */
  glyphOf(character: string): number;
  advance(glyph: number): number;
  outline(glyph: number): string;
}

/** Reads the parts of a TrueType file that outlines and widths need. */
function readFace(path: string): Face {
  const file = readFileSync(createRequire(import.meta.url).resolve(path));
  const tables = new Map<string, number>();
  for (let index = 0; index < file.readUInt16BE(4); index += 1) {
    const entry = 12 + index * 16;
    tables.set(file.toString('latin1', entry, entry + 4), file.readUInt32BE(entry + 8));
  }
  const table = (name: string) => {
    const offset = tables.get(name);
    if (offset === undefined) throw new Error(`${path} has no table "${name}"`);
    return offset;
  };
  const head = table('head');
  const loca = table('loca');
  const glyf = table('glyf');
  const hmtx = table('hmtx');
  const longOffsets = file.readInt16BE(head + 50) === 1;
  const metrics = file.readUInt16BE(table('hhea') + 34);
  const glyphs = readCharacters(file, table('cmap'));

  // Short offsets are stored halved, hence the doubling. The end of a glyph is the start of the
  // next one.
  const start = (glyph: number) =>
    glyf +
    (longOffsets ? file.readUInt32BE(loca + glyph * 4) : file.readUInt16BE(loca + glyph * 2) * 2);

  // A glyph of zero length, such as a space, has no outline but still has a width. A negative
  // number of contours marks a composite, which calls this function again for its parts.
  const outline = (glyph: number): string => {
    const at = start(glyph);
    if (start(glyph + 1) === at) return '';
    return file.readInt16BE(at) >= 0 ? readSimple(file, at) : readComposite(file, at, outline);
  };
  return {
    unitsPerEm: file.readUInt16BE(head + 18),
    glyphOf: (character) => glyphs.get(character.codePointAt(0) ?? 0) ?? 0,
    // The last full entry holds the width of all later glyphs too: with 3 entries, glyph 7 uses
    // entry 2.
    advance: (glyph) => file.readUInt16BE(hmtx + Math.min(glyph, metrics - 1) * 4),
    outline,
  };
}

/** Maps characters to glyphs. */
function readCharacters(file: Buffer, cmap: number): Map<number, number> {
  const glyphs = new Map<number, number>();
  for (let index = 0; index < file.readUInt16BE(cmap + 2); index += 1) {
    const at = cmap + file.readUInt32BE(cmap + 4 + index * 8 + 4);
    const format = file.readUInt16BE(at);
    if (format === 12) {
      for (let group = 0; group < file.readUInt32BE(at + 12); group += 1) {
        const entry = at + 16 + group * 12;
        const first = file.readUInt32BE(entry);
        for (let code = first; code <= file.readUInt32BE(entry + 4); code += 1) {
          glyphs.set(code, file.readUInt32BE(entry + 8) + code - first);
        }
      }
    } else if (format === 4) {
      // This is twice the number of segments, and so the length in bytes of each of the parallel
      // arrays. That is why the loop steps by 2.
      const double = file.readUInt16BE(at + 6);
      for (let segment = 0; segment < double; segment += 2) {
        const last = file.readUInt16BE(at + 14 + segment);
        const first = file.readUInt16BE(at + 16 + double + segment);
        const delta = file.readUInt16BE(at + 16 + double * 2 + segment);
        const rangeAt = at + 16 + double * 3 + segment;
        const range = file.readUInt16BE(rangeAt);
        for (let code = first; code <= last && code !== 0xffff; code += 1) {
          // Without a range the code itself is shifted by delta, modulo 65536: code 65 with delta
          // 65500 gives glyph 29. Otherwise the range counts from its own position in the file,
          // and a 0 found there means that the glyph is missing, so it is not stored.
          const glyph =
            range === 0 ? code : file.readUInt16BE(rangeAt + range + (code - first) * 2);
          if (glyph !== 0) glyphs.set(code, (glyph + delta) & 0xffff);
        }
      }
    }
  }
  return glyphs;
}

interface Point {
  x: number;
  y: number;
  onCurve: boolean;
}

function readSimple(file: Buffer, at: number): string {
  const contours = file.readInt16BE(at);
  const ends = Array.from({ length: contours }, (_, index) =>
    file.readUInt16BE(at + 10 + index * 2),
  );
  const count = (ends.at(-1) ?? -1) + 1;
  let cursor = at + 10 + contours * 2;
  // Skips the hinting instructions, a length of two bytes and then that many bytes, to reach the
  // flags.
  cursor += 2 + file.readUInt16BE(cursor);

  const flags: number[] = [];
  while (flags.length < count) {
    const flag = file.readUInt8(cursor++);
    const copies = (flag & 8) === 0 ? 1 : 1 + file.readUInt8(cursor++);
    for (let copy = 0; copy < copies; copy += 1) flags.push(flag);
  }
  // Coordinates are stored as steps from the previous point, so steps of 100, -30 and 0 give 100,
  // 70 and 70. Both axes advance the same cursor, so x must be read completely before y.
  const readAxis = (short: number, same: number) => {
    let value = 0;
    return flags.map((flag) => {
      if ((flag & short) !== 0) value += file.readUInt8(cursor++) * ((flag & same) === 0 ? -1 : 1);
      else if ((flag & same) === 0) {
        value += file.readInt16BE(cursor);
        cursor += 2;
      }
      return value;
    });
  };
  const xs = readAxis(2, 16);
  const ys = readAxis(4, 32);
  const points = flags.map((flag, index): Point => ({
    x: xs[index] ?? 0,
    // The y axis points up in a font, but down in SVG.
    y: -(ys[index] ?? 0),
    onCurve: (flag & 1) === 1,
  }));
  return ends
    .map((end, index) => contour(points.slice((ends[index - 1] ?? -1) + 1, end + 1)))
    .join('');
}

/** Between two control points in a row, a TrueType outline passes through their midpoint. */
function contour(points: Point[]): string {
  // For the first point, at(-1) gives the last one, so the pair that closes the loop gets its
  // midpoint too. Control points (0, 0) and (10, 20) get (5, 10) between them.
  const passed = points.flatMap((point, index) => {
    const before = points.at(index - 1) ?? point;
    if (point.onCurve || before.onCurve) return [point];
    return [{ x: (before.x + point.x) / 2, y: (before.y + point.y) / 2, onCurve: true }, point];
  });
  // A path has to start on the curve, so the points are rotated to begin at one that is. It is
  // repeated at the end, so that a final curve has its end point.
  const first = passed.findIndex(({ onCurve }) => onCurve);
  const loop = [...passed.slice(first), ...passed.slice(0, first + 1)];
  return `${loop
    .map(({ x, y, onCurve }, index) => {
      if (index === 0) return `M${x} ${y}`;
      if (!onCurve) return `Q${x} ${y}`;
      return loop[index - 1]?.onCurve === true ? `L${x} ${y}` : ` ${x} ${y}`;
    })
    .join('')}Z`;
}

/** A glyph that consists of others, such as a letter with an accent. */
function readComposite(file: Buffer, at: number, outline: (glyph: number) => string): string {
  let path = '';
  let cursor = at + 10;
  for (let more = true; more;) {
    const flags = file.readUInt16BE(cursor);
    const part = outline(file.readUInt16BE(cursor + 2));
    const words = (flags & 1) === 1;
    const x = words ? file.readInt16BE(cursor + 4) : file.readInt8(cursor + 4);
    const y = words ? file.readInt16BE(cursor + 6) : file.readInt8(cursor + 5);
    // Moves every coordinate pair of the part. The part is already flipped for SVG, so y is
    // subtracted: an offset of 10 and 20 turns M5 -8 into M15 -28.
    path += part.replace(
      /(-?[\d.]+) (-?[\d.]+)/g,
      (_, px: string, py: string) => `${Number(px) + x} ${Number(py) - y}`,
    );
    cursor += words ? 8 : 6;
    if ((flags & 8) !== 0) cursor += 2;
    else if ((flags & 64) !== 0) cursor += 4;
    else if ((flags & 128) !== 0) cursor += 8;
    more = (flags & 32) !== 0;
  }
  return path;
}

/**
 * Delays the work until the first call and keeps the result. The Chinese font is thus read only
 * when a letter is missing from the chosen face.
 */
const once = <T>(make: () => T) => {
  let made: T | undefined;
  return () => (made ??= make());
};

const FACES = {
  poster: once(() =>
    readFace('@expo-google-fonts/barlow-condensed/700Bold/BarlowCondensed_700Bold.ttf'),
  ),
  text: once(() =>
    readFace('@expo-google-fonts/instrument-sans/600SemiBold/InstrumentSans_600SemiBold.ttf'),
  ),
  chinese: once(() => readFace('@expo-google-fonts/noto-sans-tc/700Bold/NotoSansTC_700Bold.ttf')),
};

interface Writing {
  size: number;
  fill: Fill;
  /** The available width. Longer text is scaled down. */
  room?: number;
  /** Which part of the line is at `x`. */
  from?: 'left' | 'middle' | 'right';
  /** The letter spacing, relative to the font size. */
  spaced?: number;
  face?: 'poster' | 'text';
}

/** The outline of a line of text, and its width at a font size of 1. */
function compose(words: string, { face = 'poster', spaced = 0 }: Writing) {
  let width = 0;
  const letters = [...words].map((letter) => {
    const latin = FACES[face]();
    // The font is chosen letter by letter, so one line can mix two fonts. Each letter keeps its
    // own scale, because their units per em may differ.
    const own = latin.glyphOf(letter) === 0 ? FACES.chinese() : latin;
    const glyph = own.glyphOf(letter);
    const scale = 1 / own.unitsPerEm;
    const drawn = { path: own.outline(glyph), x: width, scale, known: glyph !== 0 };
    width += own.advance(glyph) * scale + spaced;
    return drawn;
  });
  // Spacing was added after every letter, so the last one is taken off; otherwise centred text
  // would sit too far left.
  return { letters, width: width - spaced };
}

const tidy = (value: number) => Math.round(value * 10) / 10;

/** A line of text with its baseline at `y`. */
export function write(words: string, x: number, y: number, style: Writing): string {
  const { size, fill, room = Infinity, from = 'middle' } = style;
  const { letters, width } = compose(words, style);
  // Text is only ever scaled down. With size 100, width 4 and room 300 the result is 75, and the
  // line is then 300 wide.
  const fitted = Math.min(size, room / width);
  const left = x - { left: 0, middle: 0.5, right: 1 }[from] * width * fitted;

  // The app's Chinese font is a traditional one. Simplified text uses a font of the device, in the
  // same width.
  if (letters.some(({ known }) => !known)) {
    return `<text x="${tidy(left)}" y="${tidy(y)}" textLength="${tidy(width * fitted)}" lengthAdjust="spacingAndGlyphs" font-family="sans-serif" font-weight="700" font-size="${tidy(fitted)}" fill="${fill}">${words.replaceAll('&', '&amp;')}</text>`;
  }
  // The scale keeps five decimals because it is tiny: size 40 in a font of 1000 units gives 0.04,
  // which tidy would round to 0.
  const drawn = letters
    .filter(({ path }) => path !== '')
    .map(
      (letter) =>
        `<path transform="translate(${tidy(left + letter.x * fitted)} ${tidy(y)}) scale(${(letter.scale * fitted).toFixed(5)})" d="${letter.path}"/>`,
    );
  return `<g fill="${fill}">${drawn.join('')}</g>`;
}

/** Splits a name into two lines of similar length. */
function inTwo(words: string): string[] {
  const breaks = [...words.matchAll(/ /g)].map(({ index }) => index);
  // The space nearest to the middle wins. NIGHT TIDE TOWEL has 16 characters and spaces at 5 and
  // 10, so it breaks at 10. A name without spaces stays whole, and write shrinks it.
  const far = (index: number) => Math.abs(index - words.length / 2);
  const [best] = breaks.sort((one, other) => far(one) - far(other));
  return best === undefined ? [words] : [words.slice(0, best), words.slice(best + 1)];
}

/** A name on one line or two, scaled down if necessary. One line is at `y`, two are around it. */
export function writeLines(words: string, x: number, y: number, style: Writing): string {
  const { size, room = Infinity } = style;
  const lines = compose(words, style).width * size > room ? inTwo(words) : [words];
  // At size 100 two lines sit 46.5 above and below y. Each is fitted by itself, so a long line can
  // come out smaller than its partner.
  return lines
    .map((text, index) => write(text, x, y + (index - (lines.length - 1) / 2) * size * 0.93, style))
    .join('');
}
