import { asRecord, isRecord, type UnknownRecord } from '../../utils/record';
import { asText } from '../../utils/text';
import { throwIfRefused, unwrap } from '../api/envelope';
import { NoAnswerError } from '../api/errors';
import type { LoginIdentifiers } from './lastLogin';
import type { SessionUser } from './sessionUser';
import type { StoredTokens } from './storedSession';

/** The tokens of an answer. The back end uses three spellings for their names. */
export interface AuthTokens {
  access_token?: string;
  id_token?: string;
  refresh_token?: string;
  AccessToken?: string;
  IdToken?: string;
  RefreshToken?: string;
  accessToken?: string;
  idToken?: string;
  refreshToken?: string;
}

export interface TokenPair {
  /** Empty if none was received, as is `refreshToken`. */
  accessToken: string;
  refreshToken: string;
}

export interface SignIn<User = SessionUser> {
  user: User;
  tokens: TokenPair;
}

/** The parameters to request or verify a one-time link or code. */
export interface MagicLinkParams extends LoginIdentifiers {
  /** The code that the user typed, or the token of the link. */
  token?: string;
  returnUrl?: string;
  redirectURI?: string;
  /** If it is missing, the back end decides. */
  mode?: 'otp' | 'magiclink';
}

export interface MagicLinkRequested {
  mode: 'otp' | 'magiclink';
  ttlMinutes?: number;
}

export interface PasswordSetup {
  email: string;
  password: string;
  acceptPrivacy: true;
  acceptTerms: true;
}

export function readTokens(tokens: unknown): StoredTokens {
  const set = asRecord(tokens);
  return {
    accessToken: asText(set.access_token) ?? asText(set.AccessToken) ?? asText(set.accessToken),
    idToken: asText(set.id_token) ?? asText(set.IdToken) ?? asText(set.idToken),
    refreshToken: asText(set.refresh_token) ?? asText(set.RefreshToken) ?? asText(set.refreshToken),
  };
}

export const toPair = ({ accessToken = '', refreshToken = '' }: StoredTokens): TokenPair => ({
  accessToken,
  refreshToken,
});

const isTextOrNone = (value: unknown) => typeof (value ?? '') === 'string';

/** The forms need `email` and `phoneNumber` to be strings, if they are there. */
export function readUser(user: unknown): SessionUser | undefined {
  if (!isRecord(user)) return undefined;
  const known = { ...user };
  if (!isTextOrNone(known.email)) known.email = '';
  if (!isTextOrNone(known.phoneNumber)) delete known.phoneNumber;
  return known as unknown as SessionUser;
}

/**
 * The user in an answer. A new one may have no record yet, so it is made from the identifiers of
 * the request.
 */
export const readUserOr = (answer: UnknownRecord, { email, phone }: LoginIdentifiers) =>
  readUser(answer.user) ??
  readUser(asRecord(answer.data).user) ?? { id: '', email: email ?? '', phoneNumber: phone };

/**
 * Checks the answer to a code, a link or a password. Status 200 alone doesn't mean that it was
 * accepted.
 */
export function requireAccepted(answer: unknown): UnknownRecord {
  throwIfRefused(answer);
  const record = asRecord(answer);
  const namesSomebody = [record, asRecord(unwrap(answer))].some(
    ({ user, tokens }) => isRecord(user) || readTokens(tokens).accessToken !== undefined,
  );
  if (!namesSomebody && record.success !== true) throw new NoAnswerError();
  return record;
}

/** Throws the back end's message unless the answer says `success`. */
export function requireSuccess(answer: unknown, fallback: string): UnknownRecord {
  const record = asRecord(answer);
  if (!Boolean(record.success)) throw new Error(asText(record.message) ?? fallback);
  return record;
}
