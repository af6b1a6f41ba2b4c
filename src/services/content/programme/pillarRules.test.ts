/*
 * Checks where a pillar appears, how the home list is sorted and which pillar counts as the
 * partners pillar. The rules are plain functions, so small literal objects stand for pillars.
 */
import {
  filterPillarsForHome,
  findVisiblePartnersPillar,
  isPillarReadable,
  isPillarVisibleInApp,
  isPillarVisibleOnHome,
} from './pillarRules';

test.each([
  // The flags `showInSidebar` and `showOnHome`; then whether the app shows the pillar, whether the
  // home screen does, and whether its page opens.
  [true, undefined, [true, true, true]],
  [true, null, [true, true, true]],
  [true, false, [true, false, true]],
  [false, true, [false, true, true]],
  [undefined, undefined, [false, false, false]],
  ['true', 'true', [false, false, false]],
])('flags %p and %p', (showInSidebar, showOnHome, expected) => {
  const pillar = { showInSidebar, showOnHome } as object;
  const rules = [isPillarVisibleInApp, isPillarVisibleOnHome, isPillarReadable];
  expect(rules.map((rule) => rule(pillar))).toEqual(expected);
});

test('home goes by order, then by title, and leaves the given list alone', () => {
  // Frozen, so a sort in place would throw.
  const pillars = Object.freeze(
    [
      { title: 'Last', sortOrder: 1000 },
      { title: 'Unordered' },
      { title: 'Boats', sortOrder: 5 },
      { title: 'art', sortOrder: 5 },
      { sortOrder: 5 },
    ].map((pillar) => ({ ...pillar, showOnHome: true })),
  );
  const titles = filterPillarsForHome(pillars).map(({ title }) => title);
  // A pillar without an order counts as 999 and thus goes before 1000. Among the three with 5, the
  // missing title compares as empty text, and `art` precedes `Boats` despite the capital.
  expect(titles).toEqual([undefined, 'art', 'Boats', 'Unordered', 'Last']);
});

test('the partners pillar is the first visible one with exactly that role', () => {
  const pillars = [
    { appRole: 'Partners', showInSidebar: true },
    { appRole: 'partners', showOnHome: true },
    { appRole: 'partners', showInSidebar: true },
    { appRole: 'partners', showInSidebar: true },
  ];
  // The first role differs in case and the second pillar is shown on the home screen only. The
  // last two both fit, so the earlier one wins.
  expect(findVisiblePartnersPillar(pillars)).toBe(pillars[2]);
  expect(findVisiblePartnersPillar(pillars.slice(0, 2))).toBeNull();
});
