/*
 * Serves the points wallet under /api/wallet and adds a sandbox page that shows the booths' codes.
 * A code is a booth's key plus a signature, and the code and payment routes pass it through
 * `readCode`, which checks the signature before it looks for the booth. Payments are made by
 * `state.wallet`, and the payment and history routes read its history back. The `signedIn`
 * middleware comes before the routes, because each of them takes its visitor from `c.var.visitor`.
 */
import { createHmac, randomBytes } from 'node:crypto';

import { BOOTHS, type Booth, takesPoints } from '../festival/foodBooths.ts';
import { readBody, readText, refuse, success } from '../http.ts';
import { addPage } from '../pages.ts';
import { signedIn } from '../sessions.ts';
import type { Family } from '../state.ts';
import type { Visitor } from '../visitors.ts';
import { exhibitorOf } from '../wallet.ts';

const PREFIX = 'veltrim:exhibitor:';

/** Points: the cards, the booths' signed codes, payments and the history. */
export const wallet: Family = (app, state) => {
  // Made anew each time `wallet` runs, so a code from an earlier run no longer matches and is
  // refused as EXHIBITOR_SIGNATURE_INVALID.
  const secret = randomBytes(32);
  /** The first answer to each payment, by visitor and idempotency key. */
  const charges = new Map<string, { charge_id?: string }>();

  app.use('/api/wallet/*', signedIn(state));

  // The base64url alphabet has no dot, so the dot in a code can't be part of the signature. A
  // booth's key must not contain one either, because `readCode` cuts the name at the first dot.
  const sign = (name: string) =>
    createHmac('sha256', secret).update(name).digest('base64url').slice(0, 16);
  const codeOf = (name: string) => `${PREFIX}${name}.${sign(name)}`;

  function requireBooth(booth: Booth | undefined): Booth {
    if (!booth) throw refuse(404, 'EXHIBITOR_NOT_REGISTERED', 'No such exhibitor sells here');
    if (takesPoints(booth)) return booth;
    throw refuse(403, 'EXHIBITOR_PAYMENTS_DISABLED', 'This exhibitor takes no points');
  }

  function readCode(code: string): Booth {
    if (!code.startsWith(PREFIX)) throw refuse(400, 'BAD_EXHIBITOR_CODE', 'No exhibitor code');
    const [name = ''] = code.slice(PREFIX.length).split('.');
    // Compares the whole code with a rebuilt one, so a shortened signature or extra text after it
    // fails too. A correctly signed name that isn't in BOOTHS passes here and gets the 404 from
    // `requireBooth`.
    if (code !== codeOf(name)) throw refuse(400, 'EXHIBITOR_SIGNATURE_INVALID', 'A forged code');
    return requireBooth(BOOTHS.find(({ key }) => key === name));
  }

  // Query values are strings, so `event_id` is converted before the comparison. Without an
  // `eventId` all the visitor's cards are returned, including those that can't be spent.
  const cardsOf = ({ id }: Visitor, eventId?: string) =>
    state.wallet
      .cardsOf(id)
      .filter(({ event_id }) => eventId === undefined || eventId === String(event_id))
      .map((card) => ({ ...card, spendable: state.wallet.isSpendable(card) }));

  const lookUp = (visitor: Visitor, booth: Booth) => ({
    ...exhibitorOf(booth),
    cards: cardsOf(visitor),
  });

  app.get('/api/wallet/cards', (c) => {
    const cards = cardsOf(c.var.visitor, c.req.query('event_id'));
    const balance = cards.reduce((sum, { cached_balance }) => sum + cached_balance, 0);
    return success(c, { cards, totals: [{ currency: 'HKD', balance }] });
  });

  // Has to be registered before the `:code` route, which would otherwise take "by-booth" for a
  // code.
  app.get('/api/wallet/exhibitors/by-booth', (c) => {
    const { entity_id, booth_label } = c.req.query();
    // Without a `booth_label`, each booth is compared with its own number, so the first booth of
    // that entity wins.
    const booth = BOOTHS.find(
      (one) =>
        exhibitorOf(one).entity_id === entity_id && (booth_label ?? one.number) === one.number,
    );
    return success(c, lookUp(c.var.visitor, requireBooth(booth)));
  });

  app.get('/api/wallet/exhibitors/:code', (c) =>
    success(c, lookUp(c.var.visitor, readCode(c.req.param('code')))),
  );

  app.post('/api/wallet/payments', async (c) => {
    const { id } = c.var.visitor;
    const body = await readBody(c);
    const key = `${id} ${readText(body, 'idempotency_key')}`;
    // A repeated key gets the first answer before anything else is checked, so a retry doesn't
    // charge twice.
    if (charges.has(key)) return success(c, charges.get(key));

    const booth = readCode(readText(body, 'exhibitor_code'));
    const card = state.wallet.cardsOf(id).find(({ voucher_id }) => voucher_id === body.voucher_id);
    const amount = Number(body.amount);
    if (!card) throw refuse(404, 'CARD_NOT_FOUND', 'There is no such card');
    // Missing amounts become NaN and are refused, as are 0 and 2.5, while the string "12" counts
    // as 12.
    if (!Number.isInteger(amount) || amount <= 0) throw refuse(400, 'BAD_AMOUNT', 'No amount');
    if (amount > card.cached_balance) {
      throw refuse(402, 'INSUFFICIENT_BALANCE', 'There are not enough points on this card');
    }
    if (!state.wallet.isSpendable(card))
      throw refuse(403, 'CARD_INACTIVE', 'This card is not open');

    const { charge_id, currency, created_at } = state.wallet.charge(id, card, booth, amount);
    const charge = { charge_id, amount, currency, new_balance: card.cached_balance, created_at };
    // Only successful payments are stored, so a refused one can be tried again with the same key.
    charges.set(key, charge);
    return success(c, charge);
  });

  app.get('/api/wallet/payments/:chargeId', (c) => {
    const history = state.wallet.historyOf(c.var.visitor.id);
    const payment = history.find(({ charge_id }) => charge_id === c.req.param('chargeId'));
    if (!payment) throw refuse(404, 'CHARGE_NOT_FOUND', 'There is no such payment');
    return success(c, payment);
  });

  app.get('/api/wallet/history', (c) => {
    const all = state.wallet.historyOf(c.var.visitor.id);
    const page = Number(c.req.query('page') ?? 1);
    const limit = Number(c.req.query('limit') ?? 50);
    // Pages count from 1: with 120 payments, page 2 with a limit of 50 is slice(50, 100), and
    // `pages` is 3.
    return success(c, {
      items: all.slice((page - 1) * limit, page * limit),
      meta: { total: all.length, page, limit, pages: Math.ceil(all.length / limit) },
    });
  });

  const poster = (note: string | undefined, text: string, qr: string) => ({
    note,
    text,
    qr,
  });
  addPage(app, state, {
    path: '/sandbox/booths',
    title: 'Codes on the booths',
    about:
      'Scan one to pay in points. Without a camera, copy its text and paste it into the scanner.',
    // The last entry puts the signature of "another" on plum_boat, so `readCode` refuses it at the
    // comparison. The one before it is signed properly and gets as far as the search in BOOTHS.
    entries: () => [
      ...BOOTHS.map((booth) =>
        poster(
          takesPoints(booth) ? booth.number : `${booth.number}, takes no points`,
          booth.name.en,
          codeOf(booth.key),
        ),
      ),
      poster('Not registered', 'A stall of last year', codeOf('first_salt_grill')),
      poster('Forged', 'A sticker over the real code', `${PREFIX}plum_boat.${sign('another')}`),
    ],
  });
};
