import { layOutStage } from './photoStage';

const PHONE = { width: 400, height: 800, topInset: 24, bottomInset: 16, caption: '' };
const CAPTION = 'x'.repeat(100); // three lines of 44

test.each([
  ['a photo that fits', { ratio: 1.5 }, 600],
  ['one that is too tall', { ratio: 4 }, 704],
  ['one of unknown size', {}, 400],
  ['one above a caption not drawn yet', { ratio: 4, caption: CAPTION }, 704 - 12 - 60],
  ['one above a measured caption', { ratio: 4, caption: CAPTION, captionHeight: 100 }, 592],
  ['one above an endless caption', { ratio: 4, caption: CAPTION, captionHeight: 5000 }, 160],
  ['one in a low window', { ratio: 4, height: 120, caption: CAPTION }, 160],
])('%s', (_, photo, height) => {
  expect(layOutStage({ ...PHONE, ...photo }).stageHeight).toBe(height);
});
