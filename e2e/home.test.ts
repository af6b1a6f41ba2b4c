import type { Locator, Page } from '@playwright/test';

import {
  changeEvent,
  home,
  openAsNewcomer,
  swipe,
  TUTORIAL_TARGETS,
  walkTutorial,
} from './home.ts';
import { goOffline } from './network.ts';
import { openSignedIn } from './signIn.ts';
import { expect, test } from './test.ts';

const button = (page: Page, name: string) => home(page).getByRole('button', { name, exact: true });
const link = (page: Page, name: string) => home(page).getByRole('link', { name, exact: true });

async function expectCmsSections(page: Page) {
  await expect(page.getByTestId('home-hero')).toBeVisible();
  await expect(page.getByTestId('home-pillars')).toContainText(/Food Quay.*Music on the Tide/);
  await expect(page.getByTestId('home-lineup')).toHaveText(/Who’s on/);
  await expect(page.getByTestId('home-sitemap')).toHaveText(/Find your way/);
  await expect(page.getByTestId('home-footer')).toHaveText(
    /Partners.*Write to us© Saltgrove Hong Kong.*sample festival/,
  );
}

test('every section shows the festival, and the logo leads back to the top', async ({ page }) => {
  await openSignedIn(page);
  await expectCmsSections(page);
  const points = page.getByTestId('points-home-card');
  await expect(points).toContainText(/Across \d Tickets?/);
  // A phone cuts off text that is taller than its box.
  const figure = points.getByText(/^\d+$/).first();
  const room = await figure.evaluate(
    (text) => text.parentElement!.clientHeight - text.clientHeight,
  );
  expect(room).toBeGreaterThanOrEqual(0);
  await expect(page.getByTestId('home-discover')).toContainText(/Come aboard.*Night Tide/);
  await expect(page.getByTestId('charity-home-card')).toContainText('Donate Now');
  await expect(page.getByTestId('home-pillars')).not.toContainText('Hands On');
  await expect(page.getByTestId('home-quick-actions')).toBeHidden();

  await page.getByTestId('home-footer').getByRole('button', { name: 'Home' }).click();
  await expect(page.getByTestId('home-hero')).toBeInViewport({ ratio: 1 });
});

test('an English page gets the Chinese face only once it shows Chinese', async ({ page }) => {
  await openSignedIn(page);
  // By the time the carousel turns its first page, the start is long over.
  await expect(page.getByTestId('page-dots').first()).toHaveAccessibleName('2 / 4');
  const faces = page.locator('link#chinese-faces');
  await expect(faces).not.toHaveAttribute('href');
  await changeEvent(page, { homeDiscover: { title: '夜潮' } });
  await page.getByRole('button', { name: 'Refresh' }).press('Enter');
  await expect(faces).toHaveAttribute('href', /zh-Hant/);
});

test('counts down to a festival that has not begun', async ({ page }) => {
  await openSignedIn(page);
  await expect(page.getByTestId('home-hero')).toBeVisible();
  const countdown = page.getByTestId('home-countdown');
  await expect(countdown).toBeHidden();

  const { data } = await (await page.request.get('/api/events/24')).json();
  const start = Date.parse(data.startDate);
  await page.clock.setFixedTime(start - 86_709_000);
  await expect(countdown).toHaveText('1days0hours5mins9secs');
  await page.clock.setFixedTime(start);
  await expect(countdown).toBeHidden();
});

test('each section leads to its screen', async ({ page }) => {
  test.slow();
  await openSignedIn(page);
  const ways: [Locator, string | RegExp][] = [
    [button(page, 'Buy Tickets Now!'), /Order Summary/],
    [button(page, 'Top Up TAVO Tokens'), /Top Up TAVO Tokens/],
    [button(page, 'View TAVO Tokens History'), /History/],
    [button(page, 'See all Discover events'), /Long Table/],
    [button(page, 'Donate Now'), /Charity/],
    [button(page, 'The Food Quay'), /Food Quay/],
    [button(page, 'Find your way').last(), /Find your way/],
    [link(page, 'Partners'), /Our Partners/],
    [link(page, 'Night-market manners'), /Night-market manners/],
  ];
  for (const [way, arrival] of ways) {
    await way.click();
    const outsideHome = page.locator(':not([data-testid=home-screen] *)');
    await expect(
      page.getByText(arrival).and(outsideHome).filter({ visible: true }).first(),
    ).toBeVisible();
    await page.reload();
  }
});

