/** The system's share sheet. Closing it without a choice isn't an error. */
export interface Sharing {
  shareText(title: string, text: string): Promise<void>;
  canShareFiles(): Promise<boolean>;
  shareTextFile(title: string, fileName: string, text: string): Promise<void>;
}
