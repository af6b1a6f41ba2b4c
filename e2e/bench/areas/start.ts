import { openSignedIn } from '../../signIn.ts';
import { type Measures, timeFromOpening } from '../measure.ts';

export const measures: Measures = {
  'From opening the address to the first logo screen': {
    measure: async (page) => {
      await page.goto('/', { waitUntil: 'commit' });
      const logo = await page.waitForFunction(
        () =>
          [...document.querySelectorAll<HTMLImageElement>('img, svg')].some(
            (picture) =>
              picture.naturalWidth !== 0 &&
              // The image is drawn as the background of its parent, which fades in.
              picture.parentElement?.checkVisibility({ checkOpacity: true }),
          ) && performance.now(),
      );
      return Number(await logo.jsonValue());
    },
  },

  'From opening the address to the tab bar, signed in': {
    prepare: openSignedIn,
    measure: (page) => timeFromOpening(page, '[data-testid=tab-wallet]'),
  },
};
