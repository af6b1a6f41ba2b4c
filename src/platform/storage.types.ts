/** A key-value store for strings. Any operation may reject. */
export interface KeyValueStore {
  /** Resolves with null if there is no entry. */
  getItemAsync(key: string): Promise<string | null>;
  setItemAsync(key: string, value: string): Promise<void>;
  deleteItemAsync(key: string): Promise<void>;
}
