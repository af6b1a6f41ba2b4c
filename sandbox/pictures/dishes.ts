import { dice, place } from './ink.ts';
import { BOARDS, BOWLS } from './savoury.ts';
import type { Dishes } from './serving.ts';
import { DRINKS, SWEETS } from './sweet.ts';
import * as ware from './tableware.ts';

const tea = (glaze: string) => place(350, -210, ware.teaCup(glaze));

/** The dishes of each course, and what else can be on the table with them. */
const COURSES: readonly { dishes: Dishes; company: readonly (() => string)[] }[] = [
  {
    dishes: BOWLS,
    company: [
      () => place(318, 0, ware.chopsticks('#B5303A'), { turn: 12 }),
      () => place(-318, 10, ware.chopsticks('#2B2628'), { turn: -10 }),
      () => tea('#3B6E57') + place(-330, 200, ware.sauceDish('#5A1F14')),
    ],
  },
  { dishes: BOARDS, company: [() => ''] },
  {
    dishes: SWEETS,
    company: [
      () => tea('#2F5D7C'),
      () => tea('#7A1F2B'),
      () => place(324, 40, ware.spoon('#E9E1D3'), { turn: 14 }),
    ],
  },
  { dishes: DRINKS, company: [() => ''] },
];

/** The dish alone, centred and some 460 wide, for menus and signs. */
export const serve = (name: string): string | undefined =>
  COURSES.map(({ dishes }) => dishes[name]).find((dish) => dish !== undefined)?.();

/** A photo of a dish on its table. */
export function drawDish(name: string): string | undefined {
  const course = COURSES.find(({ dishes }) => name in dishes);
  const dish = serve(name);
  if (course === undefined || dish === undefined) return undefined;
  const chance = dice(name);
  return (
    ware.table(chance) +
    place(
      400,
      300,
      chance.pick(course.company)() +
        place(0, 0, dish, { size: course.dishes === DRINKS ? 1 : 1.1 }),
    )
  );
}
