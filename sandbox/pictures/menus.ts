/*
 * Draws a booth's menu board, 900 by 1200, from a subject that joins the booth's key and a
 * language. The booth data supplies the name, dishes and prices, and one dish is shown large at
 * the foot.
 */
import type { Told } from '../festival/cms.ts';
import { BOOTHS } from '../festival/foodBooths.ts';
import { serve } from './dishes.ts';
import { box, circle, INK, line, place, repeat, ring, shape } from './ink.ts';
import { write, writeLines } from './letters.ts';
import { signGround } from './signs.ts';

const WORDS = {
  tokens: {
    en: 'PRICES IN TAVO TOKENS',
    hans: '价格以 TAVO Tokens 计',
    hant: '價錢以 TAVO Tokens 計',
  },
} satisfies Record<string, Told>;

/** A booth's menu board in one language: `plum_boat_hant`. */
export function drawMenu(subject: string): string | undefined {
  // The key may itself contain underscores: `plum_boat_hant` splits into `plum_boat` and `hant`. A
  // subject without a known language ending leaves both parts undefined.
  const [, key, tongue] = /^(\w+)_(en|hans|hant)$/.exec(subject) ?? [];
  const booth = BOOTHS.find((one) => one.key === key);
  if (booth === undefined) return undefined;
  // A text with no version in the chosen language falls back to English.
  const say = (words: Told) => words[tongue as keyof Told] ?? words.en;
  // Takes the first dish in menu order that has a drawing, so reordering the menu can change the
  // large picture.
  const [pride] = booth.menu.flatMap(({ drawing }) => (drawing === undefined ? [] : [drawing]));
  const ground = signGround(booth.key);

  return (
    box(450, 600, 900, 1200, INK.cream) +
    box(450, 110, 900, 220, ground) +
    repeat(9, (index) =>
      shape(`M${index * 100} 219h100a50 50 0 0 1 -100 0Z`, index % 2 === 0 ? ground : '#FFFFFF'),
    ) +
    writeLines(say(booth.name).toUpperCase(), 450, 126, {
      size: 84,
      room: 800,
      fill: INK.cream,
      spaced: 0.02,
    }) +
    booth.menu
      .map(({ name, tokens }, index) => {
        // The fourth dish is at 648. A fifth would be at 740, under the panel that starts at 720
        // and is painted later.
        const y = 372 + index * 92;
        return (
          write(say(name), 70, y, {
            size: 44,
            room: 640,
            fill: INK.night,
            from: 'left',
            face: 'text',
          }) +
          line(`M70 ${y + 26}H830`, '#00000026', 3) +
          circle(796, y - 14, 32, INK.gold) +
          ring(796, y - 14, 25, '#C98A1B', 4) +
          write(String(tokens), 796, y + 2, { size: 46, fill: INK.night })
        );
      })
      .join('') +
    box(450, 960, 900, 480, ground) +
    place(450, 920, serve(pride ?? '') ?? '', { size: 0.78 }) +
    write(say(WORDS.tokens), 450, 1176, { size: 32, room: 800, fill: INK.cream, spaced: 0.06 })
  );
}
