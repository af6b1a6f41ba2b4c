/** Where the app keeps its copies of the visitor's selfie. Every operation can reject. */
export interface SelfieFolder {
  /** The address to draw a file from; null for one that is missing or empty. */
  find(name: string): Promise<string | null>;
  /** Makes the folder when it isn't there, and gives the address of the file. */
  write(name: string, bytes: Uint8Array<ArrayBuffer>): Promise<string>;
  list(): Promise<string[]>;
  /** A file that is missing counts as deleted. */
  delete(name: string): Promise<void>;
}
