import { expect, goOffline, test } from './test.ts';

for (const [locale, title, lang] of [
  ['en-HK', 'Sign In or Sign Up', 'en'],
  ['zh-CN', '登录或注册', 'zh-Hans'],
  ['zh-HK', '登入或註冊', 'zh-Hant'],
] as const) {
  test.describe(`in a browser set to ${locale}`, () => {
    test.use({ locale });

    test('the app opens in that language', async ({ page }) => {
      await page.goto('/');
      await expect(page.getByRole('heading', { name: title })).toBeVisible();
      await expect(page.locator('html')).toHaveAttribute('lang', lang);
    });
  });
}

test('the app opens without a network too', async ({ page }) => {
  await page.goto('/');
  await goOffline(page);
  await page.reload();
  await expect(page.getByRole('heading', { name: 'Sign In or Sign Up' })).toBeVisible();
});
