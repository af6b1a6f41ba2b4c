import { brandMarkSize } from './brandMark';

test.each([
  ['https://cms.test/a-600x200.png', 75],
  ['https://cms.test/a-600X200.PNG', 75],
  ['https://cms.test/a-1200x150.png?w=300', 160],
  ['https://cms.test/a-128x128.webp', 25],
  ['https://cms.test/a-20x30-600x200.png', 75],
  ['https://cms.test/a-0x100.png', 77],
  ['https://cms.test/a-600x200.png#top', 77],
  ['https://cms.test/a.png', 77],
  [undefined, 77],
  [600, 77],
])('the mark at %s is %i wide', (url, width) => {
  expect(brandMarkSize(url)).toEqual({ width, height: 25 });
});
