import { runInThisContext } from 'node:vm';

import { useNavigation, useRoute } from '@react-navigation/native';
import { act, screen } from '@testing-library/react-native';
import { type ComponentType, useEffect } from 'react';

import { ErrorBoundary } from '../components/ErrorBoundary';
import { ENV } from '../config/env';
import { queryClient } from '../config/queryClient';
import { i18n } from '../i18n/i18n';
import { SideMenu } from '../navigation/menus/SideMenu';
import { componentOf } from '../navigation/screens';
import type { RouteName } from '../routing/appRoutes';
import { ROUTE_NAVIGATORS } from '../routing/routeNavigators';
import { sanityService } from '../services/content/sanityService';
import { authService } from '../services/session/authService';
import type { SessionUser } from '../services/session/sessionUser';
import { ActionMenuProvider } from '../stores/ActionMenuStore';
import { FavoritesProvider } from '../stores/FavoritesStore';
import { MenuProvider, useMenu } from '../stores/MenuStore';
import type { Provider } from '../stores/Providers';
import { TopUpCartProvider } from '../stores/TopUpCartStore';
import { WishlistProvider } from '../stores/WishlistStore';
import { renderScreen } from '../testing/renderScreen';
import { readRouteParams, type RouteParams } from '../testing/routeParams';
import { startSandbox } from '../testing/startSandbox';

/**
 * Opens the screens while one group of fields after the other of their CMS content holds odd values. The
 * content is the sandbox's, in Chinese, so that the translations are merged too.
 */

const ODD_VALUES = [{ odd: true }, 7, null];

interface Answer {
  status: number;
  text: string;
}

/** All answers of the sandbox, by request. Only the first request is really sent. */
const answers = new Map<string, Promise<Answer>>();
/** The answers of the CMS to the screen that is open, by query. */
const content = new Map<string, string>();
/** The names of the fields that hold odd values. */
let oddFields: string[] = [];
let running = 0;
let sandbox: Awaited<ReturnType<typeof startSandbox>>;
let user: SessionUser;

/** Each odd field holds another value in the next row. In a list, the entries are named "0", "1" … */
function withOddValues(text: string): string {
  const counts = new Map(oddFields.map((name) => [name, 0]));
  return JSON.stringify(
    JSON.parse(text, (name, value: unknown) => {
      const count = counts.get(name);
      if (count === undefined) return value;
      counts.set(name, count + 1);
      return ODD_VALUES[count % ODD_VALUES.length];
    }),
  );
}

beforeAll(async () => {
  sandbox = await startSandbox();
  // Node's own, since Jest's preset replaces them.
  const [realFetch, RealRequest, RealResponse] = runInThisContext('[fetch, Request, Response]') as [
    typeof fetch,
    typeof Request,
    typeof Response,
  ];
  const send = async (url: string, init: RequestInit): Promise<Answer> => {
    const response = await realFetch(url.replace(ENV.API_URL, sandbox.origin), init);
    return { status: response.status, text: await response.text() };
  };
  globalThis.fetch = async (input, init) => {
    running += 1;
    const request = new RealRequest(input as string, init);
    const { url, method, headers } = request;
    const body = method === 'GET' ? undefined : await request.text();
    const key = [method, url, body].join(' ');
    const answer = answers.get(key) ?? send(url, { method, headers, body });
    answers.set(key, answer);
    const { status, text } = await answer.finally(() => (running -= 1));
    if (!url.includes('/data/query/')) return new RealResponse(text, { status });
    const withoutParameters = url.replace(/&%24.*/, '');
    content.set(withoutParameters, text);
    return new RealResponse(withOddValues(text), { status });
  };
  user = (await authService.login({ email: 'mei@festival.example', password: 'Lantern-88' })).user;
  await i18n.changeLanguage('zh-Hant');
}, 60_000);
afterAll(() => sandbox.stop());

beforeEach(() => {
  for (const method of ['log', 'warn', 'error'] as const)
    jest.spyOn(console, method).mockReturnValue();
});

/** Waits until the screen has all its answers. */
const settle = () =>
  act(async () => {
    for (let calm = 0; calm < 3; calm = running + queryClient.isFetching() === 0 ? calm + 1 : 0) {
      await new Promise((done) => setTimeout(done, 1));
    }
  });

function OpenMenu() {
  const { openMenu } = useMenu();
  useEffect(openMenu, [openMenu]);
  return <SideMenu />;
}

const Wishlist: Provider = ({ children }) => (
  <WishlistProvider onRefusal={() => undefined}>{children}</WishlistProvider>
);
const PROVIDERS = [
  MenuProvider,
  TopUpCartProvider,
  ActionMenuProvider,
  Wishlist,
  FavoritesProvider,
];

type Params = RouteParams[RouteName];

/** The parameters of a screen; null if its record is on no list, so that nobody can open it. */
async function findParams(params: Params): Promise<object | null> {
  if (typeof params !== 'function') return params ?? {};
  const found = await Promise.resolve(params()).catch(() => null);
  const isListed = Object.values(found ?? {}).some((value) => value !== undefined);
  return isListed ? (found ?? null) : null;
}

async function open(name: string, given: Params): Promise<'shown' | 'crashed' | 'not listed'> {
  queryClient.clear();
  await sanityService.clearAllCaches();
  content.clear();
  const params = await findParams(given);
  if (params === null) return 'not listed';
  const Component = (
    name === 'SideMenu' ? OpenMenu : componentOf(name as 'HomeScreen')()
  ) as ComponentType<{ route: object; navigation: object }>;
  const Screen = () => <Component route={useRoute()} navigation={useNavigation()} />;
  const options = { user, params, routeName: name, providers: PROVIDERS };
  const { unmount } = await renderScreen(
    <ErrorBoundary>
      <Screen />
    </ErrorBoundary>,
    options,
  );
  await settle();
  const hasCrashed = screen.queryByText('Oops! Something went wrong') !== null;
  await unmount();
  return hasCrashed ? 'crashed' : 'shown';
}

const NAVIGATORS = new Set<string>(Object.values(ROUTE_NAVIGATORS));
const allParams = readRouteParams();
const SCREENS: [string, Params][] = [
  ['SideMenu', undefined],
  ...(Object.keys(ROUTE_NAVIGATORS) as RouteName[])
    .filter((name) => ROUTE_NAVIGATORS[name] !== 'Auth' && !NAVIGATORS.has(name))
    .map((name): [string, Params] => [name, allParams[name]]),
  ['DynamicPillar', { pillarId: 'pillar-food' }],
  ['DynamicPillar', { pillarId: 'pillar-logbook' }],
  ['DynamicPillar', { pillarId: 'pillar-partners', appRole: 'partners' }],
];

const tried = new Set<string>();

/** The fields in the content of the open screen that no earlier screen has tried. */
function newFields(): string[] {
  const fields = new Set<string>();
  for (const [query, text] of content) {
    JSON.parse(text, (field) => {
      const isListEntry = /^[1-9]/.test(field);
      if (isListEntry || field === '' || tried.has(query + field)) return;
      tried.add(query + field);
      fields.add(field);
    });
  }
  return [...fields];
}

test.each(SCREENS)('%s', async (name, params) => {
  oddFields = [];
  expect(await open(name, params)).toBe('shown');

  const failures: string[][] = [];
  const fields = newFields();
  while (fields.length > 0) {
    // One at a time would take minutes.
    oddFields = fields.splice(0, 4);
    if ((await open(name, params)) === 'crashed') failures.push(oddFields);
  }
  expect(failures).toEqual([]);
});
