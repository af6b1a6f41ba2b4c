import { openApplication, startActivityAsync } from 'expo-intent-launcher';
import { getClients } from 'expo-mail-composer';

import type { MailApps } from './mailApps.types';

const NEW_TASK = 0x10000000;

export const mailApps: MailApps = {
  async list() {
    return getClients().flatMap(({ packageName, label }) =>
      packageName === undefined ? [] : [{ id: packageName, title: label }],
    );
  },
  async openInbox(appId) {
    if (appId !== undefined) return openApplication(appId);
    await startActivityAsync('android.intent.action.MAIN', {
      category: 'android.intent.category.APP_EMAIL',
      flags: NEW_TASK,
    });
  },
};
