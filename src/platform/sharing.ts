import { File, Paths } from 'expo-file-system';
import { isAvailableAsync, shareAsync } from 'expo-sharing';
import { Share } from 'react-native';

import type { Sharing } from './sharing.types';

export const sharing: Sharing = {
  async shareText(title, message) {
    await Share.share({ title, message });
  },

  canShareFiles: () => isAvailableAsync(),

  async shareTextFile(dialogTitle, fileName, text) {
    const file = new File(Paths.cache, fileName);
    file.create({ overwrite: true });
    await file.write(text);
    await shareAsync(file.uri, { mimeType: 'text/plain', dialogTitle, UTI: 'public.plain-text' });
  },
};
