import { expect, type Page } from '@playwright/test';

import { button } from './screen.ts';
import { openSignedIn } from './signIn.ts';

/** This account stopped before the first step. */
const KIT = 'kit@festival.example';

export const openProfileForm = (page: Page) => openSignedIn(page, KIT);

export const field = (page: Page, name: string) => page.getByRole('textbox', { name, exact: true });
export const expectHeading = (page: Page, name: string) =>
  expect(page.getByRole('heading', { name })).toBeVisible();

export const shutter = (page: Page) => page.getByRole('button', { name: 'Capture' });

/**
 * Gives the browser a front camera that shows plain blue, 600 by 800. `isAllowed` is the permission
 * at the start. `showFaces` sets the faces that the app detects.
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

/** Starts at the viewfinder, and ends with the tap on "Confirm Photo". */
export async function takeSelfie(page: Page): Promise<void> {
  await expect(shutter(page)).toBeEnabled();
  await shutter(page).click();
  await page.getByRole('button', { name: 'Confirm Photo' }).click();
}

export async function pick(page: Page, question: string, answer: string) {
  await page.getByRole('combobox', { name: question }).click();
  await page.getByRole('option', { name: answer, exact: true }).click();
  await expect(page.getByRole('option')).toHaveCount(0);
}

export async function choosePassword(page: Page, code = '') {
  await expect(page.getByRole('textbox', { name: 'Enter Code' }).first()).toBeFocused();
  await page.keyboard.insertText(code);
  await field(page, 'Password').fill('Harbour-99');
  await field(page, 'Confirm Password').fill('Harbour-99');
  await field(page, 'Confirm Password').press('Enter');
}

export async function fillProfile(page: Page) {
  await field(page, 'First Name*').fill('Lee');
  await field(page, 'Last Name*').fill('Wong');
  await pick(page, 'Gender', 'Female');
  await pick(page, 'Age Range', '25-34');
  await pick(page, 'Have you been', 'No');
  await expect(button(page, 'Next')).toBeDisabled();
  // A tap on the box and a tap on its label both work.
  await page.getByRole('checkbox', { name: 'Privacy Policy' }).click();
  await page.getByText('agree with the Terms').click({ position: { x: 12, y: 16 } });
}

export async function chooseInterests(page: Page) {
  await expectHeading(page, "Let us know what you're into");
  await expect(button(page, 'Save')).toBeDisabled();
  for (const category of await page.getByTestId(/^preferences-/).all()) {
    for (const place of [0, 1, 2]) await category.getByRole('checkbox').nth(place).click();
  }
  await button(page, 'Save').click();
}
