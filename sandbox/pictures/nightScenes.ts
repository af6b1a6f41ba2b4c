/*
 * Composes the night scenes as strings of drawing markup, one function for each scene name. A
 * scene usually starts with a ground colour, then adds sky, skyline, water or deck, then the
 * subject, and often a crowd in front. Since later pieces cover earlier ones, the order of the
 * joined calls sets the depth, and moving a line can hide a figure or bare an edge. The harbour
 * and people helpers are placed by position, size and turn, while a few figures used just here are
 * defined first.
 */
import {
  beams,
  crowd,
  deck,
  ferry,
  flames,
  floating,
  garland,
  ground,
  lantern,
  moon,
  onlooker,
  pot,
  sampan,
  SEA,
  skyline,
  snow,
  stall,
  stars,
  steamOver,
  tide,
} from './harbour.ts';
import {
  around,
  box,
  circle,
  faded,
  INK,
  line,
  oval,
  place,
  repeat,
  ring,
  shape,
  within,
} from './ink.ts';
import { write } from './letters.ts';
import { drum, guitar, lion, member, teapot, trumpet } from './people.ts';
import type { Scenes } from './scenes.ts';

/**
 * Used as the ground of two scenes and for the whale's eye and mouth, which therefore look like
 * holes onto the sky behind it.
 */
const NIGHT = '#101A33';

/**
 * Faces left, with the eye at -46 and the tail fin reaching 130. The origin is inside the body, so
 * the fish turns and scales about its middle.
 */
const fish = (colour: string) =>
  shape('M-90 0C-50 -56 40 -56 80 0L130 -44V44L80 0C40 56 -50 56 -90 0Z', colour) +
  circle(-46, -10, 8, INK.cream);

/**
 * The sling covers the rope: at the centre the rope hangs at y = 45, between the sling's edges at
 * 20 and 62. The head and the blanket come later, so the sleeper lies in front of the cloth.
 */
const hammock = (colour: string) =>
  line('M-180 -60Q0 150 180 -60', colour, 13) +
  shape('M-150 -26Q0 150 150 -26Q0 66 -150 -26Z', colour) +
  circle(-92, 2, 27, '#F3C9A4') +
  shape('M-66 20Q0 66 118 2L104 30Q0 96 -60 46Z', INK.cream);

/**
 * The turn is applied here, about the figure's own origin near the hips, so a caller can place and
 * scale the result without shifting that pivot.
 */
const stretching = (turn: number) =>
  place(
    0,
    0,
    circle(0, -96, 30, INK.black) +
      line(
        'M0 -60V40M0 40L-46 140M0 40L46 140M0 -40Q-60 -60 -70 -150M0 -40Q70 -50 96 -140',
        INK.black,
        27,
      ),
    { turn },
  );

const whale = (colour: string) =>
  shape(
    'M-260 30C-240 -110 40 -150 170 -30Q220 0 250 -70Q300 -90 300 -40Q296 30 210 60C130 140 -200 150 -260 30Z',
    colour,
  ) +
  circle(-190, 10, 11, NIGHT) +
  line('M-240 60Q-160 96 -90 70', NIGHT, 7);