test('the carousel wraps in both directions', async ({ page }) => {
  await openSignedIn(page);
  const hero = page.getByTestId('home-hero');
  const strip = page.getByTestId('home-hero-strip');
  const { y } = (await strip.boundingBox())!;
  const expectSlide = async (number: number) => {
    await expect(hero.getByTestId('page-dots')).toHaveAccessibleName(`${number} / 4`);
    await expect.poll(() => strip.evaluate((row) => row.scrollLeft)).toBe(number * 415);
  };

  // The carousel turns by itself first. That leaves the full interval for the swipes.
  await expectSlide(2);
  await swipe(page, [40, y + 100], [350, y + 100]);
  await expectSlide(1);
  await swipe(page, [40, y + 100], [350, y + 100]);
  await expectSlide(4);
  await swipe(page, [350, y + 100], [40, y + 100]);
  await expectSlide(1);
});

test('a new visitor gets the cookie question once, and the tutorial once', async ({ page }) => {
  await openAsNewcomer(page);
  const sent = page.waitForRequest(
    (call) => call.method() === 'PUT' && call.url().endsWith('/registration-data'),
  );
  await page.getByTestId('cookie-agree-button').click();
  expect((await sent).postDataJSON().registrationData).toEqual({
    cookieConsent: true,
    cookieConsentAt: expect.stringMatching(/\.\d{3}Z$/),
    devicePublicKey: expect.any(String),
  });
  await walkTutorial(page);

  // The account remembers the answer, even if the phone has forgotten it.
  await page.evaluate(() => localStorage.removeItem('@user_cookie_consent'));
  await page.reload();
  await expect.poll(() => page.evaluate(() => localStorage['@user_cookie_consent'])).toBe('true');
  // The carousel turns its first page long after the tutorial would have shown.
  await expect(page.getByTestId('page-dots').first()).toHaveAccessibleName('2 / 4');
  await expect(page.getByTestId('cookie-consent')).toBeHidden();
  await expect(page.getByTestId('tutorial')).toBeHidden();
});

test('the tutorial skips the points card for a guest, and works without a carousel', async ({
  page,
}) => {
  await changeEvent(page, { homeHeroCarousel: null });
  await page.goto('/');
  await page.getByTestId('auth-guest-button').click();
  await page.getByTestId('cookie-reject-button').click();
  await walkTutorial(page, ['home-quick-actions', ...TUTORIAL_TARGETS.slice(2)]);
  await expect(page.getByTestId('home-hero')).toBeHidden();
  await expect(page.getByTestId('points-home-card')).toBeHidden();
});

test('the tutorial that the profile restarts points at home’s own points card', async ({
  page,
}) => {
  await openSignedIn(page);
  await page.getByTestId('tab-profile').click();
  const profile = page.getByTestId('profile-screen');
  await expect(profile.getByTestId('points-home-card')).toBeVisible();
  await profile.getByRole('button', { name: 'Tutorial' }).click();
  await walkTutorial(page);
});

test('a cookie answer that didn’t reach the back end is sent again at the next start', async ({
  page,
  sandbox,
}) => {
  await openAsNewcomer(page);
  await expect(page.getByTestId('cookie-consent')).toBeVisible();
  await sandbox.misbehave({ kind: 'refuse', path: '/api/user-service/enduser' });
  await page.getByTestId('cookie-reject-button').click();
  await expect(page.getByTestId('cookie-consent')).toBeHidden();

  await sandbox.behave();
  const sent = page.waitForRequest(
    (call) => call.method() === 'PUT' && call.url().endsWith('/registration-data'),
  );
  await page.reload();
  expect((await sent).postDataJSON().registrationData.cookieConsent).toBe(false);
});

test('offline, home shows what it showed last time, also after a pull', async ({ page }) => {
  await openSignedIn(page);
  await expectCmsSections(page);
  await goOffline(page);
  await page.reload();
  await expectCmsSections(page);

  const asked = page.waitForEvent('requestfailed', (call) => call.url().includes('homeLineup'));
  await swipe(page, [195, 380], [195, 600]);
  await asked;
  await expect(page.getByRole('button', { name: 'Refresh' })).toHaveAttribute('aria-busy', 'false');
  await expectCmsSections(page);
  await page.reload();
  await expectCmsSections(page);
});
