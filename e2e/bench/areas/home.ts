import { openSignedIn } from '../../signIn.ts';
import { longestFrame, type Measures, pause, swipeUp } from '../measure.ts';

export const measures: Measures = {
  'From the tab bar to the first section of home, without the CMS': {
    prepare: async (page) => {
      await openSignedIn(page);
      await page.getByTestId('home-hero').waitFor();
      await page.route(/\/data\/query\//, (route) => route.abort('internetdisconnected'));
      await page.addInitScript(() => {
        const look = () => {
          for (const id of ['tab-home', 'home-hero']) {
            const isNew = performance.getEntriesByName(id).length === 0;
            if (isNew && document.querySelector(`[data-testid=${id}]`)) performance.mark(id);
          }
          requestAnimationFrame(look);
        };
        look();
      });
    },
    measure: async (page) => {
      await page.reload();
      await page.waitForFunction(() => performance.getEntriesByName('home-hero').length > 0);
      return page.evaluate(() => performance.measure('home', 'tab-home', 'home-hero').duration);
    },
  },

  'The longest frame while home scrolls': {
    prepare: async (page) => {
      await openSignedIn(page);
      await page.getByTestId('home-discover').waitFor();
      await pause(page);
    },
    measure: (page, devtools) => longestFrame(page, () => swipeUp(page, devtools)),
  },
};
