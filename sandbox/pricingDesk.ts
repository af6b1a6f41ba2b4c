/*
 * Gives the operator a page and a route for changing the sample pricing sessions, and puts four
 * messages with links in the outbox as soon as it is set up. The page's buttons post a "to" value
 * to the route, which finds the session and changes its status or the rights in its queue. The
 * sessions are changed in place, so whoever holds the same array sees the result.
 */
import { readBody, refuse, success } from './http.ts';
import { addPage, type Entry } from './pages.ts';
import { type PricingSession, SESSION_STATUSES } from './pricing.ts';
import { sampleIds } from './pricingSamples.ts';
import type { SandboxApp, SandboxState } from './state.ts';

/**
 * The operator's side of the "name your price" sessions: sends their links, and changes their
 * state.
 */

interface Ids {
  sessionId: string;
  /**
   * Optional because voucher holders have none: sessionPath then leaves out the query. A caller of
   * invitationPath has to supply it.
   */
  invitationId?: string;
  purchaseRightId?: string;
}

export const sessionPath = ({ sessionId, invitationId }: Ids) =>
  `/pricing/session/${sessionId}${invitationId === undefined ? '' : `?invitationId=${invitationId}`}`;

export const invitationPath = ({ sessionId, invitationId }: Ids) =>
  `/pricing/session/${sessionId}/invitation?invitationId=${invitationId}`;

export const orderPath = ({ sessionId, purchaseRightId }: Ids) =>
  `/pricing/session/${sessionId}/purchase-order?purchaseRightId=${purchaseRightId}`;

/**
 * The keys are sent as "to", so each must be a session status or one of the two words that move
 * handles itself.
 */
const MOVES = {
  collecting: 'Take prices',
  calculating: 'Stop taking prices',
  purchasing: 'Start the queue',
  turn: 'Give the turn',
  expired: 'End the turn',
  closed: 'Close',
};

/** `to` is the session's new status, or "turn" or "expired" for everybody in its queue. */
function move(session: PricingSession, to: unknown): void {
  // The search also narrows the unknown value to the status type. It accepts "draft" and
  // "cancelled" too, which have no button.
  const status = SESSION_STATUSES.find((known) => known === to);
  // Paid rights are left out, so that a finished purchase can't go back to a turn or expire.
  const queue = [...session.rights.values()].filter((right) => right.status !== 'paid');
  if (status !== undefined) session.terms.status = status;
  else if (to === 'turn') queue.forEach((right) => session.giveTurn(right));
  else if (to === 'expired') queue.forEach((right) => session.endTurn(right));
  else throw refuse(400, 'INVALID_FIELD', `"to" is one of ${Object.keys(MOVES).join(', ')}`);
}

export function servePricingDesk(app: SandboxApp, state: SandboxState, sessions: PricingSession[]) {
  // The path brings its own leading slash, which completes the "//" of the link.
  const send = (name: string, text: string, path: string) =>
    state.outbox.keep({ to: `${name}@festival.example`, text, link: `roruvuveva:/${path}` });
  // Only the session's id is taken, as Lea gets in with her voucher and not with an invitation.
  const { sessionId: forHolders } = sampleIds('can_submit', 'voucher');
  send('lea', 'Your Golden Ladle lets you name a price.', sessionPath({ sessionId: forHolders }));
  send('pia', 'You are in the queue.', orderPath(sampleIds('waiting')));
  send('pia', 'It is your turn to buy.', orderPath(sampleIds('your_turn')));
  send('pia', 'You are invited to name your price.', invitationPath(sampleIds('can_submit')));

  app.post('/pricing/:id/move', async (c) => {
    const session = sessions.find(({ terms }) => terms.id === c.req.param('id'));
    if (!session) throw refuse(404, 'NOT_FOUND', 'There is no such session');
    move(session, (await readBody(c)).to);
    return success(c);
  });

  function toEntry({ terms, invitations }: PricingSession): Entry {
    const invited = state.visitors.filter(({ id }) => invitations.has(id));
    // A session without a voucher names its invited visitors, two of them as "one and the other".
    const audience =
      terms.voucher === undefined
        ? invited.map(({ email }) => email).join(' and ')
        : 'the holders of the Golden Ladle (lea@festival.example)';
    return {
      note: `For ${audience}`,
      text: `${terms.offer.name}: ${terms.status}`,
      link: sessionPath({ sessionId: terms.id }),
      buttons: Object.entries(MOVES).map(([to, label]) => ({
        label,
        post: `/pricing/${terms.id}/move`,
        body: { to },
      })),
    };
  }

  addPage(app, state, {
    path: '/sandbox/pricing',
    title: 'Name your price',
    about: 'A queue moves every 15 seconds, and a turn lasts two minutes, from the first look on.',
    // A function, so that statuses are read when the entries are asked for and not at setup.
    entries: () => sessions.map(toEntry),
  });
}
