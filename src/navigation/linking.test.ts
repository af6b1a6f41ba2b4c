/*
 * Tests how URL paths become navigation states, using the real path table. `open` resolves a path
 * and follows the last route at each level down to the screen the user would see. The other tests
 * check which parameters get through, how protected links are held back, and that the table agrees
 * with the path prefixes registered on the phone.
 */
import { LINK_PATH_PREFIXES } from '../config/constants';
import { blockProtectedLinks, createLinkingConfig, getStateFromPath } from './linking';

interface Route {
  name: string;
  key?: string;
  params?: object;
  path?: string;
  state?: { routes: Route[] };
}

/** The route names from the root to the opened screen, and that screen's parameters. */
function open(path: string) {
  // With Main as the initial route, a root screen such as TicketClaim lies above it in the state,
  // which is why the last route is read at each level.
  const { config } = createLinkingConfig('Main');
  const names: string[] = [];
  let route = getStateFromPath(path, config as never)?.routes.at(-1) as Route | undefined;
  const top = route;
  for (; route; route = route.state?.routes.at(-1)) {
    names.push(route.name);
    // A route without nested state is the opened screen, and only its parameters count.
    if (!route.state) return { route: names.join(' > '), params: route.params, top, last: route };
  }
  return undefined;
}

it.each([
  ['auth', 'Auth > MagicLinkRequest', undefined],
  [
    'auth/verify?token=a%2Bb&email=ann%2540fair.example&reset=true&redirectURI=',
    'Auth > VerifyEmail',
    { token: 'a+b', email: 'ann@fair.example', reset: true, redirectURI: undefined },
  ],
  [
    'auth/verify?token=1&email=&reset=yes',
    'Auth > VerifyEmail',
    { token: '1', email: '', reset: false },
  ],
  [
    'auth/email-verify?flow=forgotPassword&token=7',
    'Auth > EmailLinkLoading',
    { flow: 'forgotPassword', token: '7' },
  ],
  [
    'auth/email-verify?email=ann%2Bfair%2540fair.example',
    'Auth > EmailLinkLoading',
    { email: 'ann+fair@fair.example' },
  ],
  [
    'food-booths?event=12&booth=%20b1+',
    'Main > MainTabs > Home > FoodBoothsEntry',
    { event: '12', booth: 'b1' },
  ],
  ['tickets', 'Main > MainTabs > Wallet', undefined],
  ['profile/reset/set-password', 'Main > MainTabs > Profile', undefined],
  ['profile/reset/success', 'Main > MainTabs > Profile', undefined],
  ['my-rsvp-bookings?inviteId=9', 'Main > RSVPBookings', { inviteId: '9' }],
  ['tickets/claim/ab12', 'TicketClaim', { token: 'ab12' }],
  [
    'event/5/inviteresponsepage?invite_token=t&user_id=u&event_id=5',
    'RSVPInfo',
    { eventId: '5', invite_token: 't', user_id: 'u', event_id: '5' },
  ],
  [
    'pricing/session/s1?invitationId=',
    'PricingUnderstanding',
    { sessionId: 's1', invitationId: undefined },
  ],
  [
    'pricing/session/s1/purchase-order?purchaseRightId=p',
    'PricingPurchaseOrder',
    { sessionId: 's1', purchaseRightId: 'p' },
  ],
])('opens %s', (path, route, params) => {
  const opened = open(path);
  expect(opened?.route).toBe(route);
  // `toEqual` treats an undefined property as a missing one, so these rows don't tell an empty
  // `redirectURI` from an absent one.
  expect(opened?.params).toEqual(params);
  // React Navigation would show this path in the address bar, with its tokens.
  expect(opened?.last.path).toBeUndefined();
});

it('lets the link of a password reset replace the open screens', () => {
  // The fixed key makes the route differ from the Main that is already open.
  expect(open('profile/reset/verify?token=1&email=a@b.c')?.top?.key).toBe(
    'main-ProfileResetVerify',
  );
  expect(open('my-rsvp-bookings')?.top?.key).toBeUndefined();
});

it('blocks protected links for two seconds after a lost session', () => {
  // Jest's fake timers also replace `Date`, so advancing them moves the clock that the block is
  // compared with.
  jest.useFakeTimers();
  blockProtectedLinks();
  // The first path lacks its leading slash, and is recognised because `getStateFromPath` adds one
  // before the check.
  for (const path of ['pricing/session/s1', '/rsvp/invite/3', '/event/5/inviteresponsepage']) {
    expect(open(path)?.route).toBe('Auth');
  }
  expect(open('tickets/claim/ab')?.route).toBe('TicketClaim');
  // The comparison is strict, so at exactly 2000 ms the block has ended.
  jest.advanceTimersByTime(2000);
  expect(open('pricing/session/s1')?.route).toBe('PricingUnderstanding');
});

/** All paths of the table, nested ones too. */
function pathsOf(entry: unknown): string[] {
  if (typeof entry === 'string') return [entry];
  const { path, screens = {} } = entry as { path?: string; screens?: object };
  // Groups without a path, such as Auth, add only their children. Home adds `events` and then
  // `food-booths`. Aliases are not collected.
  return [...(path === undefined ? [] : [path]), ...Object.values(screens).flatMap(pathsOf)];
}

it.each(pathsOf(createLinkingConfig('Main').config))('takes no forged parameters: %s', (path) => {
  const forged = '?screen=DiscoverCart&state=x&submittedPrice=1&currency=HKD&ticket=x&user=x';
  // The pattern is opened literally, so each placeholder is its own value: `tickets/claim/:token`
  // must give `token` the value `:token` and nothing else. A path without placeholders must give
  // an empty object.
  const ids = (path.match(/:\w+/g) ?? []).map((id) => [id.slice(1), id]);
  expect(open(path + forged)?.params).toEqual(Object.fromEntries(ids));
});

it('registers all its paths on the back end’s host with the phone, and no others', () => {
  const isClaimed = (path: string) => LINK_PATH_PREFIXES.some((one) => `/${path}`.startsWith(one));
  // The auto-claim path is added by hand because `handleAutoclaimLink` handles it outside the
  // table.
  const own = [...pathsOf(createLinkingConfig('Main').config), 'tickets/autoclaim'];
  expect(own.filter((path) => !isClaimed(path))).toEqual([]);
  // The empty path becomes `/`, so this also fails if a prefix is so short that it covers the
  // whole host.
  expect(['', 'api/auth/verify', 'images/a.png', 'outbox'].filter(isClaimed)).toEqual([]);
});

it('opens the sign-in for a link that can’t be resolved', () => {
  const log = jest.spyOn(console, 'error').mockImplementation(() => undefined);
  // Two screens with the same pattern make React Navigation throw, which exercises the catch
  // branch.
  const damagedTable = { screens: { One: 'same', Other: 'same' } } as never;
  expect(getStateFromPath('same', damagedTable)).toEqual({ routes: [{ name: 'Auth' }] });
  expect(log.mock.calls[0]?.[0]).toBe('❌ [RootNavigator] getStateFromPath() failed:');
});
