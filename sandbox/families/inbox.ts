/*
 * Serves each visitor's notices from `state.inbox`, and lets tests and a sandbox page play the
 * push service. A notice is stored with its words in one or several languages, and these are
 * chosen only when it is read. A test message goes into the same inbox, and its answer shows the
 * push data that a phone would get. `phones` only records which visitor a push token belongs to;
 * sending doesn't consult it.
 */
import { inTongue, type Told } from '../festival/cms.ts';
import { sampleNotices } from '../festival/notices.ts';
import { readBody, readText, refuse, success } from '../http.ts';
import type { Notice } from '../inbox.ts';
import { addPage } from '../pages.ts';
import { signedIn } from '../sessions.ts';
import type { Family } from '../state.ts';
import { readyMadeVisitor } from '../visitors.ts';

const TONGUES: Record<string, keyof Told> = { 'zh-Hans': 'hans', 'zh-Hant': 'hant' };

/**
 * Falls back to English twice: for a language code that `TONGUES` doesn't list, and for a text
 * that has no translation into the requested language.
 */
const wordsOf = (text: string | Told, language = '') =>
  String(inTongue(text, TONGUES[language] ?? 'en') ?? inTongue(text, 'en'));

/** The data of a notice's push message, which can only contain strings. */
function pushDataOf({ id, metadata = {} }: Notice) {
  const { screen, params, notificationType, ticketGuid } = metadata;
  // Params may be an object or already a text. Only an object is serialized, since a text would
  // otherwise get a second pair of quotes.
  const text = typeof params === 'object' ? JSON.stringify(params) : params;
  return { screen, params: text, notificationType, ticketGuid, notificationId: id, inboxId: id };
}

/** Notices and push messages. */
export const inbox: Family = (app, state) => {
  /** The visitor ids, by push token. */
  const phones = new Map<string, string>();

  // Sent from last to first, so the first sample is the latest to enter the inbox.
  for (const notice of sampleNotices(state.now()).toReversed()) {
    state.inbox.send(readyMadeVisitor.id, notice);
  }

  app.use('/api/notifications/*', signedIn(state));

  app.get('/api/notifications/inbox', (c) => {
    const { lang, page = '1', limit = '20' } = c.req.query();
    const all = state.inbox.of(c.var.visitor.id);
    // Pages count from 1: page 2 with a limit of 20 starts at 20 and takes the notices 20 to 39. A
    // page past the end is empty, while `total` still counts the whole inbox.
    const start = (Number(page) - 1) * Number(limit);
    const notifications = all.slice(start, start + Number(limit)).map((notice) => ({
      ...notice,
      title: wordsOf(notice.title, lang),
      body: wordsOf(notice.body, lang),
    }));
    // The notices have picture URLs without a host, so this adds the sandbox's own.
    const answer = JSON.stringify({ notifications, total: all.length });
    // Works on the serialized text, so it reaches a picture URL at any depth of a notice. The
    // opening quote is part of the search, which leaves a path in the middle of a sentence alone.
    const withPictures = answer.replaceAll('"/images/', `"${new URL(c.req.url).origin}/images/`);
    return c.body(withPictures, 200, { 'Content-Type': 'application/json' });
  });

  app.get('/api/notifications/inbox/unread-count', (c) =>
    c.json({ unreadCount: state.inbox.of(c.var.visitor.id).filter((one) => !one.isRead).length }),
  );

  app.patch('/api/notifications/inbox/read-all', (c) => {
    // Changes the notices in place. This relies on `state.inbox.of` handing out the stored
    // objects: with copies, the unread count wouldn't drop.
    for (const notice of state.inbox.of(c.var.visitor.id)) notice.isRead = true;
    return success(c);
  });

  app.patch('/api/notifications/inbox/:id/read', (c) => {
    const notice = state.inbox.of(c.var.visitor.id).find(({ id }) => id === c.req.param('id'));
    if (!notice) throw refuse(404, 'NOT_FOUND', 'There is no such notice');
    notice.isRead = true;
    return success(c);
  });

  app.post('/api/notifications/push/register', async (c) => {
    phones.set(readText(await readBody(c), 'fcmToken'), c.var.visitor.id);
    return success(c);
  });

  app.delete('/api/notifications/push/unregister', async (c) => {
    const { fcmToken } = await readBody(c);
    // A token belongs to the visitor who registered it last. If somebody else has since signed in
    // on the same phone, a late call by the former owner must not remove the new entry.
    if (phones.get(String(fcmToken)) === c.var.visitor.id) phones.delete(String(fcmToken));
    return success(c);
  });

  /** For tests: the ids of the visitors whose phones receive messages. */
  app.get('/sandbox/phones', (c) => c.json([...phones.values()]));

  /** Sends a notice from `{to, title, body, metadata?}`, and returns its push message. */
  app.post('/sandbox/messages', async (c) => {
    const fields = await readBody(c);
    const visitor = state.visitors.find(({ email }) => email === fields.to);
    if (!visitor) throw refuse(404, 'NOT_FOUND', '"to" is nobody’s address');
    const words = { title: readText(fields, 'title'), body: readText(fields, 'body') };
    const metadata = fields.metadata as Notice['metadata'];
    const notice = state.inbox.send(visitor.id, { ...words, metadata });
    return c.json({ ...words, data: pushDataOf(notice) });
  });

  addPage(app, state, {
    path: '/sandbox/messages',
    title: 'Push messages',
    about: 'What lies unread in the phones’ trays. "Open in the app" is a tap on the message.',
    isLive: true,
    entries: () =>
      state.visitors.flatMap(({ id, email }) =>
        state.inbox
          .of(id)
          .filter(({ isRead }) => !isRead)
          .map((notice) => ({
            note: `To ${email}`,
            text: `${wordsOf(notice.title)}: ${wordsOf(notice.body)}`,
            link: `/?push=${encodeURIComponent(JSON.stringify(pushDataOf(notice)))}`,
          })),
      ),
  });
};
