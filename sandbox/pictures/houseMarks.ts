/*
 * Composes logos as SVG fragments from shapes and outlined text. A table maps each id to a
 * function, and drawMark runs the one that is asked for. Unlike the goods, the marks are not
 * centred on the origin: their coordinates count from the top left corner, and the size of that
 * area differs from mark to mark.
 */
import { box, circle, INK, line, place, repeat, ring, shape, type Fill } from './ink.ts';
import { write } from './letters.ts';

/** The festival's logos. Their background is transparent. */

/** The festival's emblem, some 200 wide: salt crystals that grow out of the tide like a tree. */
const grove = (colour: Fill) =>
  shape('M0 -160L32 -112L0 -64L-32 -112Z', colour) +
  shape('M60 -120L66 -66L22 -36L16 -90Z', colour) +
  shape('M-60 -120L-66 -66L-22 -36L-16 -90Z', colour) +
  line('M0 -54V-6', colour, 15) +
  line('M-138 4Q-104 -26 -70 -4T0 0T70 -2T138 4', colour, 15);

/**
 * The corner of 88 is half the height of 176, which makes the ends full half circles. Words that
 * are wider than 490 at size 124 are scaled down, so long names still fit between them.
 */
const pill = (ground: Fill, ink: Fill, words: string) =>
  box(300, 100, 592, 176, ground, { corner: 88 }) +
  write(words, 300, 142, { size: 124, room: 490, fill: ink, spaced: 0.03 });

const MARKS: Record<string, () => string> = {
  // White parts of a mask show the red diamond and black parts hide it, so the wave lines become
  // real holes through which the background is seen.
  header_house: () =>
    // The waves are cut out, so that they stay visible when the app tints the logo.
    '<mask id="waves">' +
    box(92, 92, 184, 184, '#FFFFFF') +
    line('M48 76q22 -30 44 -2t44 -2M48 110q22 -30 44 -2t44 -2', '#000000', 13) +
    '</mask>' +
    `<g mask="url(#waves)">${shape('M92 4L180 92L92 180L4 92Z', INK.red)}</g>` +
    write('REZODOVIDO', 208, 138, { size: 128, fill: INK.cream, from: 'left', spaced: 0.02 }) +
    write('ASIA', 1034, 138, {
      size: 128,
      room: 210,
      fill: '#F4EDE6B3',
      from: 'right',
      spaced: 0.05,
    }),
  powered_tzy: () =>
    write('POWERED BY', 230, 50, { size: 38, fill: '#B5B0AE', spaced: 0.22 }) +
    // The logo is a ticket with a notch at each end. Its letters are cut out, so that the app can
    // tint it.
    `<mask id="letters"><rect width="460" height="200" fill="#FFF"/>${write('TZY', 230, 162, {
      size: 98,
      fill: '#000',
      spaced: 0.12,
    })}</mask><g mask="url(#letters)">` +
    shape(
      'M92 76H368Q378 76 378 86V107A21 21 0 0 0 378 149V170Q378 180 368 180H92Q82 180 82 170V149A21 21 0 0 0 82 107V86Q82 76 92 76Z',
      INK.cream,
    ) +
    '</g>',
  emblem_saltgrove: () =>
    circle(200, 200, 196, INK.red) +
    place(200, 192, grove(INK.cream)) +
    write('SALTGROVE', 200, 290, { size: 92, room: 322, fill: INK.cream }) +
    write('NIGHT TIDE', 200, 348, { size: 50, room: 220, fill: INK.cream, spaced: 0.08 }),
  footer_saltgrove: () =>
    box(62, 62, 116, 116, INK.red, { corner: 18 }) +
    place(62, 96, grove(INK.cream), { size: 0.38 }) +
    write('SALTGROVE', 140, 76, {
      size: 82,
      room: 290,
      fill: INK.cream,
      from: 'left',
      spaced: 0.02,
    }) +
    write('HONG KONG', 142, 112, {
      size: 30,
      room: 286,
      fill: '#F4EDE6B3',
      from: 'left',
      spaced: 0.24,
    }),
  brand_saltgrove: () => pill(INK.red, INK.cream, 'SALTGROVE'),
  brand_ferry: () => pill('#FFFFFF', INK.deep, 'REACH FERRIES'),
  // The ends of each arc are 2r apart, which makes it a half circle over the dot. For r = 44 it
  // starts at y = 128 and peaks at 84.
  icon_radio: () =>
    circle(120, 120, 120, '#181818') +
    circle(120, 150, 17, '#FFFFFF') +
    [44, 76]
      .map((r) =>
        line(
          `M${120 - r} ${150 - r * 0.5}A${r} ${r} 0 0 1 ${120 + r} ${150 - r * 0.5}`,
          '#FFFFFF',
          13,
        ),
      )
      .join(''),
  // The plates step down to the right, and the last one is opaque, so it lies on top. The ring is
  // turned by the same -12 degrees around the same point, so it stays aligned with them.
  icon_bundle: () =>
    repeat(3, (index) =>
      place(
        120,
        120,
        box((index - 1) * 26, (index - 1) * 30, 170, 84, index === 2 ? '#FFFFFF' : '#FFFFFF80', {
          corner: 14,
        }),
        { turn: -12 },
      ),
    ) + place(120, 120, ring(26, 30, 19, '#00000059', 11), { turn: -12 }),
};

/**
 * An id without a mark gives undefined instead of an error.
 */
export const drawMark = (id: string): string | undefined => MARKS[id]?.();
