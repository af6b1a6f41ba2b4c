import { Linking } from 'react-native';

import type { MailApps } from './mailApps.types';

/** A page can't see what is installed, but it can ask for the mail app. */
export const mailApps: MailApps = {
  list: async () => [],
  openInbox: async () => {
    await Linking.openURL('mailto:');
  },
};
