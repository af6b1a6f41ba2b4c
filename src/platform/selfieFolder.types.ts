/** Where the app keeps its copies of the user's selfie. Every operation can reject. */
export interface SelfieFolder {
  /** Returns a URI to show the file; null if it is missing or empty. */
  find(name: string): Promise<string | null>;
  /** Writes a file, after making the folder if needed, and returns its URI. */
  write(name: string, bytes: Uint8Array<ArrayBuffer>): Promise<string>;
  list(): Promise<string[]>;
  /** A file that is missing counts as deleted. */
  delete(name: string): Promise<void>;
}
