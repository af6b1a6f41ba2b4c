import type { Page } from '@playwright/test';

import { goOffline } from '../../network.ts';
import { openSignedIn } from '../../signIn.ts';
import { longestFrame, type Measures, pause, swipeUp, timeFromTap } from '../measure.ts';

type Row = Record<string, unknown> & { baseDoc?: object };

/** Repeats the entries of a CMS list until it has `length` of them, for this page only. */
const lengthen = (page: Page, type: string, length: number) =>
  page.route('**/data/query/**', async (route) => {
    const request = route.request();
    const query = new URL(request.url()).searchParams.get('query') ?? request.postDataJSON().query;
    if (!query.startsWith(`*[_type == "${type}"`)) return route.fallback();
    const response = await route.fetch();
    const rows: Row[] = (await response.json()).result;
    const result = Array.from({ length }, (_, index) => {
      const [row, _id] = [rows[index % rows.length], `${type}-${index}`];
      return row?.baseDoc ? { baseDoc: { ...row.baseDoc, _id } } : { ...row, _id };
    });
    return route.fulfill({ response, json: { result } });
  });

async function openSchedule(page: Page) {
  await openSignedIn(page);
  await page.getByTestId('tab-schedule').click();
  await page.getByTestId('schedule-card').first().waitFor();
  await pause(page);
}

async function openLongSchedule(page: Page) {
  await lengthen(page, 'subevent', 250);
  await lengthen(page, 'scheduleComponent', 250);
  await openSchedule(page);
}

export const measures: Measures = {
  'From the tap on the Schedule tab to its entries, without a network': {
    prepare: async (page) => {
      await openSchedule(page);
      await goOffline(page);
      await page.reload();
      await page.getByTestId('tab-schedule').waitFor();
      await pause(page);
    },
    measure: (page) => timeFromTap(page.getByTestId('tab-schedule'), '[data-testid=schedule-card]'),
  },

  'The longest frame while a schedule of 500 entries scrolls': {
    prepare: openLongSchedule,
    measure: (page, devtools) => longestFrame(page, () => swipeUp(page, devtools)),
  },

  'From the tap on a heart in a schedule of 500 entries until it is filled': {
    prepare: async (page) => {
      await openLongSchedule(page);
      // Favourites aren't saved, so that each run starts without them.
      await page.route('**/me/favorites', (route) => route.abort());
    },
    measure: (page) =>
      timeFromTap(page.getByRole('checkbox').first(), '[role=checkbox][aria-checked=true]'),
  },

  'The longest frame while a list of 200 booths scrolls': {
    prepare: async (page) => {
      await lengthen(page, 'brand', 200);
      await page.goto('/food-booths');
      await page.getByTestId('booth-card').first().waitFor();
      await pause(page);
    },
    measure: (page, devtools) => longestFrame(page, () => swipeUp(page, devtools)),
  },
};
