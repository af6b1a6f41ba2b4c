/** A store of texts by key. Any operation may reject. */
export interface KeyValueStore {
  /** The stored text, or null when there is none. */
  getItemAsync(key: string): Promise<string | null>;
  setItemAsync(key: string, value: string): Promise<void>;
  deleteItemAsync(key: string): Promise<void>;
}
