/*
 * Signs visitors in by password, code or link, renews and ends their sessions, and sets passwords.
 * A code or link is first requested, which puts it in the outbox, and then traded for tokens at
 * the login route, which also makes an account for an identifier it doesn't know. The access token
 * from that sign-in is what the two password routes ask for. Codes and the counters live in memory
 * inside `session`, while accounts are in `state.visitors` and tokens are left to `sessions`.
 */
import { randomBytes, randomInt } from 'node:crypto';

import type { Context } from 'hono';

import { readBody, readText, refuse, success } from '../http.ts';
import { signedIn } from '../sessions.ts';
import type { Family, SandboxState } from '../state.ts';
import { createVisitor, toUser, type Visitor } from '../visitors.ts';

const MINUTE = 60_000;
const CODE_MINUTES = 15;

interface Code {
  token: string;
  to: string;
  until: number;
  isUsed: boolean;
}

/** Limits how often something can be done within ten minutes, by e-mail address or phone number. */
class Counter {
  /**
   * Times in milliseconds, for each address or number.
   */
  private times = new Map<string, number[]>();
  private now: () => Date;
  private limit: number;

  constructor(now: () => Date, limit: number) {
    this.now = now;
    this.limit = limit;
  }

  /**
   * Drops the times that are too old and refuses once `limit` are left: with a limit of 8, the
   * ninth is refused. It records nothing itself. Callers use `add` for that, which lets the
   * password check count wrong tries only.
   */
  check(who: string): void {
    const since = this.now().getTime() - 10 * MINUTE;
    const recent = (this.times.get(who) ?? []).filter((time) => time > since);
    this.times.set(who, recent);
    if (recent.length >= this.limit) {
      throw refuse(429, 'RATE_LIMITED', 'Too many requests. Please wait a few minutes.');
    }
  }

  add(who: string): void {
    this.times.set(who, [...(this.times.get(who) ?? []), this.now().getTime()]);
  }
}

/** The e-mail address or phone number of an account, which identifies it. */
const identifierIn = (body: Record<string, unknown>) =>
  readText(body, typeof body.phone === 'string' ? 'phone' : 'email').toLowerCase();

/**
 * Compares exactly, so the identifier must come in lower case, as `identifierIn` returns it, and
 * so must the stored address.
 */
const findVisitor = ({ visitors }: SandboxState, identifier: string) =>
  visitors.find(({ email, phoneNumber }) => [email, phoneNumber].includes(identifier));

function requireVisitor(state: SandboxState, identifier: string): Visitor {
  const visitor = findVisitor(state, identifier);
  if (visitor) return visitor;
  throw refuse(404, 'ACCOUNT_NOT_FOUND', 'There is no account with this address');
}

/**
 * Passes when there is no visitor, since a code may be requested before the account exists.
 */
function requireActive(visitor: Visitor | undefined): void {
  if (visitor?.isActive === false) {
    throw refuse(403, 'USER_ACCOUNT_INACTIVE', 'This account is inactive');
  }
}

/**
 * All must match: eight characters, a small letter, a capital, a digit, and something that is none
 * of these. `Abcdef1!` passes, while `Abcdefg1` fails the last rule.
 */
const PASSWORD_RULES = [/.{8}/, /[a-z]/, /[A-Z]/, /\d/, /[^a-z\d]/i];

function readNewPassword(body: Record<string, unknown>): string {
  const password = readText(body, 'password');
  if (PASSWORD_RULES.every((rule) => rule.test(password))) return password;
  throw refuse(400, 'WEAK_PASSWORD', 'The password does not meet the requirements');
}

