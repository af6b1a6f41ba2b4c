import { type ChildProcess, spawn } from 'node:child_process';
import { once } from 'node:events';
import { readdirSync } from 'node:fs';
import { format } from 'node:util';
import { runInThisContext } from 'node:vm';

// The app stays mounted from one test to the next.
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native/pure';

import type { RouteName } from '../routing/appRoutes';
import { getCurrentRouteName, navigate, navigationRef } from '../routing/navigationRef';
import { ROUTE_NAVIGATORS } from '../routing/routeNavigators';
import type { RouteParams } from '../testing/routeParams';

/**
 * The whole app against the sandbox, with the phone's files and React Native's own views. It knows
 * nothing of layout or native code. For some routes only:
 * `jest src/app/App.test.tsx --selectProjects android -t Voucher`.
 */

const LONG_WAIT = { timeout: 30_000 };
const PARAMS_FOLDER = `${__dirname}/../testing/routeParams`;
/** What Node has and a phone hasn't. */
const ABSENT: [object, string[]][] = [
  [globalThis, ['crypto']],
  [Array, ['fromAsync']],
  [Array.prototype, ['toSorted']],
  [
    Intl,
    ['DisplayNames', 'ListFormat', 'Locale', 'PluralRules', 'RelativeTimeFormat', 'Segmenter'],
  ],
];

/** Navigators show a screen of theirs, and some screens lead on by themselves. */
const SHOWN_INSTEAD: Partial<Record<RouteName, RouteName>> = {
  Auth: 'SignInSignUp',
  Main: 'HomeScreen',
  MainTabs: 'HomeScreen',
  Home: 'HomeScreen',
  Shop: 'ShopCollections',
  FoodBoothsEntry: 'FoodBoothDetail',
  // Stays shut outside a debug build.
  DebugDiagnostics: 'HomeScreen',
};

const routes = Object.keys(ROUTE_NAVIGATORS) as RouteName[];
const isBeforeSignIn = (name: RouteName) => name === 'Auth' || ROUTE_NAVIGATORS[name] === 'Auth';

/** Only once the sandbox has an address: they read the settings when they load. */
const loadApp = () => ({
  ...jest.requireActual<typeof import('./App')>('./App'),
  ...jest.requireActual<typeof import('../config/queryClient')>('../config/queryClient'),
  params: readdirSync(PARAMS_FOLDER).reduce<RouteParams>(
    (all, file) => ({
      ...all,
      ...jest.requireActual<{ params: RouteParams }>(`${PARAMS_FOLDER}/${file}`).params,
    }),
    {},
  ),
});

let sandbox: ChildProcess;
let app: ReturnType<typeof loadApp>;
const errors: string[] = [];

beforeAll(async () => {
  const env = { ...process.env, SANDBOX_PORT: '0' };
  sandbox = spawn(process.execPath, ['sandbox/main.ts'], { env });
  const printed = String(await once(sandbox.stdout!, 'data'));
  process.env.EXPO_PUBLIC_API_URL = /http:\/\/localhost:\d+/.exec(printed)?.[0];
  // The preset's `fetch` is a stub.
  globalThis.fetch = runInThisContext('fetch') as typeof fetch;
  for (const [owner, names] of ABSENT) names.forEach((name) => Reflect.deleteProperty(owner, name));
  jest.spyOn(console, 'error').mockImplementation((...parts) => {
    const line = format(...parts);
    // Real answers come when they like.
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
  sandbox.kill();
  await screen.unmount();
  app.queryClient.clear();
});

// The cause says more than the button that was then missing.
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
  // A screen that crashed has taken the navigation with it; the others still get their turn.
  if (!navigationRef.isReady()) {
    await screen.unmount();
    await start();
  }
  await act(() => (navigate as (name: RouteName, params: unknown) => void)(name, params));
}

/** Opens a route on top of `base`, and stays until it has drawn what it fetched. */
async function visit(name: RouteName, base: RouteName) {
  await goTo(base);
  const params: unknown = app.params[name];
  await goTo(name, typeof params === 'function' ? await params() : params);
  await pause();
  await waitFor(() => expect(app.queryClient.isFetching()).toBe(0), LONG_WAIT);
  await pause();
  expect(getCurrentRouteName()).toBe(SHOWN_INSTEAD[name] ?? name);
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
