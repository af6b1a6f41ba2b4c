import { type InstallReferrer, InstallReferrerError } from './installReferrer.types';

/** The Play Store's code for a device without install referrers. */
const FEATURE_NOT_SUPPORTED = 2;

export async function readInstallReferrer(): Promise<InstallReferrer> {
  throw new InstallReferrerError(FEATURE_NOT_SUPPORTED, 'A browser has no install referrer');
}
