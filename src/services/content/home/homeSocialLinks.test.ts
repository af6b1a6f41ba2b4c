/*
 * Checks how a profile's web address becomes an app address, which links of the section are shown,
 * and which addresses a press tries to open. The resolved lists use the real `deriveNativeAppUrl`,
 * so their expected values depend on both modules. Only the platform's link functions are mocked,
 * and the press test scripts them anew for each case.
 */
import { canOpenLink, openLink } from '../../../platform/links';
import {
  HOME_SOCIAL_FALLBACK_LINKS,
  openSocialOrWebUrl,
  resolveHomeSocialLinks,
} from './homeSocialLinks';
import { deriveNativeAppUrl } from './nativeAppUrl';

// Jest hoists this call above the imports, so the modules under test receive the mocks as well.
jest.mock('../../../platform/links');

describe('social links', () => {
  // Each row holds the platform, the web address and the expected app address. `%20` is decoded
  // and then encoded once, so it stays `%20`. `%E0%A4%A` cannot be decoded, so it is kept as it is
  // and each percent sign becomes `%25`. `P` and `Home` show that reserved first segments are
  // matched in any case.
  test.each([
    ['instagram', 'https://www.instagram.com/@sal%20t/', 'instagram://user?username=sal%20t'],
    ['instagram', 'https://instagram.com/P/123', 'instagram://app'],
    ['instagram', 'https://instagram.com/%E0%A4%A', 'instagram://user?username=%25E0%25A4%25A'],
    ['youtube', 'https://WWW.youtube.com/watch?v=1', 'youtube://youtube.com/watch?v=1'],
    [
      'facebook',
      'https://fb.example/a?b',
      'fb://facewebmodal/f?href=https%3A%2F%2Ffb.example%2Fa%3Fb',
    ],
    ['tiktok', 'https://tiktok.com/@salt/video', 'tiktok://user?username=salt'],
    ['tiktok', 'https://www.douyin.com/@salt', null],
    ['tiktok', 'https://tiktok.com/salt', null],
    ['xiaohongshu', 'https://x.example/user/profile/5f?a', 'xhsdiscover://user/5f'],
    ['x', 'https://x.com/salt', 'twitter://user?screen_name=salt'],
    ['x', 'https://x.com/Home', null],
    ['spotify', 'https://open.spotify.com/album/7', 'spotify:album:7'],
    ['discord', 'https://discord.gg/salt', 'discord://-/invite/salt'],
    ['discord', 'https://salt.example/invite', null],
    ['threads', 'https://threads.net/@salt', 'barcelona://user?username=salt'],
    ['linkedin', 'https://linkedin.com/in/salt', 'linkedin://in/salt'],
    ['linkedin', 'https://linkedin.com/jobs/1', null],
    ['weibo', 'https://weibo.com/salt', null],
    ['instagram', 'instagram', null],
    [null, 'https://instagram.com/salt', null],
  ])('%s: %s opens %s', (platform, address, expected) => {
    expect(deriveNativeAppUrl(platform, address)).toBe(expected);
  });

  const url = 'https://salt.example';

  test('what can be drawn is shown, with what the editors left out', () => {
    const links = resolveHomeSocialLinks({
      items: [
        { _key: 'a', platform: 'spotify', url },
        { _key: 'b', platform: 'youtube', url: ` ${url} `, nativeUrl: ' ', label: ' ' },
        { platform: 'youtube', url, isEnabled: false },
        { platform: 'youtube', url: ' ' },
        { url, iconUrl: '/radio.svg' },
      ],
    });
    // Spotify has neither a bundled icon nor an `iconUrl`, so it is dropped, as are the disabled
    // entry and the one with a blank URL. The index in a key counts after this filtering: the
    // fifth entry is the second one left, hence `custom-1`.
    expect(links).toEqual([
      {
        key: 'b',
        platform: 'youtube',
        url,
        nativeUrl: 'youtube://salt.example/',
        label: 'YouTube',
        iconUrl: null,
      },
      {
        key: 'custom-1',
        platform: 'custom',
        url,
        nativeUrl: null,
        label: 'Social',
        iconUrl: '/radio.svg',
      },
    ]);
  });

  test('switched off means none, nothing to show means the built-in ones', () => {
    expect(resolveHomeSocialLinks({ isEnabled: false })).toEqual([]);
    // Weibo has a label but no bundled icon, so no link is left. `toBe` demands the very same
    // array, not just an equal one.
    expect(resolveHomeSocialLinks({ items: [{ platform: 'weibo', url }] })).toBe(
      HOME_SOCIAL_FALLBACK_LINKS,
    );
    expect(resolveHomeSocialLinks(null).map(({ platform }) => platform)).toEqual([
      'youtube',
      'facebook',
      'tiktok',
      'instagram',
      'xiaohongshu',
    ]);
  });

  // After the name come the addresses that `canOpenLink` confirms, those whose opening throws, and
  // the attempts expected in order.
  test.each([
    ['the app where it is installed', ['app://', url], [], ['app://']],
    ['the web page where it is not', [url], [], [url]],
    ['the web page where the app fails', ['app://', url], ['app://'], ['app://', url]],
    ['the web page even against the system’s word', [], [], [url]],
    ['nothing, without a failure of its own', [], [url], [url]],
  ])('a press opens %s', async (_, known, broken, expected) => {
    jest.spyOn(console, 'warn').mockReturnValue();
    jest.spyOn(console, 'error').mockReturnValue();
    jest.mocked(canOpenLink).mockImplementation(async (address) => known.includes(address));
    const opened: string[] = [];
    jest.mocked(openLink).mockImplementation(async (address) => {
      // The address is recorded before the throw, so failed attempts count too.
      opened.push(address);
      if (broken.includes(address)) throw new Error('No activity');
    });
    // A rejection here would fail the test, which is how the last case proves that a failure stays
    // inside.
    await openSocialOrWebUrl(url, 'app://');
    expect(opened).toEqual(expected);
  });
});

test('an entry that is null costs only itself', () => {
  const items = [null as never, { platform: 'youtube', url: 'https://video.example' }];
  // For arrays `toMatchObject` also compares the length, so this proves that the null entry is
  // gone.
  expect(resolveHomeSocialLinks({ items })).toMatchObject([{ url: 'https://video.example' }]);
});
