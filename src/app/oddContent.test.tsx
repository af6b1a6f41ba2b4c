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
import { cleanAnswer } from '../services/content/cms/cleanAnswer';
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
 * Opens the screens while some fields of their CMS content hold odd values, one group after the
 * other. The content is the sandbox's, in Chinese, so that the translations are merged too.
 */

const ODD_VALUES = [{ odd: true }, 7, null];

interface Answer {
  status: number;
  text: string;
}

/** All answers of the sandbox, by request. Only the first request is really sent. */
const answers = new Map<string, Promise<Answer>>();
/** The answers of the CMS to the screen that is open. */
const content = new Set<string>();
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
    content.add(text);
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

/**
 * The fields in the content of the open screen, in groups of four, since one at a time would take
 * minutes. Neighbours are in different groups: a row without its id would hide its other faults.
 */
function groupFields(): string[][] {
  const names = new Set<string>();
  for (const text of content) JSON.parse(text, (name) => void names.add(name));
  // The first entry of a list stands for all.
  const fields = [...names].filter((name) => !/^([1-9]|$)/.test(name));
  const count = Math.ceil(fields.length / 4);
  return Array.from({ length: count }, (_, group) =>
    fields.filter((_name, place) => place % count === group),
  );
}

test.each(SCREENS)('%s', async (name, params) => {
  oddFields = [];
  expect(await open(name, params)).toBe('shown');
  for (const text of content) {
    const { result } = JSON.parse(text) as { result: unknown };
    // Sound content loses nothing.
    expect(cleanAnswer(result)).toEqual(result);
  }

  const failures: string[][] = [];
  for (const fields of groupFields()) {
    oddFields = fields;
    if ((await open(name, params)) === 'crashed') failures.push(fields);
  }
  expect(failures).toEqual([]);
});
