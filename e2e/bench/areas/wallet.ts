import { visitorWithManyTickets } from '../../../sandbox/visitors.ts';
import { showToCamera } from '../../camera.ts';
import { boothCode, openHistory, openScanner } from '../../points.ts';
import { openSignedIn } from '../../signIn.ts';
import { longestFrame, type Measures, pause, swipeUp } from '../measure.ts';

export const measures: Measures = {
  "From a booth's code in the camera to the field for the amount": {
    prepare: async (page) => {
      await openScanner(page);
      await pause(page);
    },
    measure: async (page) => {
      await showToCamera(page, await boothCode(page));
      return page.evaluate(async () => {
        const start = performance.now();
        const nextFrame = () => new Promise(requestAnimationFrame);
        while (!document.querySelector('[data-testid=amount-field]')) await nextFrame();
        await nextFrame();
        return performance.now() - start;
      });
    },
  },

  'The longest frame while a points history of 500 rows scrolls': {
    prepare: async (page) => {
      await openSignedIn(page, visitorWithManyTickets.email);
      await openHistory(page);
      await page.getByTestId('history-row').first().waitFor();
      await pause(page);
    },
    measure: (page, devtools) => longestFrame(page, () => swipeUp(page, devtools, 12)),
  },
};
