import { logError } from '../../utils/logError';

type Cleanup = () => Promise<void>;

/**
 * The seam between the session and the stores that hold a visitor's data: each store registers a
 * cleanup while it is mounted, and the session runs them all without knowing any.
 */
export class StateRegistry {
  private cleanups = new Map<string, Cleanup>();

  register(name: string, cleanup: Cleanup): void {
    this.cleanups.set(name, cleanup);
  }

  unregister(name: string): void {
    this.cleanups.delete(name);
  }

  getRegisteredStores(): string[] {
    return [...this.cleanups.keys()];
  }

  isRegistered(name: string): boolean {
    return this.cleanups.has(name);
  }

  /** Runs every cleanup side by side and waits for all. One that fails costs only its own store. */
  async clearAll(): Promise<void> {
    const entries = [...this.cleanups];
    const outcomes = await Promise.all(
      entries.map(async ([name, cleanup]) => {
        try {
          await cleanup();
          return true;
        } catch (error) {
          logError(`  ❌ ${name} failed:`, error);
          return false;
        }
      }),
    );
    const failed = outcomes.filter((succeeded) => !succeeded).length;
    if (failed > 0) {
      console.warn(
        `⚠️ [StateRegistry] ${entries.length - failed}/${entries.length} cleanups succeeded, ${failed} failed`,
      );
    }
  }
}

export const stateRegistry = new StateRegistry();
