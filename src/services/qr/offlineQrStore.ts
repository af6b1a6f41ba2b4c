import { storage } from '../../platform/storage';
import { createQueue } from '../../utils/createQueue';
import { logError } from '../../utils/logError';

interface EntryNames {
  /** Before the id: what the back end has issued. */
  payload: string;
  /** Before the id: the code that was shown last. */
  shown: string;
  /** The list of all ids that have an entry. */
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
 * What the phone needs to show QR codes without a network, in the secure store. That one can't list
 * its entries, so an index names all ids that have any: an id is in it before its first entry is
 * written and until its last one is gone. All changes run one after the other.
 */
export class OfflineQrStore<Payload, Code> {
  private readonly enqueue = createQueue();
  /** How often all was cleared. What was asked for before a clearing isn't stored after it. */
  private clearings = 0;

  constructor(private readonly names: EntryNames) {}

  get generation(): number {
    return this.clearings;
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
        // A clearing waits for its turn: what it would delete needn't be written any more.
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

  /** Deletes what belongs to other ids than these. */
  keepOnly(ids: string[]): Promise<void> {
    return this.enqueue(async () => {
      const index = await this.readIndex();
      const gone = await this.deleteEntries(index.filter((id) => !ids.includes(id)));
      if (gone.length > 0) await this.writeIndex(index.filter((id) => !gone.includes(id)));
    });
  }

  /** Rejects when something could not be deleted: the index then stays, for the next time. */
  clear(): Promise<void> {
    this.clearings += 1;
    return this.enqueue(async () => {
      const index = await this.readIndex();
      const gone = await this.deleteEntries(index);
      if (gone.length < index.length) throw new Error('Not every offline code could be deleted');
      await storage.deleteItemAsync(this.names.index);
    });
  }

  /** A text that isn't a list counts as an empty one; a store that can't be read doesn't. */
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

  /** Tries every entry, and gives the ids that have none left. */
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
