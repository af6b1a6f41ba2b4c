import { Linking } from 'react-native';

import { ENV } from '../config/env';
import type { MailApps } from './mailApps.types';

/** The sandbox's mail arrives on a page of its own. */
const INBOX = ENV.IS_SANDBOX ? `${ENV.API_URL}/outbox` : 'mailto:';

/** A page can't see what is installed, but it can ask for the mail app. */
export const mailApps: MailApps = {
  list: async () => [],
  openInbox: async () => {
    await Linking.openURL(INBOX);
  },
};
