/*
 * Checks, for five targets in a 390 by 700 window, where the card and its arrow end up when
 * `holeAround` and `placeCard` run with the real step settings.
 */
import { holeAround, placeCard } from './placement';
import { STEP_CONTENT } from './stepContent';

const WINDOW = { width: 390, height: 700 };

test.each([
  ['below its target', 'top-nav', [30, 100, 330, 80], { top: 196, maxHeight: 480, arrowLeft: 169 }],
  ['above the centre button', 'tab-actions', [152, 560, 86, 86], { bottom: 248, arrowLeft: 165 }],
  ['with the arrow inside it', 'tab-wallet', [0, 570, 20, 65], { arrowLeft: 0 }],
  ['with the arrow inside it', 'tab-profile', [370, 570, 20, 65], { arrowLeft: 330 }],
  ['in reach under a target too tall', 'discover-events', [16, 100, 358, 640], { top: 516 }],
] as const)('the card is placed %s (%s)', (_, stepId, [x, y, width, height], expected) => {
  const step = STEP_CONTENT[stepId];
  // Only the listed fields are compared. For `top-nav` the padded hole ends at 188, and the gap of
  // 8 gives a top of 196.
  expect(placeCard(holeAround({ x, y, width, height }, step), step, WINDOW)).toMatchObject(
    expected,
  );
});
