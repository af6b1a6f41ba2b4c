import { AxeBuilder } from '@axe-core/playwright';
import type { Page } from '@playwright/test';

import {
  addCamera,
  chooseInterests,
  choosePassword,
  expectHeading,
  field,
  fillProfile,
  openProfileForm,
  showFaces,
  shutter,
  takeSelfie,
} from './onboarding.ts';
import { button } from './screen.ts';
import { identify, signIn } from './signIn.ts';
import { expect, readyMadeVisitor, test } from './test.ts';

const expectHome = (page: Page) => expect(page.getByTestId('tab-wallet')).toBeVisible();

async function goToSelfie(page: Page) {
  await openProfileForm(page);
  await fillProfile(page);
  await button(page, 'Next').click();
  await chooseInterests(page);
  await expectHeading(page, 'Confirm your Identity');
}

/** The app renews the tokens when it starts. Another reload before the answer would lose them. */
async function reload(page: Page) {
  const welcome = page.waitForResponse('**/api/auth/session');
  await page.reload();
  await welcome;
  await page.waitForLoadState('networkidle');
}

/** Returns a picture's size, and the box around everything that isn't the camera's blue. */
const examine = (page: Page, url: string) =>
  page.evaluate(async (url) => {
    const file = await (await fetch(url)).blob();
    const picture = await createImageBitmap(file);
    const { width, height } = picture;
    const surface = new OffscreenCanvas(width, height).getContext('2d')!;
    surface.drawImage(picture, 0, 0);
    const { data } = surface.getImageData(0, 0, width, height);
    const ink = { left: width, right: 0, top: height, bottom: 0 };
    for (let pixel = 0; pixel < width * height; pixel += 1) {
      if (data[pixel * 4]! < 120) continue;
      const [x, y] = [pixel % width, Math.floor(pixel / width)];
      ink.left = Math.min(ink.left, x);
      ink.right = Math.max(ink.right, x);
      ink.top = Math.min(ink.top, y);
      ink.bottom = Math.max(ink.bottom, y);
    }
    return { type: file.type, width, height, ink };
  }, url);

test('somebody new goes from the e-mail to the home screen, with a watermarked selfie', async ({
  page,
  sandbox,
}) => {
  await addCamera(page);
  await identify(page, 'lee@fair.example');
  await choosePassword(page, (await sandbox.lastMessage('lee@fair.example')).code);

  await expect(field(page, 'Email*')).not.toBeEditable();
  await fillProfile(page);
  await page.getByTestId('country-picker').click();
  const audit = new AxeBuilder({ page }).withTags('wcag2a');
  expect((await audit.analyze()).violations.map(({ id }) => id)).toEqual([]);
  await page.getByRole('searchbox').fill('zeal');
  await page.getByRole('option', { name: 'New Zealand' }).click();
  const saved = page.waitForRequest(
    (call) => call.method() === 'PUT' && call.url().endsWith('/registration-data'),
  );
  await button(page, 'Next').click();
  expect((await saved).postDataJSON().registrationData).toMatchObject({
    gender: 'Female',
    location: 'New Zealand',
    previouslyAttended: false,
    acceptedTerms: true,
    acceptedMarketing: false,
    devicePublicKey: expect.any(String),
  });
  await chooseInterests(page);
  await takeSelfie(page);
  await expectHome(page);

  const signIn = await page.request.post('/api/auth/login/email', {
    data: { email: 'lee@fair.example', password: 'Harbour-99' },
  });
  const { tokens, user } = (await signIn.json()).data;
  const viewUrl = async (size: number) => {
    const answer = await page.request.get('/api/user-service/enduser/selfie/url', {
      params: { contactId: user._sfId, size },
      headers: { Authorization: `Bearer ${tokens.access_token}` },
    });
    return (await answer.json()).viewUrl;
  };
  await expect.poll(() => viewUrl(1024)).toBeDefined();
  const { ink, ...picture } = await examine(page, await viewUrl(1024));
  expect(picture).toEqual({ type: 'image/jpeg', width: 1024, height: 1365 });
  // The logo's box is 492 by 110, and a tenth of the middle square is left below it.
  expect(ink.left).toBeGreaterThanOrEqual(265);
  expect(ink.right).toBeLessThanOrEqual(759);
  expect(ink.top).toBeGreaterThanOrEqual(981);
  expect(ink.bottom).toBeLessThanOrEqual(1093);
  expect(ink.right - ink.left).toBeGreaterThan(400);
  expect(await examine(page, await viewUrl(256))).toMatchObject({ width: 256 });
});