/** Night scenes of the harbour and the stages. */
export const NIGHT_SCENES: Scenes = {
  // The tide begins at 468, just above the skyline's base line of 480, so the water covers the
  // foot of the buildings. The same overlap appears in other harbour scenes.
  night_tide: () =>
    ground(NIGHT) +
    stars('tide') +
    moon(600, 372, 190) +
    skyline(480, '#1B2A4D', 'across', { tallest: 130 }) +
    tide(468, SEA) +
    place(170, 500, sampan()) +
    place(1040, 500, sampan(INK.bark, INK.mint), { size: 0.86 }) +
    garland(150) +
    // The app crops small pictures to a square.
    write('NIGHT TIDE', 600, 650, { size: 170, room: 540, fill: INK.cream, spaced: 0.03 }),
  // Four stalls with two pots each match the eight plumes of steam. The third stall is at 748 and
  // its left pot some 59 to the left, at about 689, while the fifth plume is at 688. Change the
  // spacing of both together.
  long_steam: () =>
    ground('#2A1226') +
    skyline(560, '#3B1A36', 'steam') +
    deck(620, '#4A2A20', '#38201A') +
    [INK.red, '#2E8B57', '#D98E32', '#3E7CA6']
      .map((colour, index) =>
        place(
          160 + index * 294,
          640,
          stall(colour, place(-56, 0, pot()) + place(56, 0, pot('#8C5A3A'))),
          { size: 1.06 },
        ),
      )
      .join('') +
    repeat(8, (index) => steamOver(104 + index * 146, 440, INK.cream, 0.9)) +
    crowd(700, 'queue'),
  // The stall and its steam share x = 880 but are placed separately, so they have to be moved
  // together. The crescent moon is a single shape made of two arcs.
  small_hours: () =>
    ground('#1B1036') +
    stars('small hours', 90) +
    shape('M262 150A96 96 0 1 0 340 300A110 110 0 0 1 262 150Z', INK.cream) +
    skyline(520, '#2A1A4F', 'asleep', { lit: '#6B4FA0' }) +
    tide(520, ['#2A1F5C', '#221A4A', '#1A1438']) +
    deck(620, '#33233F', '#251A30') +
    place(880, 670, stall(INK.coral, pot()), {
      size: 1.34,
    }) +
    steamOver(880, 470, INK.cream, 1.2) +
    place(470, 560, onlooker('one'), { size: 1.1 }) +
    place(590, 566, onlooker('two'), { size: 1.1 }),
  // The ferry stands between two layers of water. The second tide starts at 560 and is drawn after
  // the ship, so the hull sits in the sea and not on top of it; it leaves out the first sea
  // colour.
  night_ferry: () =>
    ground('#0F2A44') +
    stars('ferry') +
    moon(930, 230, 76, INK.cream) +
    skyline(450, '#173A5C', 'harbour') +
    tide(470, SEA, 54) +
    faded(
      0.3,
      repeat(9, (index) =>
        box(360 + index * 62, 600 + (index % 3) * 30, 44, 13, INK.amber, { corner: 6 }),
      ),
    ) +
    place(600, 470, ferry(), { size: 1.4 }) +
    tide(560, SEA.slice(1), 66),
  // The stalls alternate, starting and ending with cream, at x = 120, 360, 600, 840 and 1080.
  first_salt: () =>
    ground('#F08A5C') +
    circle(600, 380, 190, '#FFD98B') +
    skyline(450, '#D96B52', 'dawn', { lit: '#FFD98B', tallest: 110 }) +
    tide(440, ['#C75A5A', '#A8475A', '#87385A', '#5F2A4F']) +
    deck(610, '#5F3A2A', '#4A2C20') +
    repeat(5, (index) =>
      place(120 + index * 240, 650, stall(index % 2 === 0 ? INK.cream : INK.red), { size: 0.72 }),
    ) +
    crowd(690, 'first'),
  lantern_walk: () =>
    ground('#14243F') +
    stars('walk', 80) +
    moon(980, 220, 70, INK.cream) +
    shape('M-200 620Q200 330 620 520T1400 430V1000H-200Z', '#1B3A3A') +
    repeat(9, (index) => {
      // Nine walkers, from x = 90 to 1114.
      const x = 90 + index * 128;
      // A sine makes the line of walkers rise and fall by up to 34 around 520, so the fourth
      // stands at about 552. The front hill is drawn after them and hides whatever reaches below
      // its edge.
      const y = 520 + Math.sin(index / 1.6) * 34;
      return (
        place(x, y, onlooker(`walk${index}`, '#0A1420'), { size: 0.62 }) +
        place(
          x + 46,
          y - 6,
          line('M-30 40L0 -64', INK.bark, 6) + lantern([INK.amber, INK.coral, INK.mint][index % 3]),
          { size: 0.8 },
        )
      );
    }) +
    shape('M-200 700Q300 560 760 680T1400 640V1000H-200Z', '#0F2626'),
  // The fire is placed at y = 600, the top edge of the boat, and the two onlookers stand 220 to
  // either side of it. Snow comes last so that it falls in front of everything else.
  winter_quay: () =>
    ground('#16304F') +
    skyline(450, '#1F4468', 'winter') +
    tide(450, ['#1B4A6B', '#163D5A', '#113049']) +
    shape('M250 600H950L880 720H320Z', '#3B2418') +
    place(600, 600, flames(), { size: 0.8 }) +
    [380, 820].map((x) => place(x, 560, onlooker(`winter${x}`), { size: 0.8 })).join('') +
    snow('winter'),

  // Builds a triangle of 15 lanterns around the pole. Subtracting half the row number centres each
  // row on x = 600: the second row hangs at 525 and 675, the fifth from 300 to 900. Adding row and
  // index shifts the colours by one in each new row.
  lamps: () =>
    ground('#201338') +
    stars('lamps', 80) +
    line('M600 120V700', '#5A3A24', 17) +
    [0, 1, 2, 3, 4]
      .map((row) =>
        repeat(row + 1, (index) =>
          place(
            600 + (index - row / 2) * 150,
            170 + row * 106,
            lantern([INK.red, INK.amber, INK.coral][(row + index) % 3]),
            { size: 1.1 },
          ),
        ),
      )
      .join('') +
    crowd(690, 'lamps'),
  // The call to `ferry` inside reaches the imported drawing function, because a property name
  // doesn't hide an import. The `lion` scene relies on the same thing.
  ferry: () =>
    ground('#0F2038') +
    stars('last', 70) +
    skyline(380, '#1B3454', 'last') +
    tide(390, SEA, 80) +
    place(760, 380, ferry(INK.deep), { size: 0.92 }) +
    floating(11, 500, 'farewell'),
  // Players, deck and instruments are separate layers: the instruments come after the players, so
  // they lie across their chests. The number 7 is added to the index to choose the looks, and the
  // `smile` given here replaces the one that `member` picks.
  band: () =>
    ground('#241334') +
    beams([INK.coral, INK.gold, INK.mint, INK.sky]) +
    deck(620, '#3B1F4A', '#2C1638') +
    [300, 600, 900]
      .map((x, index) =>
        place(
          x,
          330 + (index % 2) * 30,
          member(index + 7, [INK.mint, INK.cream, INK.coral][index] ?? INK.red, { smile: 'sing' }),
          { size: 0.78 },
        ),
      )
      .join('') +
    place(300, 560, guitar(), { turn: 58, size: 0.8 }) +
    place(600, 600, drum(INK.red), { size: 0.9 }) +
    place(900, 560, guitar(), { turn: -58, size: 0.8 }) +
    crowd(720, 'fans'),
  // The steam at 366, 470 belongs just above the spout, whose upper tip lies at 336, 504 once the
  // teapot is scaled by 1.2. Moving the teapot means moving the steam.
  brass: () =>
    ground(INK.red) +
    faded(
      0.1,
      place(
        600,
        420,
        around(16, 520, () => shape('M-60 -560H60L0 520Z', '#FFFFFF')),
      ),
    ) +
    [-150, -30, 90]
      .map((turn, index) =>
        place(360 + index * 240, 270 + (index % 2) * 70, trumpet(), {
          turn: -24 + index * 12,
          size: 1.1,
        }),
      )
      .join('') +
    place(600, 600, teapot(INK.gold), { size: 1.2 }) +
    steamOver(366, 470, INK.cream, 0.9),
  // The puppets are passed to `within` with a box of the same size as the screen, since the rods
  // run down to 620 and 640 while the screen ends at 590. The wave has seven pieces of 120, which
  // is the screen's full 840. The rods share x = 420 and 800 with the first two fish.
  puppets: () =>
    ground('#3B1418') +
    box(600, 350, 900, 540, '#5A1F22', { corner: 12 }) +
    box(600, 350, 840, 480, '#FFE3A0') +
    faded(0.5, circle(600, 350, 230, '#FFF6D6')) +
    within(
      box(600, 350, 840, 480, ''),
      place(420, 260, fish('#3B1418'), { size: 1.1 }) +
        place(800, 380, fish('#3B1418'), { size: -0.8 }) +
        place(560, 460, fish('#7A3A2A'), { size: 0.7 }) +
        line('M180 540q60 -40 120 0t120 0t120 0t120 0t120 0t120 0t120 0', '#3B1418', 13) +
        line('M420 330V620M800 420V640', '#3B1418', 6),
    ) +
    crowd(700, 'children', '#1F090C'),
  // At 1.25 a hammock reaches 225 to each side, so the left one spans 131 to 581 and nearly
  // touches the posts, whose inner edges are at 127 and 583. A new size or position needs new
  // posts.
  hammocks: () =>
    ground('#141C3F') +
    stars('hammocks', 90) +
    moon(880, 190, 84, INK.cream) +
    [110, 600, 1090].map((x) => box(x, 480, 34, 640, '#3B2A4A')).join('') +
    place(356, 420, hammock(INK.coral), { size: 1.25 }) +
    place(844, 470, hammock(INK.mint), { size: 1.25 }) +
    write('z', 300, 330, { size: 90, fill: INK.sky }) +
    write('z', 350, 270, { size: 60, fill: INK.sky }) +
    deck(700, '#2C2140', '#211832'),
  stretch: () =>
    ground('#F6B26B') +
    circle(600, 440, 230, '#FFE3A0') +
    tide(440, ['#E8836A', '#D0606A', '#A8475A', '#7A3550']) +
    deck(640, '#4A2A3A', '#3B202E') +
    [-12, 4, -6, 12]
      .map((turn, index) => place(240 + index * 240, 600, stretching(turn), { size: 1.1 }))
      .join(''),
  // Seven leaves alternate two greens, and as seven is odd, the first and last leaf are neighbours
  // of the same colour.
  lion: () =>
    ground('#8C1F2B') +
    faded(
      0.12,
      place(
        600,
        400,
        around(20, 560, () => shape('M-50 -600H50L0 560Z', INK.gold)),
      ),
    ) +
    place(560, 370, lion(), { size: 1.25 }) +
    place(
      980,
      560,
      around(7, 56, (index) => oval(0, 0, 52, 74, index % 2 === 0 ? '#6FBF4B' : '#8CCB5E')) +
        circle(0, 0, 50, '#B5E08A'),
      { size: 1.1 },
    ),
  // The hat is nested in the same `place` as the storyteller, so both grow by 1.3 together. The
  // two dots use the whale's colour and lead from the teller up to the whale, showing that it
  // belongs to the story.
  stories: () =>
    ground(NIGHT) +
    stars('stories', 70) +
    faded(0.9, place(690, 270, whale('#3E7CA6'), { size: 1.3 })) +
    circle(400, 500, 21, '#3E7CA6') +
    circle(360, 550, 13, '#3E7CA6') +
    place(
      250,
      590,
      onlooker('old', '#0A1020') + place(0, -36, shape('M-52 0Q0 -70 52 0Z', INK.gold)),
      { size: 1.3 },
    ) +
    repeat(5, (index) =>
      place(600 + index * 130, 690, onlooker(`listener${index}`, '#060B18'), { size: 0.86 }),
    ),
  // Each bird is 72 wide, and taking 36 from x centres it on its point: the first runs from 384 to
  // 456. The zero defaults cover number lists whose length the type doesn't fix.
  boats: () =>
    ground('#5F7FA8') +
    circle(880, 360, 110, '#FFD98B') +
    skyline(420, '#4A6890', 'gulls', { lit: '#FFD98B', tallest: 90 }) +
    tide(410, ['#4A7A9C', '#386685', '#28526E', '#1B3F57'], 80) +
    place(270, 480, sampan('#7A4A24', INK.cream), { size: 1.3 }) +
    place(650, 570, sampan('#8C2F2B', INK.coral), { size: 1.6 }) +
    place(1000, 490, sampan('#2E6B4F', INK.amber), { size: 1.1 }) +
    [
      [420, 170],
      [520, 130],
      [760, 200],
    ]
      .map(([x = 0, y = 0]) => line(`M${x - 36} ${y}q18 -24 36 0q18 -24 36 0`, INK.cream, 9))
      .join(''),
  // The flames come before the pan, so the pan hides their lower part. The rim is drawn after the
  // handle and covers the place where the handle joins.
  fire: () =>
    ground('#1F1416') +
    faded(0.16, circle(600, 420, 460, INK.coral)) +
    place(600, 510, flames(), { size: 1.2 }) +
    shape('M290 520H910Q880 690 600 690Q320 690 290 520Z', '#2B2628') +
    box(1010, 540, 250, 34, INK.bark, { corner: 17, turn: -8 }) +
    box(600, 520, 650, 21, '#4A4346', { corner: 10 }) +
    [
      [470, 300, 20],
      [640, 210, -30],
      [760, 320, 50],
    ]
      .map(([x = 0, y = 0, turn = 0]) => place(x, y, ring(0, 0, 30, '#7CCB5B', 13), { turn }))
      .join(''),
};
