import { cacheStorage } from '../../platform/storage';
import { createQueue } from '../../utils/createQueue';
import { logError } from '../../utils/logError';
import { asRecord } from '../../utils/record';
import { isFilled } from '../../utils/text';
import { currentSession, isCurrentSession } from '../session/storedSession';
import { favoritesService } from './favoritesService';

const LOCAL_KEY = 'user_favorites';
/** Stores the changes that haven't been sent to the user's account yet, for the next start. */
const UNSENT_KEY = 'unsent_favorites';
const TAG = '[Favorites]';

/**
 * The state of one user's lists. It is replaced for the next user, and answers for a former one are
 * dropped.
 */
interface Load {
  /** The session number of a user with an account; null for a guest. */
  session: number | null;
  hasLocalList: boolean;
  hasAccountList: boolean;
  /**
   * The favourites that were added (true) or removed (false) and haven't been sent to the account
   * yet.
   */
  switched: Map<string, boolean>;
  read: ReturnType<typeof createQueue>;
  /** True while a read is queued behind another one. */
  isReadDue: boolean;
}

const newLoad = (session: number | null): Load => ({
  session,
  hasLocalList: false,
  hasAccountList: false,
  switched: new Map(),
  read: createQueue(),
  isReadDue: false,
});

function applyChanges(keys: readonly string[], switched: Iterable<[string, boolean]>) {
  let result = keys;
  for (const [key, isOn] of switched) {
    result = result.filter((other) => other !== key);
    if (isOn) result = [...result, key];
  }
  return result;
}

async function readStored(key: string): Promise<unknown> {
  const stored = await cacheStorage.getItemAsync(key);
  try {
    return JSON.parse(stored ?? 'null');
  } catch {
    return null;
  }
}

async function readStoredList(): Promise<string[]> {
  const list = await readStored(LOCAL_KEY);
  return Array.isArray(list) ? list.filter(isFilled) : [];
}

/** Ignores the unsent changes of another user. */
async function readUnsent(userId: string): Promise<[string, boolean][]> {
  const unsent = asRecord(await readStored(UNSENT_KEY));
  if (userId === '' || unsent.visitor !== userId) return [];
  return Object.entries(asRecord(unsent.switched)).map(([key, isOn]) => [key, isOn === true]);
}

function storeUnsent(userId: string, switched: Map<string, boolean>): Promise<void> {
  if (userId === '' || switched.size === 0) return cacheStorage.deleteItemAsync(UNSENT_KEY);
  const unsent = { visitor: userId, switched: Object.fromEntries(switched) };
  return cacheStorage.setItemAsync(UNSENT_KEY, JSON.stringify(unsent));
}

/**
 * The user's favourites, on the phone and in their account. The account's list replaces the
 * phone's, except for changes that haven't been sent yet. An account without favourites gets the
 * phone's list. No list is overwritten before it has been read.
 */
export class FavoritesList {
  private keys: readonly string[] = [];
  private load: Load | undefined;
  /** The id of the signed-in user; empty for a guest. */
  private userId = '';
  private readonly send = createQueue();

  constructor(private readonly onChange: (keys: readonly string[]) => void) {}

  /** Loads the lists of the current user, unless they are loaded already. `null` is a guest. */
  follow(userId: string | null): void {
    this.userId = userId ?? '';
    const session = userId === null ? null : currentSession();
    if (this.load?.session === session) return;
    this.load = newLoad(session);
    this.readLists(this.load);
  }

  toggle(key: string): void {
    const isOn = !this.keys.includes(key);
    this.show(applyChanges(this.keys, [[key, isOn]]));

    const { load } = this;
    if (!load) return;
    load.switched.delete(key);
    load.switched.set(key, isOn);
    this.save(load);
    if (load.hasAccountList) this.sendList(load);
    else this.readLists(load);
  }

  async clear(): Promise<void> {
    this.load = { ...newLoad(null), hasLocalList: true };
    this.show([]);
    await Promise.all([LOCAL_KEY, UNSENT_KEY].map((key) => cacheStorage.deleteItemAsync(key)));
  }

  private isCurrent(load: Load): boolean {
    return load === this.load && (load.session === null || isCurrentSession(load.session));
  }

  private readLists(load: Load): void {
    if (load.isReadDue) return;
    load.isReadDue = true;
    void load.read(async () => {
      load.isReadDue = false;
      if (!load.hasLocalList) await this.readLocalList(load);
      if (load.session !== null && !load.hasAccountList) await this.readAccountList(load);
    });
  }

  private async readLocalList(load: Load): Promise<void> {
    try {
      const [local, unsent] = await Promise.all([readStoredList(), readUnsent(this.userId)]);
      if (!this.isCurrent(load)) return;
      load.hasLocalList = true;
      load.switched = new Map([...unsent, ...load.switched]);
      this.show(applyChanges(local, load.switched));
      if (load.switched.size > 0) this.save(load);
    } catch (error) {
      logError(TAG, 'Failed to read the stored favourites', error);
    }
  }

  private async readAccountList(load: Load): Promise<void> {
    const account = this.isCurrent(load) ? await favoritesService.getUserFavorites() : null;
    if (account === null || !this.isCurrent(load)) return;
    load.hasAccountList = true;
    if (account.length > 0) {
      load.hasLocalList = true;
      this.show(applyChanges(account, load.switched));
      this.save(load);
    }
    const getsPhoneList = account.length === 0 && this.keys.length > 0;
    if (getsPhoneList || load.switched.size > 0) this.sendList(load);
  }

  private show(keys: readonly string[]): void {
    this.keys = keys;
    this.onChange(keys);
  }

  private save(load: Load): void {
    if (!load.hasLocalList || !this.isCurrent(load)) return;
    Promise.all([
      // After an expired session the app is in guest mode, and the user's unsent changes must stay.
      load.session !== null && storeUnsent(this.userId, load.switched),
      cacheStorage.setItemAsync(LOCAL_KEY, JSON.stringify(this.keys)),
    ]).catch((error: unknown) => logError(TAG, 'Failed to store the favourites', error));
  }

  private sendList(load: Load): void {
    this.send(async () => {
      if (!this.isCurrent(load)) return;
      const sent = [...load.switched];
      await favoritesService.updateFavorites(this.keys);
      for (const [key, isOn] of sent) {
        if (load.switched.get(key) === isOn) load.switched.delete(key);
      }
      this.save(load);
    }).catch(() => console.warn(TAG, 'The account lacks a change; the phone may be offline'));
  }
}
