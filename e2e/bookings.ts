import type { Page } from '@playwright/test';

import { button } from './screen.ts';

export const choice = (page: Page, name: string | RegExp) => page.getByRole('radio', { name });

export const booking = (page: Page, title: string) =>
  page.getByTestId('booking-card').filter({ hasText: title, visible: true });

export async function reserveFromSchedule(page: Page) {
  const entry = page.getByTestId('schedule-card').filter({ hasText: 'Fold at Dawn' });
  await entry.getByRole('button').click();
  await button(page, 'Reserve a Slot').click();
}

/** Starts on any tab, and opens the time slots of "Fold at Dawn". */
export async function openSlots(page: Page) {
  await page.getByTestId('tab-schedule').click();
  await page.getByTestId('schedule-day').click();
  await choice(page, /^Day 2/).click();
  await reserveFromSchedule(page);
}

export async function chooseSlot(page: Page, times: string) {
  await choice(page, times).click();
  await page.getByTestId('slot-confirm').click();
}
