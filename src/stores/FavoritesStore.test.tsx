/*
 * Checks the favourites through the provider, with a faked back end and the real path through the
 * cache storage. `open` starts an app, `become` changes its user, and `seen` gathers what is
 * shown, stored and sent, which most tests compare with `everywhere`. Storage outlives a closed
 * app, so a second `open` plays the next start. The cases cover merging a guest's list, failed
 * reads, slow answers, offline changes and sign-out.
 */
import { act, renderHook } from '@testing-library/react-native';

import { cacheStorage } from '../platform/storage';
import { apiClient } from '../services/api/apiClient';
import { stateRegistry } from '../services/session/stateRegistry';
import { startNewSession } from '../services/session/storedSession';
import { answerWith, type FakeAnswer } from '../testing/fakeBackEnd';
import { MEI, TestProviders } from '../testing/renderScreen';
import { FavoritesProvider, useFavorites } from './FavoritesStore';

const listOf = (...favorites: string[]) => ({ body: { success: true, data: { favorites } } });
/**
 * Waits for a timer, so that promise chains already under way can finish, and applies their state
 * updates inside `act`.
 */
const settle = () => act(() => new Promise<void>((done) => setTimeout(done)));

/**
 * An answer that the test releases by hand. The executor runs at once, so `give` is already the
 * real resolver when the function returns.
 */
function later() {
  let give = (_answer: FakeAnswer) => {};
  const answer = new Promise<FakeAnswer>((resolve) => (give = resolve));
  return { answer, give: (given: FakeAnswer) => (give(given), settle()) };
}

async function open(user: typeof MEI | null = null) {
  // Looked up at every request, so a test can swap an answer in the middle of a run. An answer of
  // undefined stands for no network.
  const backEnd: Record<string, FakeAnswer | Promise<FakeAnswer>> = { get: listOf(), put: {} };
  const sent = answerWith(apiClient, ({ method }) => backEnd[method]);
  const { result, rerender, unmount } = await renderHook(useFavorites, {
    wrapper: ({ children }) => (
      <TestProviders user={user} providers={[FavoritesProvider]}>
        {children}
      </TestProviders>
    ),
  });
  async function toggle(...keys: string[]) {
    for (const key of keys) await act(async () => result.current.toggleFavorite(key));
    await settle();
  }
  async function become(next: typeof user) {
    startNewSession();
    // The wrapper reads this variable when it renders, so it has to change before `rerender`. The
    // new session is started even earlier, as the provider reacts to the new user.
    user = next;
    await rerender(undefined);
    await settle();
  }
  await settle();

  // `sent` holds one list per request with a body, in order, since the start of this app. Reads
  // have no body and drop out.
  const seen = async () => ({
    shown: result.current.favorites,
    stored: JSON.parse((await cacheStorage.getItemAsync('user_favorites')) ?? '[]') as string[],
    sent: sent.flatMap(({ body }) => (body === undefined ? [] : Object.values(body as object))),
  });
  return { backEnd, toggle, become, seen, close: unmount };
}

/** A guest with the hearts "a" and "b". */
async function openAsGuest() {
  const app = await open();
  await app.toggle('a', 'b');
  expect((await app.seen()).sent).toEqual([]);
  return app;
}

const everywhere = (keys: string[], ...sent: string[][]) => ({ shown: keys, stored: keys, sent });

beforeEach(async () => {
  jest.spyOn(console, 'warn').mockImplementation(() => undefined);
  // Valid JSON but no list, so every test also checks that such a stored value counts as empty.
  await cacheStorage.setItemAsync('user_favorites', '{"no":"list"}');
  await cacheStorage.deleteItemAsync('unsent_favorites');
});

// The guest's hearts are handed over to an account without any. An account with its own list wins,
// and nothing is sent. The last answer has no envelope and holds a null, which is dropped.
it.each([
  ['none gets the guest’s', listOf(), everywhere(['a', 'b'], ['a', 'b'])],
  ['its own keeps it whole', listOf('x'), everywhere(['x'])],
  ['its own, sent bare, keeps it', { body: { favorites: ['x', null] } }, everywhere(['x'])],
])('an account with %s', async (_, answer, expected) => {
  const { backEnd, become, seen } = await openAsGuest();
  backEnd.get = answer;
  await become(MEI);
  expect(await seen()).toEqual(expected);
});

