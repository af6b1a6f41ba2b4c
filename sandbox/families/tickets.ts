/*
 * Lists a visitor's tickets and issues the payloads for their QR codes, either for one ticket or
 * for a batch. Every lookup starts from the signed-in visitor's own tickets, so a foreign guid
 * ends in the same 404 as an unknown one. Requests that carry a device key must first prove it
 * with a signed challenge, and the set of used challenges is shared by the single and the batch
 * route.
 */
import { isSignedBy } from '../gate.ts';
import { readBody, readText, refuse, success } from '../http.ts';
import { signedIn } from '../sessions.ts';
import type { Family } from '../state.ts';
import type { Visitor } from '../visitors.ts';

/** The visitor's tickets, and the payloads for their QR codes. */
export const tickets: Family = (app, state) => {
  const { gate } = state;
  const usedChallenges = new Set<string>();

  // Hono runs handlers in the order of registration, so this has to come before any route that
  // reads `c.var.visitor`, including the slot routes under the same prefix.
  app.use('/api/tickets/*', signedIn(state));

  const ticketsOf = ({ id }: Visitor) => state.tickets.filter(({ holderId }) => holderId === id);

  function requireTicket(visitor: Visitor, guid: unknown) {
    const ticket = ticketsOf(visitor).find(({ item }) => item.ticketGuid === guid);
    if (ticket) return ticket;
    throw refuse(404, 'TICKET_NOT_FOUND', 'There is no such ticket');
  }

  /** The public key of the phone. A signed challenge proves that the phone has the private one. */
  function readDeviceKey(body: Record<string, unknown>): string {
    const publicKey = readText(body, 'publicKey');
    const challenge = readText(body, 'challenge');
    // A challenge is recorded only after its signature has passed, so a failed attempt doesn't use
    // it up. After a success, the same challenge is refused for every visitor.
    if (usedChallenges.has(challenge) || !isSignedBy(publicKey, challenge, body.signature)) {
      throw refuse(400, 'INVALID_SIGNATURE', 'This phone could not prove its key');
    }
    usedChallenges.add(challenge);
    return publicKey;
  }

  app.get('/api/tickets/user-events', (c) => {
    const now = state.now().toISOString();
    const items = ticketsOf(c.var.visitor).map(({ item }) => item);
    // A ticket without an `endDate` never counts as past and stays in `upcoming`.
    const isPast = ({ endDate }: (typeof items)[number]) => endDate !== undefined && endDate < now;
    return success(c, {
      upcoming: items.filter((item) => !isPast(item)),
      past: items.filter(isPast),
    });
  });

  app.get('/api/tickets/:guid/status', (c) => {
    const { item } = requireTicket(c.var.visitor, c.req.param('guid'));
    return success(c, { status: item.status });
  });

  // Runs before both the GET and the POST below, so the gate is told of the ticket even when the
  // POST is then refused for its signature.
  app.use('/api/tickets/:guid/qr-payload', async (c, next) => {
    gate.expect(requireTicket(c.var.visitor, c.req.param('guid')));
    await next();
  });
  app
    .get('/api/tickets/:guid/qr-payload', (c) =>
      success(c, gate.issue(requireTicket(c.var.visitor, c.req.param('guid')))),
    )
    .post(async (c) => {
      const ticket = requireTicket(c.var.visitor, c.req.param('guid'));
      return success(c, gate.issue(ticket, readDeviceKey(await readBody(c))));
    });

  app.post('/api/tickets/batch-qr-payload', async (c) => {
    const body = await readBody(c);
    // The key is proven once, before the loop, because a second check of the same challenge would
    // fail.
    const publicKey = readDeviceKey(body);
    const guids = Array.isArray(body.ticketGuids) ? (body.ticketGuids as unknown[]) : [];
    const results = guids.map((ticketGuid) => {
      // One bad guid must not spoil the batch: its error goes into its own entry, and the results
      // keep the order of the request.
      try {
        const data = gate.issue(requireTicket(c.var.visitor, ticketGuid), publicKey);
        return { ticketGuid, success: true, data };
      } catch (error) {
        return { ticketGuid, success: false, error: String(error) };
      }
    });
    return success(c, { results });
  });
};
