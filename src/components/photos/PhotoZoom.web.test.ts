import { PhotoZoom } from './PhotoZoom';

const PAGE = { width: 400, height: 300 };

/** Reads the animated values. This works in a browser only. */
const drawn = ({ scale, x, y }: PhotoZoom) =>
  [scale, x, y].map((value) => JSON.parse(JSON.stringify(value)) as number);

function pinched(...factors: number[]) {
  const zoom = new PhotoZoom();
  zoom.startPinch();
  for (const factor of factors) zoom.pinch(factor, PAGE);
  return { zoom, stays: zoom.endPinch() };
}

beforeEach(() => jest.useFakeTimers());

test.each([
  [[1.5], 1.5, true],
  [[9], 4, true],
  [[3, 0.2], 1, false],
  [[1.015], 1, false],
])('a pinch by %j leaves the photo at %d', (factors, scale, stays) => {
  const pinch = pinched(...factors);
  jest.runAllTimers();
  expect(drawn(pinch.zoom)).toEqual([scale, 0, 0]);
  expect(pinch.stays).toBe(stays);
});

test('a second pinch starts from the zoom of the first', () => {
  const { zoom } = pinched(1.5);
  zoom.startPinch();
  zoom.pinch(2, PAGE);
  expect(drawn(zoom)).toEqual([3, 0, 0]);
});

test('a photo moves as far as its edges, and a second drag starts where the first ended', () => {
  const { zoom } = pinched(2);
  zoom.startDrag();
  zoom.drag(-500, 40, PAGE);
  expect(drawn(zoom)).toEqual([2, -200, 40]);
  zoom.startDrag();
  zoom.drag(50, 400, PAGE);
  expect(drawn(zoom)).toEqual([2, -150, 150]);
});

test('a photo zoomed out at its edge still fills its page', () => {
  const { zoom } = pinched(4);
  zoom.startDrag();
  zoom.drag(600, 450, PAGE);
  zoom.startPinch();
  zoom.pinch(0.5, PAGE);
  expect(drawn(zoom)).toEqual([2, 200, 150]);
});

test('a double tap enlarges, and the next one shows the photo whole', () => {
  const zoom = new PhotoZoom();
  expect(zoom.doubleTap()).toBe(true);
  jest.runAllTimers();
  expect(drawn(zoom)).toEqual([2, 0, 0]);
  zoom.startDrag();
  zoom.drag(100, 0, PAGE);
  expect(zoom.doubleTap()).toBe(false);
  jest.runAllTimers();
  expect(drawn(zoom)).toEqual([1, 0, 0]);
});
