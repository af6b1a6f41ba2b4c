/*
 * Adds one sandbox page with an entry for each booth. The booth's path for the active edition is
 * built once and used for both the QR code and the link, so the two lead to the same place.
 */
import { BOOKING_IDS } from '../festival/editions.ts';
import { boothId, BOOTHS } from '../festival/foodBooths.ts';
import { addPage } from '../pages.ts';
import type { Family } from '../state.ts';

/** The codes on the booths' signs. The programme itself comes from the CMS. */
export const content: Family = (app, state) => {
  addPage(app, state, {
    path: '/sandbox/booth-signs',
    title: 'Booth signs',
    about: 'The code on a sign opens the booth’s page, for guests too.',
    entries: () =>
      BOOTHS.map((booth) => {
        const path = `food-booths?event=${BOOKING_IDS.active}&booth=${boothId(booth)}`;
        return {
          note: booth.number,
          text: booth.name.en,
          qr: `roruvuveva://${path}`,
          link: `/${path}`,
        };
      }),
  });
};
