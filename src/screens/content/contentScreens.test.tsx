/*
 * Renders the content screens against a fake CMS and checks what a user would see, which requests
 * go out and how deep the navigation stack gets. Most tests start with `fakeCms(FESTIVAL)`, render
 * one screen and wait for a text before they check anything else, since the content arrives
 * asynchronously. Tests about going back or opening pages mount real navigators, because the
 * routes themselves are what they count. The caches are emptied before each test, so a test can
 * change the documents without affecting the next.
 */
import { NavigationContainer, createNavigationContainerRef } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { AppState } from 'react-native';

import type { AppRoutes, ScreenProps } from '../../routing/appRoutes';
import { navigationRef } from '../../routing/navigationRef';
import { apiClient } from '../../services/api/apiClient';
import { sanityService } from '../../services/content/sanityService';
import { FavoritesProvider } from '../../stores/FavoritesStore';
import { answerWith } from '../../testing/fakeBackEnd';
import { fakeCms, startAfresh, to, translated } from '../../testing/fakeCms';
import { pass, renderRoutes } from '../../testing/renderRoutes';
import { renderScreen, TestProviders } from '../../testing/renderScreen';
import { tapTwice } from '../../testing/tapTwice';
import { FoodBoothDetailScreen } from './booths/FoodBoothDetailScreen';
import { FoodBoothsEntryScreen } from './booths/FoodBoothsEntryScreen';
import { DetailScreen } from './detail/DetailScreen';
import { PrivacyPolicyScreen } from './legal/PrivacyPolicyScreen';
import { TermsConditionsScreen } from './legal/TermsConditionsScreen';
import { DynamicPillarScreen } from './pillar/DynamicPillarScreen';
import { ScheduleCard } from './schedule/ScheduleCard';
import { ScheduleScreen } from './schedule/ScheduleScreen';

startAfresh();
// The service outlives a single test, so content cached by one would otherwise answer the requests
// of the next.
beforeEach(() => sanityService.clearAllCaches());

/**
 * Spread into the pillars, the booths and the show, which ties them to the main event in
 * `FESTIVAL` by its `_id`.
 */
const inFestival = { language: 'en', parentEvent: to('festival') };
/**
 * `fields` is spread last, so a test document can override the defaults, including the title.
 */
const pillar = (_id: string, fields: object) => ({
  _id,
  _type: 'contentPillar',
  title: `All ${_id}`,
  ...inFestival,
  ...fields,
});
const booth = (_id: string, fields = {}) => ({
  _id,
  _type: 'brand',
  name: _id,
  introduction: `About ${_id}`,
  contentPillars: [to('food')],
  ...inFestival,
  ...fields,
});
/**
 * Each pillar stands for one case: `food` has the two booths, `hidden` is switched off in the
 * sidebar, and `on-home` has no entries. The booth `wok` has one web address, in capitals to show
 * that case doesn't matter, and one link with another scheme that must not appear. The terms have
 * their own title, which the legal tests expect when the route gives none.
 */
const FESTIVAL = [
  { _id: 'festival', _type: 'event', language: 'en', isMainEvent: true },
  pillar('food', { type: 'food' }),
  pillar('hidden', { type: 'article', showInSidebar: false }),
  pillar('on-home', { type: 'article', showOnHome: true }),
  booth('wok', { websiteUrl: 'HTTPS://wok.example', facebookUrl: 'intent://wok' }),
  booth('tea'),
  ...translated(
    {
      _id: 'terms',
      _type: 'termsAndConditions',
      documentType: 'custom',
      title: 'House Rules',
      isActive: true,
      content: [{ _type: 'block', children: [{ text: 'No running.' }] }],
    },
    {},
  ),
];

test('a guest sees the sign-in prompt, and no programme is requested', async () => {
  const cms = fakeCms(FESTIVAL);
  await renderScreen(<ScheduleScreen />, { user: null, session: { isGuest: true } });
  await screen.findByText('Join Us Now!');
  // Checked after the prompt is on screen, when the screen has already decided what to show a
  // guest.
  expect(cms.queries.filter(({ query }) => query.includes('subevent'))).toEqual([]);
});

