import type { Page } from '@playwright/test';

import { openProfileForm } from '../../onboarding.ts';
import { type Measures, pause, timeFromTap, timeFromTyping } from '../measure.ts';

async function scrollToRegion(page: Page) {
  await openProfileForm(page);
  await page.getByTestId('country-picker').scrollIntoViewIfNeeded();
  await pause(page);
}

export const measures: Measures = {
  'From the tap on the region to the list of countries': {
    prepare: scrollToRegion,
    measure: (page) => timeFromTap(page.getByTestId('country-picker'), '[aria-label="Hong Kong"]'),
  },

  'From a search to the countries that it finds': {
    prepare: async (page) => {
      await scrollToRegion(page);
      await page.getByTestId('country-picker').click();
      await pause(page);
    },
    measure: (page) => timeFromTyping(page.getByRole('searchbox'), 'z', '[aria-label="Zambia"]'),
  },
};
