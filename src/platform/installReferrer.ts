import { PlayInstallReferrer } from 'react-native-play-install-referrer';

import { type InstallReferrer, InstallReferrerError } from './installReferrer.types';

/** The Play Store's service may never answer, for example on a phone without the Play Store. */
const TIMEOUT_MS = 5000;

export async function readInstallReferrer(): Promise<InstallReferrer> {
  let timer: ReturnType<typeof setTimeout> | undefined;
  try {
    return await new Promise((resolve, reject) => {
      timer = setTimeout(() => reject(new Error('No answer from the Play Store')), TIMEOUT_MS);
      PlayInstallReferrer.getInstallReferrerInfo((info, error) => {
        if (error) reject(new InstallReferrerError(error.responseCode ?? null, error.message));
        else if (info) resolve({ ...info, installReferrer: info.installReferrer ?? '' });
      });
    });
  } finally {
    clearTimeout(timer);
  }
}