test('a new visitor by phone adds an e-mail address, and can pause after each step', async ({
  page,
  sandbox,
}) => {
  await addCamera(page);
  await identify(page, '+85291230000');
  await choosePassword(page, (await sandbox.lastMessage('+85291230000')).code);
  await expectHeading(page, 'Personal Information');
  await reload(page);

  await expect(field(page, 'Phone Number')).not.toBeEditable();
  await field(page, 'Email*').fill('lee@fair');
  await fillProfile(page);
  await expect(page.getByText('Please enter a valid email address')).toBeVisible();
  await field(page, 'Email*').fill(readyMadeVisitor.email);
  await button(page, 'Next').click();
  await expect(page.getByText('Another account has this e-mail address')).toBeVisible();
  await button(page, 'OK').click();
  await field(page, 'Email*').fill('leo@fair.example');
  await button(page, 'Next').click();
  await expectHeading(page, "Let us know what you're into");

  await page.goBack();
  await field(page, 'Email*').fill('lee@fair.example');
  const corrected = page.waitForRequest('**/profile-update');
  await button(page, 'Next').click();
  expect((await corrected).postDataJSON()).toMatchObject({ email: 'lee@fair.example' });
  await expectHeading(page, "Let us know what you're into");
  await reload(page);

  await chooseInterests(page);
  await expectHeading(page, 'Confirm your Identity');
  await reload(page);

  await takeSelfie(page);
  await expectHome(page);
  await reload(page);
  await expectHome(page);
});

test('the shutter needs the permission, and a face that looks straight ahead', async ({ page }) => {
  await addCamera(page, { isAllowed: false });
  await goToSelfie(page);
  await expectHeading(page, 'Camera Access Required');

  await showFaces(page, [{ yawAngle: 35, leftEyeOpenProbability: 1, rightEyeOpenProbability: 1 }]);
  await page.evaluate(() => void Object.assign(window, { isCameraAllowed: true }));
  await button(page, 'Try Again').click();
  await expect(page.getByText('Face Detected')).toBeVisible();
  await expect(shutter(page)).toBeDisabled();

  await showFaces(page, undefined);
  await shutter(page).click();
  await expect(button(page, 'Confirm Photo')).toBeEnabled();
  await showFaces(page, []);
  await button(page, 'Retake Photo').click();
  await expect(page.getByText('Face required to enable Capture.')).toBeVisible();
  await expect(shutter(page)).toBeDisabled();
});

test('a sign-up that was broken off can be left for another account', async ({ page }) => {
  await openProfileForm(page);
  await button(page, 'Back to Sign In').click();
  await signIn(page, readyMadeVisitor.email);
  await expectHome(page);
});

test('a failed upload marks nothing as done, and can be tried again', async ({ page, sandbox }) => {
  await addCamera(page);
  await goToSelfie(page);
  await sandbox.misbehave({ kind: 'page', path: '/uploads/', method: 'PUT', times: 2 });

  await takeSelfie(page);
  await expect(page.getByText('Failed to upload image')).toBeVisible();
  await reload(page);
  await takeSelfie(page);
  await button(page, 'Try Again').click();
  await takeSelfie(page);
  await expectHome(page);
});

test('if the CMS has no logo, the selfie gets the app’s own', async ({ page }) => {
  await addCamera(page);
  await page.route('**/images/*/*/*', (route) => route.fulfill({ body: '<!doctype html>' }));
  await goToSelfie(page);
  await shutter(page).click();
  await expect(button(page, 'Confirm Photo')).toBeEnabled();

  const shown = await page.locator('img[src^="blob:"]').nth(1).getAttribute('src');
  const { ink } = await examine(page, shown ?? '');
  expect(ink.right - ink.left).toBeGreaterThan(400);
});

test('a session that ends during the upload leads to the password form', async ({
  page,
  sandbox,
}) => {
  await addCamera(page);
  await goToSelfie(page);
  await page.route('**/uploads/**', async (route) => {
    await sandbox.signOutEverybody();
    await route.continue();
  });

  await takeSelfie(page);
  await button(page, 'OK').click();
  await field(page, 'Password').fill(readyMadeVisitor.password);
  await button(page, 'Confirm').click();
  await expect(field(page, 'Password')).toBeHidden();
});

test('without a camera, the sign-up continues without a selfie', async ({ page }) => {
  await page.addInitScript(() => (navigator.mediaDevices.enumerateDevices = async () => []));
  await goToSelfie(page);
  await expectHeading(page, 'Native Build Required');
  await button(page, 'Next').click();
  await expectHome(page);
});