/** The sign-in, the renewal of tokens, the sign-out, and passwords. */
export const session: Family = (app, state) => {
  const { sessions, outbox, now } = state;
  const codes: Code[] = [];
  const codesSent = new Counter(now, 8);
  const wrongTries = new Counter(now, 8);

  const signIn = (visitor: Visitor) => ({ tokens: sessions.start(visitor), user: toUser(visitor) });

  async function checkPassword(c: Context): Promise<Visitor> {
    const body = await readBody(c);
    const identifier = identifierIn(body);
    // Comes before the password is compared, so after too many wrong tries even the right password
    // is refused until the old tries have aged out.
    wrongTries.check(identifier);
    const visitor = requireVisitor(state, identifier);
    requireActive(visitor);
    // Without the first test, an account that has no password would match a request that leaves
    // the password out, as both are undefined.
    if (visitor.password === undefined || visitor.password !== body.password) {
      wrongTries.add(identifier);
      throw refuse(401, 'INVALID_CREDENTIALS', 'Incorrect password');
    }
    return visitor;
  }

  app.post('/api/auth/login/email', async (c) => success(c, signIn(await checkPassword(c))));
  app.post('/api/auth/login/phone', async (c) => c.json(signIn(await checkPassword(c))));

  app.post('/api/user-service/magiclink/request', async (c) => {
    const body = await readBody(c);
    const to = identifierIn(body);
    const returnUrl = typeof body.returnUrl === 'string' ? body.returnUrl : '/auth/verify';
    // Only a reset needs an existing account. Any other request may come from somebody new, whose
    // account is made at the login.
    if (returnUrl.includes('reset=true')) requireVisitor(state, to);
    requireActive(findVisitor(state, to));
    codesSent.check(to);
    codesSent.add(to);

    const isPhone = to.startsWith('+');
    // A phone number gets a code even if the app asked for a link.
    const isLink = body.mode === 'magiclink' && !isPhone;
    const digits = isPhone ? 6 : 8;
    // The upper bound of `randomInt` is exclusive, so six digits give 0 to 999999, and the padding
    // turns 42 into `000042`.
    const token = isLink
      ? randomBytes(24).toString('hex')
      : String(randomInt(10 ** digits)).padStart(digits, '0');
    // Only the newest code is valid.
    for (const code of codes) if (code.to === to) code.until = 0;
    // Older codes stay in the list with their time set to 0, so the login can answer that they
    // have expired instead of calling them unknown.
    codes.push({ token, to, until: now().getTime() + CODE_MINUTES * MINUTE, isUsed: false });

    if (isLink) {
      const query = new URLSearchParams({ token, email: to });
      // The return address may have a query already: `/auth/verify?reset=true` is continued with
      // `&`, a plain `/auth/verify` with `?`.
      const link = `${returnUrl}${returnUrl.includes('?') ? '&' : '?'}${query}`;
      outbox.send({ to, text: 'Open this link to sign in to the festival', link });
    } else {
      outbox.send({ to, text: `Your festival code is ${token}`, code: token });
    }
    const mode = isLink ? 'magiclink' : 'otp';
    return c.json({ status: 'ok', mode, ttlMinutes: CODE_MINUTES });
  });

  app.post('/api/user-service/magiclink/login', async (c) => {
    const body = await readBody(c);
    const to = identifierIn(body);
    wrongTries.check(to);
    const code = codes.find((one) => one.to === to && one.token === body.token);
    if (!code) {
      wrongTries.add(to);
      throw refuse(401, 'INVALID_CODE', 'This code is invalid');
    }
    if (code.isUsed) throw refuse(401, 'CODE_USED', 'This code was already used');
    if (code.until <= now().getTime()) throw refuse(401, 'CODE_EXPIRED', 'This code has expired');
    // Marked before the account is looked at, so an inactive visitor uses up the code too.
    code.isUsed = true;

    let visitor = findVisitor(state, to);
    if (!visitor) {
      visitor = createVisitor(to);
      state.visitors.push(visitor);
    }
    requireActive(visitor);
    return c.json({ success: true, ...signIn(visitor) });
  });

  /** The access token proves that a code or link was used. It must belong to the same account. */
  async function setPassword(c: Context): Promise<Visitor> {
    const body = await readBody(c);
    const visitor = requireVisitor(state, identifierIn(body));
    // Compares the objects themselves, so `visitorOf` has to return the entry of `state.visitors`
    // and not a copy. A missing or ended token fails here as well.
    if (visitor !== state.sessions.visitorOf(c.req.header('authorization'))) {
      throw refuse(401, 'UNAUTHORIZED', 'Please verify this address first');
    }
    // `readNewPassword` throws on a weak password, so the old one and the sessions then stay as
    // they were.
    visitor.password = readNewPassword(body);
    // This also ends the session whose token was just used, which is why callers that keep the
    // visitor signed in call `signIn` afterwards.
    sessions.endAll(visitor);
    return visitor;
  }

  app.post('/api/auth/setup-password', async (c) =>
    c.json({ success: true, ...signIn(await setPassword(c)) }),
  );

  app.post('/api/auth/reset-password-after-magic-link', async (c) => {
    const visitor = await setPassword(c);
    // After a reset by e-mail the visitor is signed in. After one by phone, the app must sign in
    // itself.
    const isByPhone = identifierIn(await readBody(c)).startsWith('+');
    return success(c, isByPhone ? { user: toUser(visitor) } : signIn(visitor));
  });

  app.post('/api/auth/refresh', async (c) => {
    const { tokens } = sessions.renew(readText(await readBody(c), 'refreshToken'));
    return success(c, { accessToken: tokens.access_token, refreshToken: tokens.refresh_token });
  });

  app.post('/api/auth/session', signedIn(state), async (c) => {
    const { visitor, tokens } = sessions.renew(readText(await readBody(c), 'refreshToken'));
    // An inactive account is told in a normal answer, not by an error, so the app can read the
    // reason and ask for a new login.
    if (!visitor.isActive) {
      return c.json({ valid: false, reason: 'The account is inactive', requiresLogin: true });
    }
    const { access_token: accessToken, refresh_token: refreshToken } = tokens;
    return c.json({ valid: true, user: toUser(visitor), accessToken, refreshToken });
  });

  app.post('/api/auth/logout', async (c) => {
    sessions.end(readText(await readBody(c), 'refreshToken'));
    return success(c);
  });

  // For tests: `POST {"lifetime": 5}` sets the lifetime of new access tokens in seconds, and
  // `DELETE` signs everybody out.
  app
    .post('/sessions', async (c) => {
      sessions.lifetime = Number((await readBody(c)).lifetime);
      return success(c);
    })
    .delete((c) => {
      sessions.endAll();
      return success(c);
    });
};
