import { frameInset } from './frameInset';

test.each([
  [375, 667, 24, 64],
  [360, 640, 23, 61],
  [393, 852, 25, 67],
  [320, 568, 20, 55],
  [280, 500, 19, 51],
  [600, 1000, 29, 77],
  [667, 375, 19, 51],
])('a window of %i by %i has %i at the sides, %i at top and bottom', (width, height, x, y) => {
  expect(frameInset(width, height)).toEqual({ paddingHorizontal: x, paddingVertical: y });
});
