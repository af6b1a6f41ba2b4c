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

  'The longest frame while a wallet of 200 tickets scrolls': {
    prepare: async (page) => {
      await openWallet(page, visitorWithManyTickets.email);
      await pause(page);
    },
    measure: (page, devtools) => longestFrame(page, () => swipeUp(page, devtools)),
  },
};