// The refusal carries an empty list on purpose: taken for an empty account, it would cause the
// guest's hearts to be sent.
it.each([
  ['no network', undefined],
  ['an empty answer', { body: {} }],
  ['a refusal', { body: { success: false, favorites: [] } }],
])('sends nothing after %s, until a read succeeds', async (_, failure) => {
  const { backEnd, toggle, become, seen } = await openAsGuest();
  backEnd.get = failure;
  await become(MEI);
  await toggle('a', 'c');
  expect(await seen()).toEqual(everywhere(['b', 'c']));

  // The next toggle reads again and replays the changes on the account's c, x, a: "a" goes, "c"
  // moves to the end and "d" follows, which gives x, c, d. The guest's "b" is not merged, as the
  // account has its own list.
  backEnd.get = listOf('c', 'x', 'a');
  await toggle('d');
  expect(await seen()).toEqual(everywhere(['x', 'c', 'd'], ['x', 'c', 'd']));
});

it('applies a change to the list that is still loading, and sends one list at a time', async () => {
  const { backEnd, toggle, become, seen } = await openAsGuest();
  const [read, write] = [later(), later()];
  Object.assign(backEnd, { get: read.answer, put: write.answer });
  await become(MEI);
  await toggle('c');
  // The "c" added during the read is applied to the loaded "x", so x, c goes out. Removing "x"
  // then has to wait, since that write is still open.
  await read.give(listOf('x'));
  await toggle('x');
  expect(await seen()).toEqual(everywhere(['c'], ['x', 'c']));
  // Even a failed write makes way for the next one, which carries the newest list.
  await write.give({ status: 500 });
  expect(await seen()).toEqual(everywhere(['c'], ['x', 'c'], ['c']));
});

describe('favourites that were changed offline', () => {
  // Leaves two unsent changes in storage, "x" removed and "c" added, for an account that held x
  // and y.
  async function switchOffline() {
    const { backEnd, toggle, become, close } = await open();
    backEnd.get = listOf('x', 'y');
    await become(MEI);
    backEnd.put = undefined;
    await toggle('x', 'c');
    await close();
  }

  // The changes are replayed on the list the account has by then: x, y, z becomes y, z, c. Another
  // account keeps its list untouched, and in both cases the stored changes are gone afterwards.
  it.each([
    ['reach the account at the next start', MEI, ['y', 'z', 'c'], [['y', 'z', 'c']]],
    ['never reach another account', { ...MEI, id: 'ken' }, ['x', 'y', 'z'], []],
  ])('%s', async (_, visitor, keys, sent) => {
    await switchOffline();
    const { backEnd, become, seen, close } = await open();
    backEnd.get = listOf('x', 'y', 'z');
    await become(visitor);
    expect(await seen()).toEqual(everywhere(keys, ...sent));
    expect(await cacheStorage.getItemAsync('unsent_favorites')).toBeNull();
    await close();
  });

  it('are sent after the next online start, and deleted by a sign-out', async () => {
    await switchOffline();
    const offline = await open();
    Object.assign(offline.backEnd, { get: undefined, put: undefined });
    // A guest's favourite, as after an expired session.
    await offline.toggle('guest');
    await offline.become(MEI);
    // The stored y, c gains "guest"; replaying the unsent changes at sign-in then puts "c" last.
    expect(await offline.seen()).toEqual(everywhere(['y', 'guest', 'c']));
    await offline.toggle('e');
    await offline.close();

    const online = await open();
    // The write is refused, so the changes are not delivered, and it is the sign-out that has to
    // delete them.
    Object.assign(online.backEnd, { get: listOf('x'), put: { status: 500 } });
    await online.become(MEI);
    expect(await online.seen()).toEqual(everywhere(['c', 'e'], ['c', 'e']));
    await act(() => stateRegistry.clearAll());
    expect(await cacheStorage.getItemAsync('unsent_favorites')).toBeNull();
  });
});

it('keeps nothing after a sign-out, not even a late answer', async () => {
  const { backEnd, become, seen } = await openAsGuest();
  const read = later();
  backEnd.get = read.answer;
  await become(MEI);
  await become(null);
  await act(() => stateRegistry.clearAll());
  // The answer arrives after the sign-out has cleared everything, and must not bring "x" back.
  await read.give(listOf('x'));
  expect(await seen()).toEqual(everywhere([]));
});
