import { storage } from '../../platform/storage';
import { createQueue } from '../../utils/createQueue';
import { logError } from '../../utils/logError';

interface EntryNames {
  /** The key prefix of the issued payloads. The id follows. */
  payload: string;
  /** The key prefix of the codes that were shown last. The id follows. */
  shown: string;
  /** The key of the index: the list of all ids with an entry. */
  index: string;
}

async function readEntry<T>(name: string): Promise<T | null> {
  try {
    const text = await storage.getItemAsync(name);
    return text === null ? null : (JSON.parse(text) as T);
  } catch (error) {
    logError('[OfflineQrStore] Failed to read an entry:', error);
    return null;
  }
}

/**
 * Stores QR payloads and codes in the secure store, so that they can be shown offline. The secure
 * store can't list its keys, so an index lists the ids. An id is added to the index before its
 * first entry is written, and removed after its last one is deleted. All changes are queued.
 */
export class OfflineQrStore<Payload, Code> {
  private readonly enqueue = createQueue();
  /**
   * Goes up with each `clear()`. A payload that was requested under an older generation isn't
   * stored.
   */
  private clearCount = 0;

  constructor(private readonly names: EntryNames) {}

  get generation(): number {
    return this.clearCount;
  }

  getV3Cache(id: string): Promise<Payload | null> {
    return readEntry<Payload>(this.names.payload + id);
  }

  getActiveQRCache(id: string): Promise<Code | null> {
    return readEntry<Code>(this.names.shown + id);
  }

  saveV3Cache(payloads: Map<string, Payload>, generation: number): Promise<void> {
    return this.save(this.names.payload, payloads, generation);
  }

  saveActiveQRCache(id: string, code: Code, generation: number): Promise<void> {
    return this.save(this.names.shown, new Map([[id, code]]), generation);
  }

  private save(
    prefix: string,
    entries: Map<string, Payload | Code>,
    generation: number,
  ): Promise<void> {
    return this.enqueue(async () => {
      if (generation !== this.generation) return;
      const index = await this.readIndex();
      const newIds = [...entries.keys()].filter((id) => !index.includes(id));
      if (newIds.length > 0) await this.writeIndex([...index, ...newIds]);
      let failure: unknown;
      for (const [id, entry] of entries) {
        // `clear()` was called meanwhile and is queued, so the remaining entries needn't be
        // written.
        if (generation !== this.generation) return;
        try {
          await storage.setItemAsync(prefix + id, JSON.stringify(entry));
        } catch (error) {
          failure ??= error;
        }
      }
      if (failure !== undefined) throw failure;
    });
  }

  /** Deletes the entries of all other ids. */
  keepOnly(ids: string[]): Promise<void> {
    return this.enqueue(async () => {
      const index = await this.readIndex();
      const gone = await this.deleteEntries(index.filter((id) => !ids.includes(id)));
      if (gone.length > 0) await this.writeIndex(index.filter((id) => !gone.includes(id)));
    });
  }

  /** Rejects if an entry couldn't be deleted. The index then stays, so that it can be retried. */
  clear(): Promise<void> {
    this.clearCount += 1;
    return this.enqueue(async () => {
      const index = await this.readIndex();
      const gone = await this.deleteEntries(index);
      if (gone.length < index.length) throw new Error('Not every offline code could be deleted');
      await storage.deleteItemAsync(this.names.index);
    });
  }

  /** An invalid index counts as empty, but an error of the store is thrown. */
  private async readIndex(): Promise<string[]> {
    const text = await storage.getItemAsync(this.names.index);
    try {
      const ids: unknown = JSON.parse(text ?? '[]');
      return Array.isArray(ids) ? ids.map(String) : [];
    } catch {
      return [];
    }
  }

  private writeIndex(ids: string[]): Promise<void> {
    return storage.setItemAsync(this.names.index, JSON.stringify(ids));
  }

  /** Tries to delete all entries, and returns the ids whose entries are gone. */
  private async deleteEntries(ids: string[]): Promise<string[]> {
    const gone: string[] = [];
    for (const id of ids) {
      const deletions = [this.names.payload + id, this.names.shown + id].map((name) =>
        storage.deleteItemAsync(name),
      );
      const outcomes = await Promise.allSettled(deletions);
      if (outcomes.every(({ status }) => status === 'fulfilled')) gone.push(id);
    }
    return gone;
  }
}
