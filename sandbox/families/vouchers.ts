/*
 * Issues vouchers for codes, lists them, and makes the payloads for their QR codes. A code either
 * grants its voucher at once or puts an entry in a queue, which no timer works through: the
 * middleware settles whatever is due at the start of each voucher request. The app can therefore
 * poll the issuance route and see the status change. Opening a single QR code also marks the
 * voucher as shown, which is what puts it on the counter page.
 */
import { VOUCHERS } from '../festival/vouchers.ts';
import { isSignedBy } from '../gate.ts';
import { readBody, readText, refuse, success } from '../http.ts';
import { addPage } from '../pages.ts';
import { signedIn } from '../sessions.ts';
import type { Family } from '../state.ts';
import type { Visitor } from '../visitors.ts';

interface Trigger {
  about: string;
  templateId: string;
  /** The seconds that the voucher waits in a queue. */
  queuedFor?: number;
  /** The error code, if no voucher is issued. */
  fails?: 'POOL_EXHAUSTED';
}

/** The codes on posters and leaflets. A visitor can redeem each once. */
const TRIGGERS = new Map<string, Trigger>([
  ['WARMTART', { about: 'An egg tart, at once', templateId: VOUCHERS.eggTart }],
  ['LADLE', { about: 'The Golden Ladle, at once', templateId: VOUCHERS.goldenLadle }],
  ['LEMONTEA', { about: 'A lemon tea, in a moment', templateId: VOUCHERS.lemonTea, queuedFor: 2 }],
  [
    'SLOWBOAT',
    { about: 'The ferry, after a long wait', templateId: VOUCHERS.ferry, queuedFor: 20 },
  ],
  ['ALLGONE', { about: 'Has run out', templateId: VOUCHERS.lucky, fails: 'POOL_EXHAUSTED' }],
  [
    'LASTDROP',
    {
      about: 'Runs out in the queue',
      templateId: VOUCHERS.water,
      queuedFor: 1,
      fails: 'POOL_EXHAUSTED',
    },
  ],
]);

interface Issuance {
  holderId: string;
  trigger: Trigger;
  dueAt: number;
  status: 'QUEUED' | 'COMPLETED' | 'FAILED';
}

