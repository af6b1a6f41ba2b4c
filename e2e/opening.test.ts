import { expect, goOffline, test } from './test.ts';

for (const [locale, title] of [
  ['en-HK', 'Sign In or Sign Up'],
  ['zh-CN', '登录或注册'],
  ['zh-HK', '登入或註冊'],
] as const) {
  test.describe(`in a browser set to ${locale}`, () => {
    test.use({ locale });

    test('the app opens in that language', async ({ page }) => {
      await page.goto('/');
      await expect(page.getByRole('heading', { name: title })).toBeVisible();
    });
  });
}

test('the app opens without a network too', async ({ page }) => {
  await page.goto('/');
  await goOffline(page);
  await page.reload();
  await expect(page.getByRole('heading', { name: 'Sign In or Sign Up' })).toBeVisible();
});
