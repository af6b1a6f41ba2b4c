/*
 * Builds the portraits as strings of SVG shapes, with no `svg` element around them. A table pairs
 * each portrait's ground colour with a function that returns its figures, drawn around the middle
 * of the picture, and `drawFace` looks up the name, lays the ground and a faint pattern, and puts
 * the figures on top. `drawPicture` in `sandbox/pictures.ts` calls it for ids that begin with
 * `face_` and wraps the result in the `svg` element. Because the table holds functions, the
 * figures of a portrait are put together when someone asks for it, not when the module loads.
 */
import {
  box,
  circle,
  dice,
  faded,
  INK,
  line,
  oval,
  place,
  repeat,
  ring,
  scatter,
  shape,
  type Fill,
} from './ink.ts';
import {
  apron,
  drum,
  glasses,
  guitar,
  lion,
  member,
  person,
  SKINS,
  teapot,
  trumpet,
} from './people.ts';

/**
 * The band spans y -187 to -113, and the outer puffs reach down to -208 + 62 = -146, so they
 * overlap it and the four white shapes merge into one silhouette. Moving a puff up by more than
 * about 40 would open a gap. The coordinates are those of a `person`'s `face`, where the `dough`
 * portrait adds the hat after the glasses.
 */
const chefsHat =
  box(0, -150, 210, 74, '#FFFFFF', { corner: 10 }) +
  circle(-76, -208, 62, '#FFFFFF') +
  circle(0, -236, 74, '#FFFFFF') +
  circle(76, -208, 62, '#FFFFFF');

/**
 * The band is a curve whose control points are at y -210, but a cubic curve only gets three
 * quarters of the way there, so its top is near -158. The ear cups come after it because later SVG
 * shapes cover earlier ones: they hide the band's open ends at x -144 and 144.
 */
const headphones =
  line('M-144 0C-160 -210 160 -210 144 0', INK.red, 27) +
  box(-148, 20, 48, 96, INK.red, { corner: 20 }) +
  box(148, 20, 48, 96, INK.red, { corner: 20 });

/**
 * The bellows are nine strips of 27, placed every 32 from x -130 to 126, which leaves gaps of 5.
 * Even strips are cream, so both outer ones are, and they end about where the red blocks begin, at
 * 142 from the centre. The six keys are drawn last, on the right block, from y -93 to 94, which
 * keeps them inside its height of 230.
 */
const accordion = () =>
  box(-190, 0, 96, 230, INK.red, { corner: 18 }) +
  box(190, 0, 96, 230, INK.red, { corner: 18 }) +
  repeat(9, (index) =>
    box(-130 + index * 32, 0, 27, 210, index % 2 === 0 ? INK.cream : INK.night),
  ) +
  repeat(6, (index) => box(190, -82 + index * 33, 62, 22, INK.cream, { corner: 4 }));

