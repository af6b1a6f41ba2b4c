import { Linking } from 'react-native';

import { ENV } from '../config/env';
import type { MailApps } from './mailApps.types';

/** The sandbox shows the e-mails that it sends on a page. */
const INBOX = ENV.IS_SANDBOX ? `${ENV.API_URL}/outbox` : 'mailto:';

/** A page can't list the installed apps, but `mailto:` opens the default one. */
export const mailApps: MailApps = {
  list: async () => [],
  openInbox: async () => {
    await Linking.openURL(INBOX);
  },
};