test.each(['to the app', 'from another screen'])(
  'on a return %s, the programme is loaded again if it is older than five minutes, or empty',
  async (way) => {
    // The test moves the clock by minutes, which needs a fake one.
    jest.useFakeTimers();
    // Spying keeps the listeners that the app registers, so that the test can report a return to
    // the app itself.
    const watch = jest.spyOn(AppState, 'addEventListener');
    const show = { _id: 'show', _type: 'subevent', title: 'Night Show', ...inFestival };
    const cms = fakeCms([...FESTIVAL, show]);
    // `Other` draws nothing. It is there to be navigated to and back from.
    await renderRoutes({ Other: { getComponent: () => () => null } }, { Main: ScheduleScreen });
    // Each row gives the minutes away, what the CMS holds by then, and how often the show is
    // expected. After 4 minutes the show is gone from the CMS but still on screen, as the
    // programme isn't five minutes old. After 2 more it is 6 minutes old, so it is loaded again
    // and comes back empty. One minute later it is still fresh, but an empty programme is loaded
    // again anyway, and the show is back.
    for (const [minutes, documents, count] of [
      [4, FESTIVAL, 1],
      [2, FESTIVAL, 0],
      [1, [...FESTIVAL, show], 1],
    ] as const) {
      // Changed before the return, so that a reload finds the new documents and a skipped one
      // keeps the old.
      cms.documents = [...documents];
      if (way === 'from another screen') await act(() => navigationRef.navigate('Other' as never));
      // Only the clock goes on, since timers stand still while a phone sleeps.
      jest.setSystemTime(Date.now() + minutes * 60_000);
      // Going back focuses the schedule again, while the other way calls the recorded listeners
      // with `active`, as the platform does when the app comes to the front.
      if (way === 'from another screen') await act(() => navigationRef.goBack());
      else await act(() => watch.mock.calls.forEach(([, report]) => report('active')));
      await pass();
      expect(screen.queryAllByText('Night Show')).toHaveLength(count);
    }
    // Puts the real clock back for the tests below, which wait in real time.
    jest.useRealTimers();
  },
);

test('removing a favourite deletes the keys of all languages, and adding it stores one', async () => {
  // The same entry is held under two keys, its own `_id` and its `baseId`, with an unrelated key
  // between them that must survive.
  let held = ['band-hant', 'other', 'band'];
  // Plays the server: a `put` replaces the whole list, and every answer returns the list as it now
  // stands.
  answerWith(apiClient, ({ method, body }) => {
    if (method === 'put') held = (body as { favorites: string[] }).favorites;
    return { body: { favorites: held } };
  });
  const open = jest.fn();
  await renderScreen(<ScheduleCard item={{ _id: 'band-hant', baseId: 'band' }} onPress={open} />, {
    providers: [FavoritesProvider],
  });
  // The box is found as checked only once the favourites have arrived, hence the wait.
  await fireEvent.press(await screen.findByRole('checkbox', { checked: true }));
  // Both `band` keys must go. If one stayed, the entry would still count as a favourite in another
  // language.
  await waitFor(() => expect(held).toEqual(['other']), { timeout: 5000 });
  await fireEvent.press(screen.getByRole('checkbox', { checked: false }));
  // Adding stores `band`, the `baseId`, though the card was drawn from `band-hant`.
  await waitFor(() => expect(held).toEqual(['other', 'band']), { timeout: 5000 });
  // The heart lies on a card that can be pressed itself, so its taps must not open the details as
  // well.
  expect(open).not.toHaveBeenCalled();
});

// An id that exists but is hidden gives the same message as no id at all, while a visible pillar
// without entries has a message of its own. The back button is checked in every case, so that no
// failure leaves the user stuck.
test.each([
  ['on-home', false, 'No articles available'],
  ['food', false, 'wok'],
  ['hidden', false, 'Content pillar not found'],
  [undefined, false, 'Content pillar not found'],
  ['on-home', true, 'Failed to load content'],
])('the pillar %p, offline %p, shows %p and a back button', async (pillarId, offline, text) => {
  // Set before rendering, so that the first request already fails.
  fakeCms(FESTIVAL).offline = offline;
  await renderScreen(<DynamicPillarScreen pillarId={pillarId} />);
  await screen.findByText(text);
  expect(screen.getByRole('button', { name: 'Back' })).toBeTruthy();
});

