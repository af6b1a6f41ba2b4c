import { expect, test } from './test.ts';

test('opens', async ({ page }) => {
  await page.goto('/');
  await expect(page.getByText('Saltgrove')).toBeVisible();
});
