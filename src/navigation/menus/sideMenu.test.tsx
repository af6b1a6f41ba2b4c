/*
 * Checks the order and choice of menu entries, first on the plain builder and then through the
 * hook that loads their content. The builder's cases compare only titles, in order. The hook's
 * cases replace the content service's methods with spies and control when each answer arrives, by
 * fake timers or by promises that the test settles itself.
 */
import { act, renderHook } from '@testing-library/react-native';

import type { CmsEvent } from '../../services/content/edition/eventRecord';
import type { ContentPillar } from '../../services/content/programme/pillars';
import { sanityService } from '../../services/content/sanityService';
import { buildSideMenuEntries } from './sideMenuEntries';
import { useSideMenuEntries } from './useSideMenuEntries';

/**
 * The title doubles as the id, which keeps the entries' keys distinct. Fields in `more` override
 * the defaults, as for the pillar that must stay hidden.
 */
const pillar = (title: string, more: object = {}) =>
  ({ _id: title, title, showInSidebar: true, ...more }) as ContentPillar;
/**
 * `isEnabled` is false on purpose: the picture entries are expected all the same, since only
 * `showInSidebar` and a picture count for them.
 */
const picture = { showInSidebar: true, isEnabled: false, homeImageUrl: 'small.png' };

/**
 * `setTimeout` hands its third argument to `resolve`, so the promise yields the answer once the
 * clock has passed the delay.
 */
const after = <T,>(milliseconds: number, answer: T) =>
  new Promise<T>((resolve) => setTimeout(resolve, milliseconds, answer));

const build = (event: object | null, mediaNewsAvailable = true) =>
  buildSideMenuEntries({
    pillars: [pillar('Music'), pillar('Art'), pillar('Hidden', { showInSidebar: undefined })],
    mediaNewsAvailable,
    activeEvent: event as CmsEvent | null,
    faqTitle: 'FAQ',
    mediaTitle: 'Media',
    lineupFallback: 'Lineup',
    sitemapFallback: 'Sitemap',
  });

// Expected titles are split at spaces, so each must be a single word. Art precedes Music because
// equal positions fall back to the title. The blank lineup title gives way to the fallback, and a
// lineup without a picture is left out. A FAQ position of 0 counts as a real number and puts it
// first.
it.each([
  [null, false, 'Art Music FAQ'],
  [
    { homeLineup: { ...picture, title: ' ' }, homeSitemap: { ...picture, title: ' Map ' } },
    true,
    'Lineup Map Art Music Media FAQ',
  ],
  [
    { homeLineup: { showInSidebar: true }, sidebarFaq: { sortOrder: 0 }, sidebarMedia: {} },
    true,
    'FAQ Art Music Media',
  ],
  [{ sidebarFaq: { isEnabled: false }, sidebarMedia: { isEnabled: false } }, true, 'Art Music'],
])('lists for %j (media: %s): %s', (event, hasMedia, titles) => {
  expect(build(event, hasMedia).map(({ title }) => title)).toEqual(titles.split(' '));
});

it('opens the large picture where there is one', () => {
  const event = { homeLineup: picture, homeSitemap: { ...picture, detailImageUrl: 'large.png' } };
  expect(build(event).slice(0, 2)).toMatchObject([
    { imageUrl: 'small.png' },
    { imageUrl: 'large.png' },
  ]);
});

// In the last case the pillars arrive after 6000 ms and the media answer after 6100. The limit of
// 5000 ms starts only once the other content is there, so just 100 ms of it are used and the media
// entry is listed.
it.each([
  ['fails', 0, () => Promise.reject(new Error('offline')), 'Art FAQ'],
  ['hangs', 0, () => new Promise<never>(() => undefined), 'Art FAQ'],
  ['is as slow as the others', 6000, () => after(6100, true), 'Art Media & News FAQ'],
])(
  'lists the available entries when the request for media news %s',
  async (_, wait, hasMediaNews, titles) => {
    jest.useFakeTimers();
    jest.spyOn(sanityService, 'hasMediaNews').mockImplementation(hasMediaNews);
    jest.spyOn(sanityService, 'getActiveEvent').mockResolvedValue(null);
    jest
      .spyOn(sanityService, 'getAllContentPillarsComplete')
      .mockImplementation(() => after(wait, [pillar('Art')]));
    const { result } = await renderHook(useSideMenuEntries, { initialProps: true });
    await act(() => jest.advanceTimersByTimeAsync(wait + 5000));
    expect(result.current.entries.map(({ title }) => title).join(' ')).toBe(titles);
    jest.useRealTimers();
  },
);

it('ignores the result of an older load, and keeps the entries when one fails', async () => {
  jest.spyOn(console, 'error').mockReturnValue();
  jest.spyOn(sanityService, 'hasMediaNews').mockResolvedValue(false);
  jest.spyOn(sanityService, 'getActiveEvent').mockResolvedValue(null);
  // Keeps each request in the order of the calls, so the test can answer them in another order.
  const loads: PromiseWithResolvers<ContentPillar[]>[] = [];
  jest.spyOn(sanityService, 'getAllContentPillarsComplete').mockImplementation(() => {
    loads.push(Promise.withResolvers());
    return loads.at(-1)!.promise;
  });
  const { result, rerender } = await renderHook(useSideMenuEntries, { initialProps: false });
  // Passes through closed first, because the hook's effect reacts only to a change of the flag.
  const open = () => rerender(false).then(() => rerender(true));
  // Mounted closed and without entries, the hook must not request anything.
  expect(loads).toEqual([]);

  await open();
  await open();
  // The second load is answered before the first, whose late result must then be dropped. The
  // third fails and must leave the entry from the second in place.
  await act(async () => loads[1]?.resolve([pillar('New')]));
  await act(async () => loads[0]?.resolve([pillar('Old')]));
  await open();
  await act(async () => loads[2]?.reject(new Error('offline')));
  expect(result.current.entries.map(({ title }) => title)).toEqual(['New', 'FAQ']);
});
