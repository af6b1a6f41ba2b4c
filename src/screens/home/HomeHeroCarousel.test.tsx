import { act, fireEvent, screen } from '@testing-library/react-native';
import { Dimensions, ScrollView } from 'react-native';

import type { CmsHeroSlide } from '../../services/content/home/homeSections';
import { renderScreen } from '../../testing/renderScreen';
import { HomeHeroCarousel } from './HomeHeroCarousel';

const PAGE = Dimensions.get('window').width + 25;
const slide = (_key: string, more?: Partial<CmsHeroSlide>) => ({
  _key,
  imageUrl: `https://cms.example/${_key}.jpg`,
  ...more,
});
const THREE = [slide('a'), slide('b'), slide('c')];

const scrollTo = jest.mocked((ScrollView.prototype as unknown as { scrollTo: jest.Mock }).scrollTo);
const show = (slides: CmsHeroSlide[], isEnabled: boolean | null = true) =>
  renderScreen(<HomeHeroCarousel carousel={{ isEnabled, slides }} />);
const wait = (milliseconds: number) => act(() => jest.advanceTimersByTime(milliseconds));
const dot = () => screen.getByTestId('page-dots').props['aria-label'] as string;
const report = (event: string, position = 0) =>
  fireEvent(screen.getByTestId('home-hero-strip'), event, {
    nativeEvent: { contentOffset: { x: position * PAGE } },
  });

beforeEach(() => {
  jest.useFakeTimers();
  scrollTo.mockClear();
});
afterEach(() => jest.useRealTimers());

test('advances by itself and loops, even if no scroll reports its end', async () => {
  await show(THREE);
  const dots = [];
  for (let turn = 0; turn < 4; turn += 1) {
    await wait(6500);
    dots.push(dot());
  }
  expect(dots).toEqual(['2 / 3', '3 / 3', '1 / 3', '2 / 3']);
  expect(scrollTo.mock.calls.slice(-3).flat()).toEqual([
    { x: 4 * PAGE, animated: true },
    { x: PAGE, animated: false },
    { x: 2 * PAGE, animated: true },
  ]);
});

test('a swipe right after an unreported jump moves the dot', async () => {
  await show(THREE);
  await report('momentumScrollEnd', 0);
  expect(dot()).toBe('3 / 3');
  expect(scrollTo).toHaveBeenLastCalledWith({ x: 3 * PAGE, animated: false });
  await report('momentumScrollEnd', 2);
  expect(dot()).toBe('2 / 3');
});

test('a drag pauses it, and the full delay starts again afterwards', async () => {
  await show(THREE);
  await wait(5000);
  await report('scrollBeginDrag');
  await wait(20_000);
  await report('scrollEndDrag', 1);
  await wait(6000);
  expect(dot()).toBe('1 / 3');
  await wait(500);
  expect(dot()).toBe('2 / 3');
});

test('a single slide does not advance, and cannot be pressed without a link', async () => {
  await show([
    slide('a', { linkType: 'external' }),
    slide('b', { isEnabled: false }),
    slide('c', { imageUrl: null }),
  ]);
  await wait(20_000);
  expect(screen.getByTestId('home-hero')).toBeTruthy();
  expect(screen.queryByTestId('page-dots')).toBeNull();
  expect(screen.queryByRole('button')).toBeNull();
  expect(scrollTo).not.toHaveBeenCalledWith(expect.objectContaining({ animated: true }));
});

test('shows nothing unless it is enabled', async () => {
  await show(THREE, null);
  expect(screen.queryByTestId('home-hero')).toBeNull();
});
