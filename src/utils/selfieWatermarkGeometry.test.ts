import { getSelfieWatermarkRect } from './selfieWatermarkGeometry';

test.each([
  [600, 800, 116, [156, 575.754, 288, 64.246]],
  [1024, 768, 116, [327.68, 608.965, 368.64, 82.235]],
  // Too tall to fit: it begins at the top of what is visible.
  [600, 800, 1300, [156, 100, 288, 720]],
])('on a photo of %i by %i, a logo of 520 by %i lies at %j', (across, down, logoHeight, rect) => {
  const { x, y, width, height } = getSelfieWatermarkRect(across, down, 520, logoHeight);
  expect([x, y, width, height]).toEqual(rect.map((value) => expect.closeTo(value) as unknown));
});
