import { facesOf } from './screen.ts';
import { expect, goOffline, test } from './test.ts';

for (const [locale, title, lang, face] of [
  ['en-HK', 'Sign In or Sign Up', 'en', 'Instrument Sans'],
  ['zh-CN', '登录或注册', 'zh-Hans', 'Noto Sans SC'],
  ['zh-HK', '登入或註冊', 'zh-Hant', 'Noto Sans TC'],
] as const) {
  test.describe(`in a browser set to ${locale}`, () => {
    test.use({ locale });

    test('the app opens in that language, with its own font', async ({ page }) => {
      await page.goto('/');
      const heading = page.getByRole('heading', { name: title });
      await expect(heading).toBeVisible();
      await expect(page.locator('html')).toHaveAttribute('lang', lang);
      await expect.poll(() => facesOf(heading)).toEqual([expect.stringContaining(face)]);
    });
  });
}

test('the app opens without a network too', async ({ page }) => {
  await page.goto('/');
  await goOffline(page);
  await page.reload();
  await expect(page.getByRole('heading', { name: 'Sign In or Sign Up' })).toBeVisible();
});
