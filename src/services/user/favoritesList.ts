import { cacheStorage } from '../../platform/storage';
import { createQueue } from '../../utils/createQueue';
import { logError } from '../../utils/logError';
import { isFilled } from '../../utils/text';
import { currentSession, isCurrentSession } from '../session/storedSession';
import { favoritesService } from './favoritesService';

const LOCAL_KEY = 'user_favorites';
const TAG = '[Favorites]';

/** What is known of one visitor's lists. An answer for an earlier load is dropped. */
interface Load {
  /** The number of the session whose account has a list; null for a guest. */
  session: number | null;
  hasLocalList: boolean;
  hasAccountList: boolean;
  /** The hearts that were switched before both lists were read: on (true) or off. */
  switched: Map<string, boolean>;
  read: ReturnType<typeof createQueue>;
  /** A read is waiting for the one before it. */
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

function withSwitches(keys: readonly string[], switched: Iterable<[string, boolean]>) {
  let result = keys;
  for (const [key, isOn] of switched) {
    result = result.filter((other) => other !== key);
    if (isOn) result = [...result, key];
  }
  return result;
}

function parseList(stored: string | null): string[] {
  try {
    const list: unknown = JSON.parse(stored ?? '[]');
    return Array.isArray(list) ? list.filter(isFilled) : [];
  } catch {
    return [];
  }
}

/**
 * The visitor's hearts: on the phone, and with an account also there. An account's list wins whole;
 * an account without one gets the phone's. No list is overwritten before it has been read.
 */
export class FavoritesList {
  private keys: readonly string[] = [];
  private load: Load | undefined;
  private readonly send = createQueue();

  constructor(private readonly onChange: (keys: readonly string[]) => void) {}

  /** Loads the lists of whoever is here now, unless that has been done. */
  follow(isSignedIn: boolean): void {
    const session = isSignedIn ? currentSession() : null;
    if (this.load?.session === session) return;
    this.load = newLoad(session);
    this.readLists(this.load);
  }

  toggle(key: string): void {
    const isOn = !this.keys.includes(key);
    this.show(withSwitches(this.keys, [[key, isOn]]));

    const { load } = this;
    if (!load) return;
    this.save(load);
    if (load.hasAccountList) return this.sendList(load);
    load.switched.delete(key);
    load.switched.set(key, isOn);
    this.readLists(load);
  }

  async clear(): Promise<void> {
    this.load = { ...newLoad(null), hasLocalList: true };
    this.show([]);
    await cacheStorage.deleteItemAsync(LOCAL_KEY);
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
      const local = parseList(await cacheStorage.getItemAsync(LOCAL_KEY));
      if (!this.isCurrent(load)) return;
      load.hasLocalList = true;
      this.show(withSwitches(local, load.switched));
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
      this.show(withSwitches(account, load.switched));
      this.save(load);
    }
    if (account.length > 0 ? load.switched.size > 0 : this.keys.length > 0) this.sendList(load);
  }

  private show(keys: readonly string[]): void {
    this.keys = keys;
    this.onChange(keys);
  }

  private save(load: Load): void {
    if (!load.hasLocalList || !this.isCurrent(load)) return;
    cacheStorage
      .setItemAsync(LOCAL_KEY, JSON.stringify(this.keys))
      .catch((error: unknown) => logError(TAG, 'Failed to store the favourites', error));
  }

  private sendList(load: Load): void {
    const { keys } = this;
    this.send(async () => {
      if (this.isCurrent(load)) await favoritesService.updateFavorites(keys);
    }).catch(() => console.warn(TAG, 'The account lacks a change; the phone may be offline'));
  }
}
