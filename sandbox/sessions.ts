import { randomBytes } from 'node:crypto';

import type { MiddlewareHandler } from 'hono';

import { refuse } from './http.ts';
import type { SandboxEnv, SandboxState } from './state.ts';
import type { Visitor } from './visitors.ts';

const encode = (part: object) => Buffer.from(JSON.stringify(part)).toString('base64url');

interface Grant {
  visitor: Visitor;
  /** The refresh token that this one replaces. */
  replaces?: string;
}

/**
 * The tokens of everybody who is signed in. An access token expires by itself. A refresh token
 * stays valid until one of its successors is used, so a lost answer doesn't end the session.
 */
export class Sessions {
  /** The lifetime of new access tokens, in seconds. Tests can shorten it. */
  lifetime = 3600;
  private access = new Map<string, Grant & { until: number }>();
  private refresh = new Map<string, Grant>();
  private now: () => Date;

  constructor(now: () => Date) {
    this.now = now;
  }

  private sign(claims: object): string {
    const payload = { ...claims, jti: randomBytes(6).toString('hex') };
    return `${encode({ alg: 'none' })}.${encode(payload)}.${randomBytes(16).toString('base64url')}`;
  }

  start(visitor: Visitor, replaces?: string) {
    const iat = Math.floor(this.now().getTime() / 1000);
    const claims = { sub: visitor.id, iat, exp: iat + this.lifetime };
    const tokens = {
      access_token: this.sign(claims),
      id_token: this.sign({ ...claims, email: visitor.email }),
      refresh_token: randomBytes(48).toString('base64url'),
    };
    this.access.set(tokens.access_token, { visitor, replaces, until: claims.exp });
    this.refresh.set(tokens.refresh_token, { visitor, replaces });
    return tokens;
  }

  private use({ visitor, replaces }: Grant): Visitor {
    if (replaces !== undefined) this.refresh.delete(replaces);
    return visitor;
  }

  /** Exchanges a refresh token for new tokens. */
  renew(refreshToken: string) {
    const grant = this.refresh.get(refreshToken);
    if (!grant) throw refuse(401, 'INVALID_REFRESH_TOKEN', 'Please sign in again');
    const visitor = this.use(grant);
    return { visitor, tokens: this.start(visitor, refreshToken) };
  }

  end(refreshToken: string): void {
    const grant = this.refresh.get(refreshToken);
    if (grant) this.use(grant);
    this.refresh.delete(refreshToken);
  }

  /** Ends all sessions of a visitor, or of everybody. */
  endAll(visitor?: Visitor): void {
    for (const [token, { visitor: holder }] of this.access) {
      if (!visitor || holder === visitor) this.access.delete(token);
    }
    for (const [token, { visitor: holder }] of this.refresh) {
      if (!visitor || holder === visitor) this.refresh.delete(token);
    }
  }

  /** The visitor of a bearer token, or undefined if it has expired. */
  visitorOf(authorization: string | undefined): Visitor | undefined {
    const found = this.access.get(authorization?.replace(/^Bearer /, '') ?? '');
    return found && found.until * 1000 > this.now().getTime() ? this.use(found) : undefined;
  }
}

/** Requires a valid access token: `app.use('/api/wallet/*', signedIn(state))`. */
export const signedIn =
  (state: SandboxState): MiddlewareHandler<SandboxEnv> =>
  async (c, next) => {
    const visitor = state.sessions.visitorOf(c.req.header('authorization'));
    if (!visitor) throw refuse(401, 'UNAUTHORIZED', 'The access token is missing or has expired');
    c.set('visitor', visitor);
    await next();
  };
