import { storage } from '../../platform/storage';
import { createQueue } from '../../utils/createQueue';
import { logError } from '../../utils/logError';
import { holdsOwnData } from '../session/storedUser';

/** A payload, and the generation of the `OfflineQrStore` when it was requested or read. */
export interface Issued<Payload> {
  payload: Payload;
  generation: number;
}

/** How the codes of tickets and those of vouchers differ. */
interface CodeKind<Payload> {
  /** The tag of error lines. */
  tag: string;
  holdsPayload: (value: unknown) => value is Payload;
  /** Whether the payload is signed with the device key each time it is shown. */
  isDeviceBound: (payload: Payload) => boolean;
  /** The key prefix of the issued payloads. The id follows. */
  payload: string;
  /** The key prefix of the codes that were shown last. The id follows. */
  shown: string;
  /** The key of the index: the list of all ids with an entry. */
  index: string;
}

async function readEntry(name: string): Promise<unknown> {
  try {
    const text = await storage.getItemAsync(name);
    return text === null ? null : (JSON.parse(text) as unknown);
  } catch (error) {
    logError('[OfflineQrStore] Failed to read an entry:', error);
    return null;
  }
}

/**
 * Stores QR payloads and codes in the secure store, so that their owner can show them offline. The
 * secure store can't list its keys, so an index lists the ids. An id is added to the index before
 * its first entry is written, and removed after its last one is deleted. All changes are queued.
 */
export class OfflineQrStore<Payload, Code> {
  private readonly enqueue = createQueue();
  /**
   * Goes up with each `clear()`. A payload of an older generation is neither stored nor shown: it
   * belongs to a device key that was lost meanwhile, or to a user who has signed out.
   */
  private clearCount = 0;

  constructor(readonly kind: CodeKind<Payload>) {}

  get generation(): number {
    return this.clearCount;
  }

  /** Throws if the store was cleared since this generation. */
  requireCurrent(generation: number): void {
    if (generation !== this.generation) throw new Error('The QR payload is no longer good');
  }

  /** The stored payload, even if it has expired. */
  async getV3Cache(id: string): Promise<Issued<Payload> | null> {
    const { generation } = this;
    const payload = (await holdsOwnData()) ? await this.readPayload(id) : null;
    return payload && { payload, generation };
  }

  async getActiveQRCache(id: string): Promise<Code | null> {
    return (await holdsOwnData()) ? ((await readEntry(this.kind.shown + id)) as Code | null) : null;
  }

  /** The ids without a stored payload, and those whose payload must be renewed. */
  async findDue(ids: string[], isDue: (payload: Payload) => boolean): Promise<string[]> {
    // Asked once for all ids, since each read of the secure store takes milliseconds.
    const isOwner = await holdsOwnData();
    const due: string[] = [];
    for (const id of ids) {
      const payload = isOwner ? await this.readPayload(id) : null;
      if (!payload || isDue(payload)) due.push(id);
    }
    return due;
  }

  private async readPayload(id: string): Promise<Payload | null> {
    const payload = await readEntry(this.kind.payload + id);
    return this.kind.holdsPayload(payload) ? payload : null;
  }

  saveV3Cache(payloads: Map<string, Payload>, generation: number): Promise<void> {
    return this.save(this.kind.payload, payloads, generation);
  }

  /** Never rejects, since the code can be shown without being stored. */
  saveActiveQRCache(id: string, code: Code, generation: number): Promise<void> {
    return this.save(this.kind.shown, new Map([[id, code]]), generation).catch((error: unknown) =>
      logError('Failed to save active QR cache', error),
    );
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

  /** Deletes the entries of all other ids. Never rejects. */
  keepOnly(ids: string[]): Promise<void> {
    return this.enqueue(async () => {
      const index = await this.readIndex();
      const gone = await this.deleteEntries(index.filter((id) => !ids.includes(id)));
      if (gone.length > 0) await this.writeIndex(index.filter((id) => !gone.includes(id)));
    }).catch((error: unknown) => logError(this.kind.tag, 'Cleanup skipped due to error', error));
  }

  /** Rejects if an entry couldn't be deleted. The index then stays, so that it can be retried. */
  clear(): Promise<void> {
    this.clearCount += 1;
    return this.enqueue(async () => {
      const index = await this.readIndex();
      const gone = await this.deleteEntries(index);
      if (gone.length < index.length) throw new Error('Not every offline code could be deleted');
      await storage.deleteItemAsync(this.kind.index);
    });
  }

  /** An invalid index counts as empty, but an error of the store is thrown. */
  private async readIndex(): Promise<string[]> {
    const text = await storage.getItemAsync(this.kind.index);
    try {
      const ids: unknown = JSON.parse(text ?? '[]');
      return Array.isArray(ids) ? ids.map(String) : [];
    } catch {
      return [];
    }
  }

  private writeIndex(ids: string[]): Promise<void> {
    return storage.setItemAsync(this.kind.index, JSON.stringify(ids));
  }

  /** Tries to delete all entries, and returns the ids whose entries are gone. */
  private async deleteEntries(ids: string[]): Promise<string[]> {
    const gone: string[] = [];
    for (const id of ids) {
      const deletions = [this.kind.payload + id, this.kind.shown + id].map((name) =>
        storage.deleteItemAsync(name),
      );
      const outcomes = await Promise.allSettled(deletions);
      if (outcomes.every(({ status }) => status === 'fulfilled')) gone.push(id);
    }
    return gone;
  }
}