/** Vouchers: the list, the payloads for their QR codes, and the codes that issue new ones. */
export const vouchers: Family = (app, state) => {
  const { gate, wallet } = state;
  // Entries are never removed, because an entry's position is its public queue id.
  const queue: Issuance[] = [];
  const redeemed = new Set<string>();

  // Settles the due entries of all visitors, not just the one who is asking, and does so before
  // the handler runs, so that lists and statuses are up to date.
  app.use('/api/vouchers/*', signedIn(state), async (_c, next) => {
    for (const issuance of queue) {
      const { holderId, trigger, dueAt, status } = issuance;
      if (status !== 'QUEUED' || dueAt > state.now().getTime()) continue;
      // The status leaves `QUEUED` in the same pass as the grant, so no later request can grant
      // the voucher again.
      issuance.status = trigger.fails ? 'FAILED' : 'COMPLETED';
      if (!trigger.fails) wallet.grantVoucher(holderId, trigger.templateId);
    }
    await next();
  });

  function requireVoucher({ id }: Visitor, voucherId: unknown) {
    const voucher = wallet.vouchersOf(id).find(({ voucher_id }) => voucher_id === voucherId);
    if (voucher) return voucher;
    throw refuse(404, 'VOUCHER_NOT_FOUND', 'There is no such voucher');
  }

  function readDeviceKey(body: Record<string, unknown>): string {
    const publicKey = readText(body, 'publicKey');
    if (isSignedBy(publicKey, readText(body, 'challenge'), body.signature)) return publicKey;
    throw refuse(400, 'INVALID_SIGNATURE', 'This phone could not prove its key');
  }

  app.get('/api/vouchers/my', (c) => {
    const { id } = c.var.visitor;
    // Vouchers and point cards go out as one list, with the vouchers first.
    return success(c, [...wallet.vouchersOf(id), ...wallet.cardsOf(id)]);
  });

  app.post('/api/vouchers/redeem-code', async (c) => {
    const holderId = c.var.visitor.id;
    // The codes are stored in capitals, so "ladle" works as well as "LADLE".
    const code = readText(await readBody(c), 'code').toUpperCase();
    const trigger = TRIGGERS.get(code);
    if (!trigger) throw refuse(400, 'INVALID_CODE', '');
    if (redeemed.has(`${holderId} ${code}`)) {
      throw refuse(409, 'TRIGGER_LIMIT_REACHED', 'The limit of this code is reached');
    }
    const { templateId, queuedFor, fails } = trigger;
    // A code that fails isn't used up and can be tried again. A queued code is marked now rather
    // than when its voucher arrives, or a visitor could enter it several times during the wait.
    if (!fails) redeemed.add(`${holderId} ${code}`);
    // Without `queuedFor` the outcome is immediate. With it, even a failure such as that of
    // `LASTDROP` is first accepted and shows up only later in the issuance status.
    if (queuedFor === undefined) {
      if (fails) throw refuse(409, fails, 'The pool is empty');
      return success(c, { vouchers_issued: [wallet.grantVoucher(holderId, templateId)] });
    }
    const dueAt = state.now().getTime() + queuedFor * 1000;
    // `push` returns the new length, so the first entry gets id 1. The issuance route subtracts 1
    // to find it again.
    const queue_id = queue.push({ holderId, trigger, dueAt, status: 'QUEUED' });
    return success(c, { vouchers_issued: [], vouchers_queued: [{ queue_id }] });
  });

  app.get('/api/vouchers/issuance/:queueId', (c) => {
    const issuance = queue[Number(c.req.param('queueId')) - 1];
    // An id that isn't a number, or is out of range, gives no entry, and its missing `holderId`
    // then fails the same test as another visitor's entry.
    if (issuance?.holderId !== c.var.visitor.id) throw refuse(404, 'NOT_FOUND', 'Not in the queue');
    const { status, trigger } = issuance;
    return success(c, { status, code: status === 'FAILED' ? trigger.fails : undefined });
  });

  app.get('/api/vouchers/:id/status', (c) =>
    success(c, { status: requireVoucher(c.var.visitor, c.req.param('id')).status }),
  );

  // The vouchers whose QR code was requested singly. The batch route doesn't add to it, so
  // fetching many payloads at once puts nothing on the counter page.
  const opened = new Set<string>();
  app.on(['GET', 'POST'], '/api/vouchers/:id/qr', async (c) => {
    const voucher = requireVoucher(c.var.visitor, c.req.param('id'));
    // A GET gets a payload without a device key. A POST must prove its key first, so a failed
    // proof doesn't mark the voucher as opened.
    const publicKey = c.req.method === 'POST' ? readDeviceKey(await readBody(c)) : undefined;
    opened.add(voucher.voucher_id);
    return success(c, gate.issueVoucher(voucher, publicKey));
  });

  app.post('/api/vouchers/batch-qr', async (c) => {
    const body = await readBody(c);
    // One proof covers the whole batch; after that, an unknown voucher fails only its own entry.
    const publicKey = readDeviceKey(body);
    const ids = Array.isArray(body.voucherIds) ? (body.voucherIds as unknown[]) : [];
    const results = ids.map((voucherId) => {
      try {
        const data = gate.issueVoucher(requireVoucher(c.var.visitor, voucherId), publicKey);
        return { voucherId, success: true, data };
      } catch (error) {
        return { voucherId, success: false, error: String(error) };
      }
    });
    return success(c, { results });
  });

  addPage(app, state, {
    path: '/sandbox/voucher-codes',
    title: 'Voucher codes',
    about: 'Type one in under My Benefits, scan it, or paste its text into the scanner.',
    entries: () => [...TRIGGERS].map(([code, { about }]) => ({ text: about, qr: code })),
  });

  addPage(app, state, {
    path: '/sandbox/counter',
    title: 'Counter',
    about: 'Play the one who stands at the counter, and take the voucher that is shown.',
    whenEmpty: 'Nobody is here. Open a voucher in the app.',
    isLive: true,
    // A voucher stays at the counter only while it is `UNUSED`, so it disappears once its status
    // changes.
    entries: () =>
      wallet
        .allVouchers()
        .filter(({ voucher_id, status }) => opened.has(voucher_id) && status === 'UNUSED')
        .map(({ template_id, voucherify_code: text }) => ({
          note: template_id,
          text,
          buttons: [{ label: 'Take it', post: '/gate/scan', body: { text } }],
        })),
  });
};
