import { useEffect, useState } from 'react';

import type { CameraPermission } from './cameraPermission.types';

type Status = CameraPermission['status'];

const STATUSES = { granted: 'granted', prompt: 'ask', denied: 'blocked' } as const;

async function readStatus(): Promise<Status> {
  const devices = await navigator.mediaDevices?.enumerateDevices();
  // Without a camera there is nothing to ask permission for, and codes can still be pasted.
  if (!devices?.some(({ kind }) => kind === 'videoinput')) return 'granted';
  return STATUSES[(await navigator.permissions.query({ name: 'camera' })).state];
}

/** A browser asks for permission when a page opens the camera. */
async function ask(): Promise<Status> {
  try {
    const stream = await navigator.mediaDevices.getUserMedia({ video: true });
    stream.getTracks().forEach((track) => track.stop());
    return 'granted';
  } catch {
    return readStatus().catch(() => 'ask');
  }
}

export function useCameraPermission(): CameraPermission {
  const [status, setStatus] = useState<Status>('unknown');
  useEffect(() => {
    readStatus().then(setStatus, () => setStatus('ask'));
  }, []);
  const request = () => void ask().then(setStatus);
  // A page can't open the browser's settings, but it can check whether the permission has changed.
  const openSettings = async () => {
    const now = await ask();
    setStatus(now);
    return now === 'granted';
  };
  return { status, request, openSettings };
}
