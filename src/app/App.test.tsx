import { format, isDeepStrictEqual } from 'node:util';
import { runInThisContext } from 'node:vm';

// The "pure" entry doesn't unmount after each test: the app stays mounted for all of them.
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native/pure';

import type { RouteName } from '../routing/appRoutes';
import { getCurrentRouteName, navigate, navigationRef } from '../routing/navigationRef';
import { paramsFromOutside } from '../routing/outsideRoutes';
import { ROUTE_NAVIGATORS } from '../routing/routeNavigators';
import { readRouteParams } from '../testing/routeParams';
import { startSandbox } from '../testing/startSandbox';

/**
 * Mounts the whole app against the sandbox, with the phone's files and React Native's own views,
 * but without layout and native code. For some routes only: `jest src/app/App.test.tsx
 * --selectProjects android -t Voucher`.
 */

const LONG_WAIT = { timeout: 30_000 };
/** Globals that Node has and a phone doesn't. They are deleted for these tests. */
const MISSING_ON_PHONES: [object, string[]][] = [
  [globalThis, ['crypto']],
  [Array, ['fromAsync']],
  [Array.prototype, ['toSorted']],
  [
    Intl,
    ['DisplayNames', 'ListFormat', 'Locale', 'PluralRules', 'RelativeTimeFormat', 'Segmenter'],
  ],
];

/**
 * The routes that end on another screen: a navigator on its first one, and some screens redirect.
 */
const REDIRECTS: Partial<Record<RouteName, RouteName>> = {
  Auth: 'SignInSignUp',
  Main: 'HomeScreen',
  MainTabs: 'HomeScreen',
  Home: 'HomeScreen',
  Shop: 'ShopCollections',
  FoodBoothsEntry: 'FoodBoothDetail',
  // Only opens in a debug build.
  DebugDiagnostics: 'HomeScreen',
};

const routes = Object.keys(ROUTE_NAVIGATORS) as RouteName[];
const isBeforeSignIn = (name: RouteName) => name === 'Auth' || ROUTE_NAVIGATORS[name] === 'Auth';

/** Called once the sandbox's address is known, because these modules read it when they load. */
const loadApp = () => ({
  ...jest.requireActual<typeof import('./App')>('./App'),
  ...jest.requireActual<typeof import('../config/queryClient')>('../config/queryClient'),
  params: readRouteParams(),
});

let sandbox: Awaited<ReturnType<typeof startSandbox>>;
let app: ReturnType<typeof loadApp>;
const errors: string[] = [];

beforeAll(async () => {
  sandbox = await startSandbox();
  process.env.EXPO_PUBLIC_API_URL = sandbox.origin;
  // Jest's preset replaces `fetch` with a stub; this is Node's own.
  globalThis.fetch = runInThisContext('fetch') as typeof fetch;
  for (const [owner, names] of MISSING_ON_PHONES)
    names.forEach((name) => Reflect.deleteProperty(owner, name));
  jest.spyOn(console, 'error').mockImplementation((...parts) => {
    const line = format(...parts);
    // Real answers arrive outside of `act`, so React's warnings about that are ignored.
    if (!/\bact\(/.test(line)) errors.push(line.slice(0, 600));
  });

  app = loadApp();
  const { queries, mutations } = app.queryClient.getDefaultOptions();
  app.queryClient.setDefaultOptions({
    queries: { ...queries, gcTime: Infinity },
    mutations: { ...mutations, gcTime: Infinity },
  });
  await start();
}, 180_000);

afterAll(async () => {
  sandbox.stop();
  await screen.unmount();
  app.queryClient.clear();
});

// Checked after each test, because the logged error explains more than a missing button.
afterEach(() => expect(errors.splice(0)).toEqual([]));

const pause = () => act(() => new Promise<void>((done) => setTimeout(done, 100)));
const find = async (id: string) => (await screen.findAllByTestId(id, {}, LONG_WAIT))[0]!;
const press = async (id: string) => fireEvent.press(await find(id));
const type = async (id: string, text: string) => {
  await fireEvent.changeText(await find(id), text);
  await pause();
};

async function start() {
  await render(<app.App />);
  await waitFor(() => expect(navigationRef.isReady()).toBe(true), LONG_WAIT);
}

async function goTo(name: RouteName, params?: unknown) {
  // If a screen has crashed, the app is mounted again for the remaining routes.
  if (!navigationRef.isReady()) {
    await screen.unmount();
    await start();
  }
  await act(() => (navigate as (name: RouteName, params: unknown) => void)(name, params));
}

/** Opens a route on top of `base`, and waits until its requests are done. */
async function open(name: RouteName, base: RouteName, params: unknown) {
  await goTo(base);
  await goTo(name, params);
  await pause();
  await waitFor(() => expect(app.queryClient.isFetching()).toBe(0), LONG_WAIT);
  await pause();
  expect(getCurrentRouteName()).toBe(REDIRECTS[name] ?? name);
}

async function visit(name: RouteName, base: RouteName) {
  await goTo(base);
  const sample: unknown = app.params[name];
  const params: unknown = typeof sample === 'function' ? await sample() : sample;
  await open(name, base, params);
  // The sample ticket is no offer. `TransferAccept` opens the same screen with one.
  if (name === 'TicketClaim') return;
  // Links and messages can bring fewer parameters, and the screen must do without the others.
  const taken = paramsFromOutside(name, params);
  if (taken && !isDeepStrictEqual(taken, params ?? {})) await open(name, base, taken);
}

describe('signed out', () => {
  test.each(routes.filter(isBeforeSignIn))('opens %s', (name) => visit(name, 'SignInSignUp'));
});

describe('signed in', () => {
  beforeAll(async () => {
    await goTo('SignInSignUp');
    await type('auth-email-input', 'mei@festival.example');
    await press('auth-next-button');
    await press('auth-password-signin-button');
    await type('auth-password-input', 'Lantern-88');
    await press('auth-confirm-button');
    await find('tab-wallet');
  }, 120_000);

  test("shows a ticket's code", async () => {
    await press('tab-wallet');
    await press('ticket-item');
    await press('ticket-qr-header');
    await find('qr-code');
  });

  test.each(routes.filter((name) => !isBeforeSignIn(name)))('opens %s', (name) =>
    visit(name, 'HomeScreen'),
  );
});
