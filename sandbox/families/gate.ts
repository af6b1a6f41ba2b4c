import { html } from 'hono/html';

import { page, readBody, refuse, success } from '../http.ts';
import type { Family } from '../state.ts';

/** The gate: a scanner for tests, and a page on which people play the one who stands there. */
export const gate: Family = (app, { gate, tickets }) => {
  /** `{text}` is what the scanner has read, to the last blank. */
  app.post('/gate/scan', async (c) => c.json(gate.scan(String((await readBody(c)).text), tickets)));

  // For tests: `POST {"window": 10, "validity": 60}` sets the seconds that codes and payloads last.
  app.post('/gate/terms', async (c) => {
    Object.assign(gate.terms, await readBody(c));
    return success(c, gate.terms);
  });

  app.get('/gate', (c) => {
    const shown = tickets.filter((ticket) => gate.isExpected(ticket));
    return c.html(
      page(
        'Gate',
        shown.length === 0
          ? html`<p>Nobody is here. Open a ticket in the app, then load this page again.</p>`
          : shown.map(
              ({ item }) =>
                html`<article>
                  <small>${item.humanReadableId}</small>
                  <p>${item.holderName}, ${item.ticketType}</p>
                  <form method="post" action="/gate/let-in/${item.ticketGuid}">
                    <button>Let in</button>
                  </form>
                </article>`,
            ),
      ),
    );
  });

  app.post('/gate/let-in/:guid', (c) => {
    const ticket = tickets.find(({ item }) => item.ticketGuid === c.req.param('guid'));
    if (!ticket) throw refuse(404, 'TICKET_NOT_FOUND', 'There is no such ticket');
    ticket.item.status = 'redeemed';
    return c.redirect('/gate');
  });
};
