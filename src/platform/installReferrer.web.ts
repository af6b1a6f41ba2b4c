import type { InstallReferrer } from './installReferrer.types';

export async function readInstallReferrer(): Promise<InstallReferrer> {
  throw new Error('A browser has no install referrer');
}
