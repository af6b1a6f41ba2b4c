import { logError } from '../../utils/logError';
import { asRecord, type UnknownRecord } from '../../utils/record';

export interface TokenExpiryInfo {
  expiresAt: Date | null;
  isExpired: boolean;
  issuedAt: Date | null;
  /** In whole seconds, negative after the expiry; null if the token has none. */
  timeUntilExpiry: number | null;
}

const nowInSeconds = () => Math.floor(Date.now() / 1000);

/** Decodes base64url as UTF-8. `atob` alone would break characters of several bytes. */
function decodeBase64Url(encoded: string): string {
  const bytes = atob(encoded.replace(/-/g, '+').replace(/_/g, '/'));
  const escaped = Array.from(
    bytes,
    (byte) => `%${byte.charCodeAt(0).toString(16).padStart(2, '0')}`,
  );
  return decodeURIComponent(escaped.join(''));
}

/** The claims of a JWT. Its signature isn't checked: only the back end can do that. */
export function decodeJWT(token: string): UnknownRecord | null {
  const parts = token.split('.');
  if (parts.length !== 3) {
    console.warn('[TokenValidation] Invalid JWT format - expected 3 parts');
    return null;
  }
  const payload = parts[1];
  if (payload === undefined || payload === '') {
    console.warn('[TokenValidation] Missing JWT payload');
    return null;
  }
  try {
    return asRecord(JSON.parse(decodeBase64Url(payload)));
  } catch (error) {
    logError('[TokenValidation] Error decoding JWT:', error);
    return null;
  }
}

/** A time claim in seconds; null if it is missing or 0. */
function timeClaim(token: string, name: 'exp' | 'iat' | 'nbf'): number | null {
  const value = decodeJWT(token)?.[name];
  return typeof value === 'number' && Number.isFinite(value) && value !== 0 ? value : null;
}

export function getTokenExpiryInfo(token: string): TokenExpiryInfo {
  const expiry = timeClaim(token, 'exp');
  const issued = timeClaim(token, 'iat');
  const timeUntilExpiry = expiry === null ? null : expiry - nowInSeconds();
  return {
    expiresAt: expiry === null ? null : new Date(expiry * 1000),
    isExpired: timeUntilExpiry === null || timeUntilExpiry <= 0,
    issuedAt: issued === null ? null : new Date(issued * 1000),
    timeUntilExpiry,
  };
}

/** True if the token expires within `seconds`, or has no expiry. */
function endsWithin(token: string, seconds: number): boolean {
  const expiry = timeClaim(token, 'exp');
  return expiry === null || expiry - nowInSeconds() <= seconds;
}

export const isTokenExpired = (token: string, skewSeconds = 60) => endsWithin(token, skewSeconds);

export const shouldRefreshToken = (token: string, windowSeconds = 300) =>
  endsWithin(token, windowSeconds);

export function isTokenNotYetValid(token: string): boolean {
  const notBefore = timeClaim(token, 'nbf');
  return notBefore !== null && nowInSeconds() < notBefore;
}

/** Whether two tokens have the same subject. */
export const isSamePerson = (token: string, other: string) =>
  decodeJWT(token)?.sub === decodeJWT(other)?.sub;
