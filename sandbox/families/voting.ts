/*
 * Runs a single vote in which each visitor can choose one charity, once. The session status is
 * shared by all routes and can be switched from outside to play through the phases, while the
 * votes are kept in a map by visitor id. The live results add these votes to a fixed set of
 * earlier ones, matched by position with the choices.
 */
import { CHARITIES } from '../festival/charities.ts';
import { readBody, readText, refuse, success } from '../http.ts';
import { signedIn } from '../sessions.ts';
import type { Family } from '../state.ts';

const SESSION_ID = 'vote-night-tide';

/**
 * The order of `CHARITIES` matters, because the earlier votes are assigned by position.
 */
const CHOICES = Object.entries(CHARITIES).map(([key, { name, description }]) => ({
  choice_id: `choice-${key}`,
  label: name.en,
  description: description.en,
  external_ref: key,
}));

/** The votes that other visitors have already cast, by choice. */
const EARLIER_VOTES = [21, 14, 10, 4];

/** The vote on the charity that receives the visitors' remaining points. */
export const voting: Family = (app, state) => {
  const session = { session_id: SESSION_ID, status: 'open' };
  const votes = new Map<string, { selections: string[]; idempotency_key: string }>();

  // For tests: `POST {"status": "closed"}`. The others are "scheduled" and "open".
  app.post('/voting/session', async (c) => {
    // The text is stored as it comes. Every value except "open" hides the session from the active
    // list and stops new votes.
    session.status = readText(await readBody(c), 'status');
    return success(c, session);
  });

  app.use('/api/voting/*', signedIn(state));
  // Since only one id gets past this check, the handlers below don't look at the id again.
  app.use('/api/voting/sessions/:id/*', async (c, next) => {
    if (c.req.param('id') !== SESSION_ID) throw refuse(404, 'NOT_FOUND', 'There is no such vote');
    await next();
  });

  app.get('/api/voting/active', (c) =>
    success(c, { sessions: session.status === 'open' ? [session] : [] }),
  );

  app.get('/api/voting/sessions/:id/ballot', (c) => success(c, { session, choices: CHOICES }));

  app.get('/api/voting/sessions/:id/summary', (c) => {
    const { id } = c.var.visitor;
    const vote = votes.get(id);
    // The sum covers all of the visitor's cards and is 0 if there are none.
    const left = state.wallet.cardsOf(id).reduce((sum, card) => sum + card.cached_balance, 0);
    return success(c, {
      session,
      choices: CHOICES,
      has_voted: vote !== undefined,
      my_votes: vote ? [vote] : [],
      wallet: { totals: [{ currency: 'HKD', leftover_balance: left }] },
    });
  });

  app.get('/api/voting/sessions/:id/results/live', (c) => {
    const cast = [...votes.values()].flatMap(({ selections }) => selections);
    // The sum starts from the new votes and adds the 49 earlier ones, so it can't be 0. One new
    // vote for the first choice gives (21 + 1) / 50 = 0.44.
    const total = EARLIER_VOTES.reduce((sum, count) => sum + count, cast.length);
    const results = CHOICES.map(({ choice_id }, place) => ({
      choice_id,
      share: ((EARLIER_VOTES[place] ?? 0) + cast.filter((id) => id === choice_id).length) / total,
    }));
    return success(c, { results });
  });

  app.post('/api/voting/sessions/:id/votes', async (c) => {
    const { id } = c.var.visitor;
    const body = await readBody(c);
    const idempotency_key = readText(body, 'idempotency_key');
    readText(body, 'consent_text_version');
    const earlier = votes.get(id);
    // A repeated request with the same key gets the stored vote back instead of an error. This
    // comes before the status check, so a retry still succeeds after the vote has closed.
    if (earlier?.idempotency_key === idempotency_key) return success(c, earlier);
    if (earlier) throw refuse(409, 'ALREADY_VOTED', 'You have voted already');
    if (session.status !== 'open') throw refuse(409, 'SESSION_CLOSED', 'The vote is not open');
    // An array with one id turns into that id as text. Two ids turn into "a,b", which matches no
    // choice, so a multiple selection is refused.
    const choice = CHOICES.find(({ choice_id }) => choice_id === String(body.selections));
    if (!choice) throw refuse(400, 'INVALID_SELECTION', 'Choose one charity');
    votes.set(id, { selections: [choice.choice_id], idempotency_key });
    return success(c, votes.get(id));
  });
};
