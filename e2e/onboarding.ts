import { expect, type Page } from '@playwright/test';

import { openSignedIn } from './signIn.ts';

/** Stopped before the first step. */
const KIT = 'kit@festival.example';

export const openProfileForm = (page: Page) => openSignedIn(page, KIT);

export const shutter = (page: Page) => page.getByRole('button', { name: 'Capture' });

/**
 * Gives the browser a front camera that shows plain blue, 600 by 800, which the app may use unless
 * `isAllowed` is false. `showFaces` says who stands before it.
 */
export async function addCamera(page: Page, { isAllowed = true } = {}): Promise<void> {
  await page.addInitScript((isAllowed) => {
    const camera = Object.assign(window, { isCameraAllowed: isAllowed });
    navigator.permissions.query = async () =>
      ({ state: camera.isCameraAllowed ? 'granted' : 'denied' }) as PermissionStatus;
    navigator.mediaDevices.enumerateDevices = async () => [
      { kind: 'videoinput' } as MediaDeviceInfo,
    ];
    navigator.mediaDevices.getUserMedia = async () => {
      if (!camera.isCameraAllowed) throw new DOMException('Refused', 'NotAllowedError');
      const canvas = Object.assign(document.createElement('canvas'), { width: 600, height: 800 });
      const surface = Object.assign(canvas.getContext('2d')!, { fillStyle: '#204080' });
      setInterval(() => surface.fillRect(0, 0, 600, 800), 100);
      return canvas.captureStream();
    };
  }, isAllowed);
}

export const showFaces = (page: Page, selfieFaces: object[] | undefined) =>
  page.evaluate((selfieFaces) => void Object.assign(window, { selfieFaces }), selfieFaces);

/** From the viewfinder to the tap on "Confirm Photo". */
export async function takeSelfie(page: Page): Promise<void> {
  await expect(shutter(page)).toBeEnabled();
  await shutter(page).click();
  await page.getByRole('button', { name: 'Confirm Photo' }).click();
}
