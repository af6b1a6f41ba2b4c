import { expect, goOffline, test } from './test.ts';

for (const [locale, home] of [
  ['en-HK', 'Home'],
  ['zh-CN', '首页'],
  ['zh-HK', '首頁'],
] as const) {
  test.describe(`in a browser set to ${locale}`, () => {
    test.use({ locale });

    test('opens at the logo and speaks that language', async ({ page }) => {
      await page.goto('/');
      await expect(page.getByRole('heading', { name: 'SplashLogo' })).toBeVisible();

      await page.getByRole('button', { name: 'Guest' }).click();
      await expect(page.getByRole('button', { name: home })).toBeVisible();
    });
  });
}

test('opens without a network too', async ({ page }) => {
  await page.goto('/');
  await goOffline(page);
  await page.reload();
  await expect(page.getByRole('heading', { name: 'SplashLogo' })).toBeVisible();
});
