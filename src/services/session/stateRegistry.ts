import { logError } from '../../utils/logError';

type Cleanup = () => Promise<void>;

/**
 * Lets the session clear all stores without depending on them: each store that holds a user's data
 * registers a clean-up while it is mounted.
 */
export class StateRegistry {
  private cleanups = new Map<string, Cleanup>();

  /**
   * Returns the function to call when the store unmounts. It does nothing if another store has
   * registered under the name since: when Android recreates the activity, the new tree mounts
   * before the old one unmounts.
   */
  register(name: string, cleanup: Cleanup): () => void {
    this.cleanups.set(name, cleanup);
    return () => {
      if (this.cleanups.get(name) === cleanup) this.unregister(name);
    };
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

  /** Runs all clean-ups in parallel. One that fails doesn't affect the others. */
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
