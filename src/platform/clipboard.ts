import * as Clipboard from 'expo-clipboard';

export const readClipboard = (): Promise<string> => Clipboard.getStringAsync();

/** Rejects when the system didn't take the text. */
export async function writeClipboard(text: string): Promise<void> {
  if (!(await Clipboard.setStringAsync(text))) throw new Error('The clipboard refused the text');
}
