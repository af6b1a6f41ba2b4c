import { PlayInstallReferrer } from 'react-native-play-install-referrer';

import { type InstallReferrer, InstallReferrerError } from './installReferrer.types';

/** The Play Store's service may never answer, on a phone without it for one. */
const TIMEOUT_MS = 5000;

export function readInstallReferrer(): Promise<InstallReferrer> {
  return new Promise((resolve, reject) => {
    setTimeout(() => reject(new Error('The install referrer did not answer')), TIMEOUT_MS);
    PlayInstallReferrer.getInstallReferrerInfo((info, error) => {
      if (error) reject(new InstallReferrerError(error.responseCode ?? null, error.message));
      else if (info) resolve({ ...info, installReferrer: info.installReferrer ?? '' });
    });
  });
}
