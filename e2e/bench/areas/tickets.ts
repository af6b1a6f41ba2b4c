import { visitorWithManyTickets } from '../../../sandbox/visitors.ts';
import { openWallet } from '../../wallet.ts';
import { longestFrame, type Measures, pause, swipeUp, timeFromTap } from '../measure.ts';

export const measures: Measures = {
  'From the tap on a ticket to its code for the gate': {
    prepare: async (page) => {
      await openWallet(page);
      await page.getByTestId('ticket-item').first().click();
      await pause(page);
    },
    measure: (page) =>
      timeFromTap(page.getByTestId('ticket-qr-header').first(), '[data-testid=qr-code] path'),
  },

  'From the wallet tab to a code, three taps, while the back end never answers': {
    prepare: async (page) => {
      await openWallet(page);
      await page.route('**/api/**', () => undefined);
      await page.reload();
      await page.getByTestId('tab-wallet').waitFor();
      await pause(page);
    },
    measure: async (page) => {
      const steps = ['tab-wallet', 'ticket-item', 'ticket-qr-header', 'qr-code'];
      let waited = 0;
      for (const [index, next] of steps.slice(1).entries()) {
        waited += await timeFromTap(
          page.getByTestId(steps[index]!).first(),
          `[data-testid=${next}]`,
        );
      }
      return waited;
    },
  },

  'The longest frame while a wallet of 200 tickets scrolls': {
    prepare: async (page) => {
      await openWallet(page, visitorWithManyTickets.email);
      await pause(page);
    },
    measure: (page, devtools) => longestFrame(page, () => swipeUp(page, devtools)),
  },
};
