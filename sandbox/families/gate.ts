import { readBody, refuse, success } from '../http.ts';
import { addPage } from '../pages.ts';
import type { Family } from '../state.ts';

/** The gate: a scanner for tests, and a page to let visitors in by hand. */
export const gate: Family = (app, state) => {
  const { gate, tickets } = state;

  /** `text` is the exact content of the scanned code, with any spaces at its end. */
  app.post('/gate/scan', async (c) =>
    c.json(gate.scan(String((await readBody(c)).text), tickets, state.wallet.allVouchers())),
  );

  // For tests: `POST {"window": 10, "validity": 60}` sets how many seconds codes and payloads last.
  app.post('/gate/terms', async (c) => {
    Object.assign(gate.terms, await readBody(c));
    return success(c, gate.terms);
  });

  addPage(app, state, {
    path: '/gate',
    title: 'Gate',
    about: 'Play the one who stands at the gate, and let in whoever shows a ticket.',
    whenEmpty: 'Nobody is here. Open a ticket in the app.',
    isLive: true,
    entries: () =>
      tickets
        .filter((ticket) => gate.isExpected(ticket))
        .map(({ item }) => ({
          note: item.humanReadableId,
          text: `${String(item.holderName)}, ${item.ticketType}`,
          buttons: [{ label: 'Let in', post: `/gate/let-in/${item.ticketGuid}` }],
        })),
  });

  app.post('/gate/let-in/:guid', (c) => {
    const ticket = tickets.find(({ item }) => item.ticketGuid === c.req.param('guid'));
    if (!ticket) throw refuse(404, 'TICKET_NOT_FOUND', 'There is no such ticket');
    ticket.item.status = 'redeemed';
    return success(c);
  });
};