/** The portraits of the performers, cooks and teachers. */
const FACES: Record<string, [ground: Fill, drawing: () => string]> = {
  choir: [
    INK.plum,
    () =>
      [-250, 0, 250]
        .map((x, index) =>
          place(x, -110, member(index, INK.coral, { hair: '#D8D3CF', cut: 'bun', smile: 'sing' }), {
            size: 0.62,
          }),
        )
        .join('') +
      [-140, 140]
        .map((x, index) =>
          place(
            x,
            70,
            member(index + 4, INK.gold, {
              hair: '#BDB7B2',
              cut: index === 0 ? 'curls' : 'bun',
              smile: 'sing',
              face: glasses(INK.night),
            }),
            { size: 0.74 },
          ),
        )
        .join(''),
  ],
  turntable: [
    '#14384A',
    () =>
      person({
        top: INK.coral,
        hair: '#8C8580',
        cut: 'curls',
        face: glasses(INK.gold) + headphones,
        front: place(
          0,
          420,
          circle(0, 0, 190, INK.night) +
            ring(0, 0, 150, '#3A3538', 7) +
            ring(0, 0, 110, '#3A3538', 7) +
            circle(0, 0, 62, INK.gold) +
            circle(0, 0, 9, INK.night),
        ),
      }),
  ],
  ferryLights: [
    '#20304F',
    () =>
      [-200, 200]
        .map((x, index) =>
          place(x, -90, member(index + 1, index === 0 ? INK.mint : INK.amber), { size: 0.66 }),
        )
        .join('') +
      place(0, 40, member(8, INK.cream), { size: 0.74 }) +
      place(-190, 300, guitar(), { turn: 52, size: 0.74 }) +
      place(230, 330, drum(INK.red), { size: 0.74 }),
  ],
  kettleBrass: [
    INK.red,
    () =>
      [-210, 210]
        .map((x, index) =>
          place(
            x,
            -60,
            member(index + 2, INK.deep, {
              face:
                box(0, -138, 250, 62, INK.night, { corner: 10 }) + box(0, -112, 250, 15, INK.gold),
            }),
            { size: 0.68 },
          ),
        )
        .join('') +
      place(0, 270, teapot(INK.gold), { size: 1.1 }) +
      place(-210, 130, trumpet(), { size: 0.7, turn: -166 }) +
      place(210, 130, trumpet(), { size: 0.7, turn: -14 }),
  ],
  typhoon: [
    INK.sea,
    () =>
      person({
        top: INK.gold,
        cut: 'spikes',
        skin: SKINS[3],
        face: line('M-90 -40l56 14M90 -40l-56 14', INK.night, 11),
        front:
          place(0, 350, drum(INK.red), { size: 1.24 }) +
          place(-190, 230, box(0, 0, 21, 230, INK.wood, { corner: 9 }), { turn: 48 }) +
          place(190, 230, box(0, 0, 21, 230, INK.wood, { corner: 9 }), { turn: -48 }),
      }),
  ],
  accordion: [
    '#2E6B4F',
    () =>
      person({
        top: INK.cream,
        hair: '#4A2E1E',
        cut: 'short',
        skin: SKINS[1],
        face:
          shape('M-60 44Q0 10 60 44Q30 66 0 54Q-30 66 -60 44Z', '#4A2E1E') +
          shape('M-150 -76Q0 -210 150 -76L172 -60H-172Z', INK.night),
        front: place(0, 350, accordion(), { size: 1.1 }),
      }),
  ],
  moth: [
    '#241334',
    () =>
      circle(0, -20, 240, INK.gold) +
      circle(0, -20, 200, '#FFE89A') +
      shape(
        'M0 -70C80 -210 260 -180 230 -30C216 40 100 50 30 20C90 60 110 150 50 170C10 160 0 100 0 60C0 100 -10 160 -50 170C-110 150 -90 60 -30 20C-100 50 -216 40 -230 -30C-260 -180 -80 -210 0 -70Z',
        '#3B1F4A',
      ) +
      circle(-130, -60, 31, INK.gold) +
      circle(130, -60, 31, INK.gold) +
      line('M-8 -70Q-30 -150 -70 -170M8 -70Q30 -150 70 -170', '#3B1F4A', 11) +
      box(0, 290, 19, 240, INK.wood),
  ],
  bamboo: [
    '#5A1A28',
    () =>
      place(0, -90, person({ top: INK.night, cut: 'short', skin: SKINS[2] }), { size: 0.8 }) +
      place(0, 200, lion(), { size: 0.88 }),
  ],
  auntPlum: [
    INK.amber,
    () =>
      person({
        top: INK.wine,
        hair: '#3A3538',
        cut: 'bun',
        skin: SKINS[0],
        face: circle(-132, 52, 13, INK.mint) + circle(132, 52, 13, INK.mint),
        front:
          apron(INK.cream) +
          place(
            0,
            410,
            shape('M-120 30C-110 -90 110 -90 120 30Q0 76 -120 30Z', '#F6E7C8') +
              repeat(7, (index) =>
                line(`M${-66 + index * 22} -24l${(index - 3) * 4} -26`, '#C9AE7E', 8),
              ),
          ),
      }),
  ],
  dough: [
    '#3E7CA6',
    () =>
      person({
        top: '#FFFFFF',
        hair: '#6B4A2E',
        cut: 'short',
        skin: SKINS[1],
        face: glasses(INK.night) + chefsHat,
        front:
          apron('#E6D9C8') +
          place(
            0,
            400,
            oval(0, 0, 190, 74, '#D08A3C') +
              repeat(4, (index) => line(`M${-100 + index * 60} -30l30 44`, '#F6D89B', 13)),
          ),
      }),
  ],
  miso: [
    '#7A4A24',
    () =>
      person({
        top: INK.pine,
        hair: '#E4DFDA',
        cut: 'curls',
        skin: SKINS[3],
        smile: 'small',
        face: glasses(INK.wine),
        front: place(
          0,
          400,
          box(0, 0, 230, 230, '#4A1F10', { corner: 34 }) +
            box(0, -116, 250, 40, INK.cream, { corner: 12 }) +
            box(0, 20, 150, 90, INK.cream, { corner: 8 }) +
            circle(0, 20, 27, INK.red),
        ),
      }),
  ],
  mrTide: [
    '#0F5A66',
    () =>
      person({
        top: INK.deep,
        skin: SKINS[2],
        cut: 'bald',
        smile: 'small',
        face:
          shape('M-126 40C-120 190 120 190 126 40Q60 70 0 50Q-60 70 -126 40Z', '#F4EDE6') +
          oval(0, 82, 30, 13, '#7A2E2A') +
          shape('M-156 -60C-140 -210 140 -210 156 -60Z', INK.gold) +
          box(0, -56, 350, 38, '#D9A21F', { corner: 19 }),
      }),
  ],
  pandan: [
    '#3F7D3A',
    () =>
      person({
        top: INK.mint,
        hair: '#D8D3CF',
        cut: 'bun',
        skin: SKINS[2],
        face: glasses(INK.night) + oval(74, -196, 21, 76, '#2E8B57', 40),
        front: apron('#F4EDE6'),
      }),
  ],
  teaPostman: [
    '#8A2F45',
    () =>
      person({
        top: INK.deep,
        hair: '#4A2E1E',
        cut: 'short',
        skin: SKINS[0],
        face:
          shape('M-140 -70Q0 -220 140 -70Z', INK.deep) +
          box(0, -66, 310, 27, INK.night, { corner: 13 }) +
          circle(0, -116, 24, INK.gold),
        front: place(
          0,
          390,
          box(0, 0, 300, 190, INK.cream, { corner: 12 }) +
            line('M-140 -84L0 24L140 -84', '#CDBB9E', 11) +
            circle(92, 46, 25, INK.leaf),
        ),
      }),
  ],
};

