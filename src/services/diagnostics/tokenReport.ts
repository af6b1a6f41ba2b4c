import { STORAGE_KEYS } from '../../config/storageKeys';
import { storage } from '../../platform/storage';
import { localizeInstant } from '../../utils/instant';
import { asText } from '../../utils/text';
import { decodeJWT, getTokenExpiryInfo } from '../api/tokens';
import { SHORTEST_REFRESH_TOKEN, validateStoredTokens } from '../session/authData';
import {
  getCurrentBffUrl,
  getCurrentEnvironment,
  getStoredEnvironment,
} from '../session/environment';
import { readStoredUser } from '../session/storedUser';

const EXPIRY_FORM = { dateStyle: 'medium', timeStyle: 'medium' } as const;

function accessLines(token: string | null): string[] {
  if (token === null) return ['🔑 Access Token: ❌ Missing'];
  const { expiresAt, isExpired, timeUntilExpiry } = getTokenExpiryInfo(token);
  const subject = asText(decodeJWT(token)?.sub);
  return [
    `🔑 Access Token: ${isExpired ? '❌ Expired' : '✅ Valid'}`,
    ...(expiresAt
      ? [`⏱️  Expires: ${localizeInstant(expiresAt, undefined, EXPIRY_FORM, 'phone')}`]
      : []),
    `⏰ Time left: ${Math.floor((timeUntilExpiry ?? 0) / 60)} min`,
    ...(subject === undefined ? [] : [`👤 User: ${subject}`]),
  ];
}

function refreshLines(token: string | null): string[] {
  const isPresent = token !== null && token.length >= SHORTEST_REFRESH_TOKEN;
  return [
    `🔄 Refresh Token: ${isPresent ? '✅ Present' : '❌ Missing'}`,
    ...(token === null ? [] : [`📏 Length: ${token.length} chars`, '📝 Type: JWE (encrypted)']),
  ];
}

/** Describes the stored session, without any part of a token. An invalid session is deleted. */
export async function buildTokenReport(): Promise<string> {
  const environment = getCurrentEnvironment();
  const isSame = environment === (await getStoredEnvironment());
  const accessToken = await storage.getItemAsync(STORAGE_KEYS.ACCESS_TOKEN);
  const refreshToken = await storage.getItemAsync(STORAGE_KEYS.REFRESH_TOKEN);
  const user = await readStoredUser();
  const isValid = await validateStoredTokens(true);

  return [
    `🌍 Environment: ${environment}`,
    isSame ? '✅ Match: YES' : '❌ Match: MISMATCH!',
    `🔗 BFF: ${getCurrentBffUrl()}`,
    '',
    ...accessLines(accessToken),
    '',
    ...refreshLines(refreshToken),
    '',
    ...(user
      ? [`👤 Name: ${user.firstName ?? ''} ${user.lastName ?? ''}`, `📧 Email: ${user.email}`]
      : []),
    '',
    `✅ Overall: ${isValid ? 'VALID' : 'INVALID'}`,
  ].join('\n');
}

/** Removes the lines with personal data, for the log. */
export const withoutUserLines = (report: string): string => report.replace(/^(👤|📧).*\n/gm, '');
