import AsyncStorage from '@react-native-async-storage/async-storage';

import { cleanAnswer } from './cleanAnswer';

export interface CacheEntry {
  data: unknown;
  /** When the entry was first saved. */
  timestamp: number;
  /** How long it counts as fresh, in milliseconds. */
  ttl: number;
}

export interface CacheHit<T> {
  data: T;
  source: 'MEMORY' | 'LOCALSTORAGE';
}

const STORE_PREFIX = 'sanity_cache_';
const MAX_MEMORY_ENTRIES = 60;

function parseEntry(text: string): CacheEntry {
  const { data, timestamp, ttl } = (JSON.parse(text) ?? {}) as Partial<CacheEntry>;
  if (data === undefined || typeof timestamp !== 'number' || typeof ttl !== 'number') {
    throw new Error('The stored copy is incomplete');
  }
  // The copy can come from an older version of the app, which checked less.
  return { data: cleanAnswer(data), timestamp, ttl };
}

/** An entry from the future isn't fresh either: it was saved while the phone's clock was wrong. */
const isFresh = ({ timestamp, ttl }: CacheEntry) => Math.abs(Date.now() - timestamp) < ttl;

/**
 * Caches the answers of the CMS in two levels: the newest in memory, and a copy of each in the
 * plain store. The store is only read when the CMS can't be reached, so each start fetches the
 * content again.
 */
export class ContentCache {
  private readonly memory = new Map<string, CacheEntry>();

  async getFromCache<T>(key: string, allowStale = false): Promise<CacheHit<T> | null> {
    const entry = this.memory.get(key);
    if (entry !== undefined && (allowStale || isFresh(entry))) {
      return { data: entry.data as T, source: 'MEMORY' };
    }
    if (!allowStale) return null;

    try {
      const stored = await AsyncStorage.getItem(STORE_PREFIX + key);
      if (stored === null) return null;
      const copy = parseEntry(stored);
      this.evictMemoryCacheIfNeeded();
      this.memory.set(key, copy);
      return { data: copy.data as T, source: 'LOCALSTORAGE' };
    } catch (error) {
      console.warn('Cache read error:', error);
      return null;
    }
  }

  async saveToCache(key: string, data: unknown, ttl: number): Promise<void> {
    this.evictMemoryCacheIfNeeded();
    const entry: CacheEntry = { data, timestamp: Date.now(), ttl };
    this.memory.set(key, entry);
    try {
      await AsyncStorage.setItem(STORE_PREFIX + key, JSON.stringify(entry));
    } catch (error) {
      console.warn('Cache write error:', error);
    }
  }

  /** Removes the oldest entries from memory. Runs before each insertion. */
  evictMemoryCacheIfNeeded(): void {
    const surplus = this.memory.size - MAX_MEMORY_ENTRIES;
    if (surplus <= 0) return;
    const oldestFirst = [...this.memory].sort(([, a], [, b]) => a.timestamp - b.timestamp);
    for (const [key] of oldestFirst.slice(0, surplus)) this.memory.delete(key);
  }

  /** Deletes all entries whose key starts with the prefix. */
  async clearCacheForType(prefix: string): Promise<void> {
    for (const key of [...this.memory.keys()]) {
      if (key.startsWith(prefix)) this.memory.delete(key);
    }
    try {
      const stored = (await AsyncStorage.getAllKeys()).filter((key) =>
        key.startsWith(STORE_PREFIX + prefix),
      );
      if (stored.length > 0) await AsyncStorage.multiRemove(stored);
    } catch (error) {
      console.warn('Cache clear error:', error);
    }
  }

  /**
   * Marks the entries as stale, for a pull to refresh: the next reads ask the CMS again. The
   * entries aren't deleted, since they are still needed when the CMS can't be reached.
   */
  expireCaches(prefix = ''): void {
    for (const [key, entry] of this.memory) {
      if (key.startsWith(prefix)) entry.ttl = 0;
    }
  }

  clearAllCaches(): Promise<void> {
    return this.clearCacheForType('');
  }
}
