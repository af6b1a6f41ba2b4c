import AsyncStorage from '@react-native-async-storage/async-storage';

export interface CacheEntry {
  data: unknown;
  /** When the entry was first saved. */
  timestamp: number;
  /** Milliseconds for which it counts as fresh. */
  ttl: number;
}

export interface CacheHit<T> {
  data: T;
  source: 'MEMORY' | 'LOCALSTORAGE';
}

const STORE_PREFIX = 'sanity_cache_';
const MOST_MEMORY_ENTRIES = 60;

function parseEntry(text: string): CacheEntry {
  const { data, timestamp, ttl } = (JSON.parse(text) ?? {}) as Partial<CacheEntry>;
  if (data === undefined || typeof timestamp !== 'number' || typeof ttl !== 'number') {
    throw new Error('The stored copy is incomplete');
  }
  return { data, timestamp, ttl };
}

/** Also an entry from the future is no longer fresh: the phone's clock was wrong then. */
const isFresh = ({ timestamp, ttl }: CacheEntry) => Math.abs(Date.now() - timestamp) < ttl;

/**
 * What the CMS answered, in two levels: the newest answers in memory, and a copy of each in the
 * plain store. The store is read only when the network has failed, so a start always asks the
 * CMS first.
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

  /** Drops the oldest saves; runs before each insertion. */
  evictMemoryCacheIfNeeded(): void {
    const surplus = this.memory.size - MOST_MEMORY_ENTRIES;
    if (surplus <= 0) return;
    const oldestFirst = [...this.memory].sort(([, a], [, b]) => a.timestamp - b.timestamp);
    for (const [key] of oldestFirst.slice(0, surplus)) this.memory.delete(key);
  }

  /** Drops every entry whose key starts with the prefix. */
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
   * For pull-to-refresh: the next reads ask the CMS again, and what is held stays for the case that
   * the CMS can't be reached. Clearing instead would cost people without a network everything.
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