/**
 * Gets the part of the id between `face_` and the size, such as `choir` for
 * `face_choir-800x800.svg`. The size itself is not passed in: `drawPicture` uses it as the
 * `viewBox`, while the coordinates here stay laid out for 800 by 800.
 */
export function drawFace(name: string): string | undefined {
  // The key type is plain `string`, so the compiler does not notice a misspelt name. A renamed
  // entry has to be renamed wherever its id is used.
  const face = FACES[name];
  // This undefined doesn't end the request for a picture: `drawPicture` then tries `drawMark` with
  // the whole id, such as `face_` and the name, and gives up only if that has no drawing either.
  if (face === undefined) return undefined;
  // The order follows the tuple type in `FACES`. `drawing` is still a function here, and is called
  // once, for the last layer.
  const [ground, drawing] = face;
  // The order of the layers matters, as the ground would cover whatever came before it. The white
  // pattern is centred at (400, 360), and its ring of radius 450 goes past the edges of the
  // square, so only parts of it show. The dots take their dice from the name, which ties their
  // places to the portrait and not to the request. The figures come last, centred at (400, 340), a
  // little above the middle.
  return (
    box(400, 400, 800, 800, ground) +
    faded(
      0.12,
      place(
        400,
        360,
        ring(0, 0, 330, '#FFFFFF', 60) +
          ring(0, 0, 450, '#FFFFFF', 40) +
          scatter(12, 500, dice(name), () => circle(0, 0, 11, '#FFFFFF')),
      ),
    ) +
    place(400, 340, drawing(), { size: 0.98 })
  );
}