// The entry screen stays at the bottom of the stack and puts the booth's page on top of it. The
// depth is therefore 2 with a booth open and 1 without.
test('each link opens its booth once, and another link to the same booth opens it again', async () => {
  fakeCms(FESTIVAL);
  const Stack = createNativeStackNavigator<AppRoutes>();
  const navigation = createNavigationContainerRef<AppRoutes>();
  await render(
    <TestProviders>
      <NavigationContainer ref={navigation}>
        <Stack.Navigator>
          <Stack.Screen
            name="FoodBoothsEntry"
            component={FoodBoothsEntryScreen}
            initialParams={{ booth: 'wok' }}
          />
          <Stack.Screen name="FoodBoothDetail" component={FoodBoothDetailScreen} />
        </Stack.Navigator>
      </NavigationContainer>
    </TestProviders>,
  );
  // With `pop`, the stack returns to the entry screen it already has instead of adding a second
  // one, which is why the depth never grows with the links.
  const follow = (id: string) =>
    act(() => navigation.navigate('FoodBoothsEntry', { booth: id }, { pop: true }));
  const depth = () => navigation.getRootState()?.routes.length;

  await screen.findByText('About wok');
  // Social links that aren't web addresses are left out.
  expect(screen.getAllByRole('link').map(({ props }) => props.accessibilityLabel)).toEqual([
    'Website',
  ]);
  // Going back uncovers the entry screen, whose parameters still name `wok`. It must not open the
  // booth again, or the user could never leave.
  await act(() => navigation.goBack());
  expect(depth()).toBe(1);

  // The same id as before, but a new navigation, so this time the booth has to open.
  await follow('wok');
  await screen.findByText('About wok');
  await follow('tea');
  await screen.findByText('About tea');
  expect(depth()).toBe(2);
  // No booth has this id. The page of `tea` is popped and nothing takes its place.
  await follow('gone');
  expect(depth()).toBe(1);
});

describe('the page of an entry', () => {
  test('opens a talent only once on a double tap', async () => {
    const Stack = createNativeStackNavigator<AppRoutes>();
    const navigation = createNavigationContainerRef<AppRoutes>();
    // Holds just the fields this test needs, so the cast gets it past the types of the route.
    const params = {
      type: 'article',
      data: { talents: [{ name: 'Ada', image: 'https://cms.example/ada.png' }] },
    } as never;
    await render(
      <TestProviders>
        <NavigationContainer ref={navigation}>
          <Stack.Navigator>
            <Stack.Screen name="Detail" component={DetailScreen} initialParams={params} />
          </Stack.Navigator>
        </NavigationContainer>
      </TestProviders>,
    );
    await tapTwice('Ada');
    // The article and one talent. A second push would make it three.
    expect(navigation.getRootState()?.routes).toHaveLength(2);
  });

  test('has a back button even without its record', async () => {
    // The route has no `params` at all, which the screen has to survive before it can read a type
    // or data.
    await renderScreen(<DetailScreen {...({ route: {} } as ScreenProps<'Detail'>)} />);
    expect(screen.getByRole('button', { name: 'Back' })).toBeTruthy();
  });
});

describe('legal documents', () => {
  // In turn: the id is trimmed and a blank title gives way to the document's own; a title from the
  // route wins over the document's; a blank id finds nothing, so the title comes from the type;
  // and an unknown type gets the general title. `constructor` is used for that because every plain
  // object inherits a property of this name, so a careless lookup by type would find a function
  // instead of nothing.
  test.each([
    [{ documentId: ' terms ', documentType: 'merch', title: ' ' }, 'House Rules', 'No running.'],
    [{ documentId: 'terms', title: 'Rules' }, 'Rules', 'No running.'],
    [{ documentId: ' ', documentType: 'merch' }, 'Merch Terms and Conditions', /No content/],
    [{ documentType: 'constructor' }, 'Terms of Use', /No content/],
  ])('the terms for %j have the title %p', async (params, title, text) => {
    fakeCms(FESTIVAL);
    await renderScreen(<TermsConditionsScreen route={{ params }} />);
    await screen.findByText(text);
    expect(screen.getByRole('heading', { name: title })).toBeTruthy();
  });

  test('a missing policy is shown with its name', async () => {
    // `FESTIVAL` has no policy, so the heading can come only from the type in the route.
    fakeCms(FESTIVAL);
    const props = { route: { params: { documentType: 'cookies' } } };
    await renderScreen(<PrivacyPolicyScreen {...(props as ScreenProps<'PrivacyPolicy'>)} />);
    await screen.findByText(/No content/);
    expect(screen.getByRole('heading', { name: 'Cookies Policy' })).toBeTruthy();
  });
});
