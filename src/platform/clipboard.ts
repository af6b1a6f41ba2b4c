import * as Clipboard from 'expo-clipboard';

export const readClipboard = (): Promise<string> => Clipboard.getStringAsync();
