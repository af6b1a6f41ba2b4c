import { STORAGE_KEYS } from '../../config/storageKeys';
import { cacheStorage } from '../../platform/storage';
import { asRecord } from '../../utils/record';
import { asText } from '../../utils/text';
import type { SessionUser } from './sessionUser';

/** The identifier of the last sign-in on this phone, which the sign-in form is filled in with. */
export interface LastLoginIdentifier {
  mode: 'email' | 'phone';
  /** A lower-case e-mail address, or a phone number in E.164 form. */
  value: string;
}

export interface LoginIdentifiers {
  email?: string;
  phone?: string;
}

const E164 = /^\+[1-9]\d{6,14}$/;

function toIdentifier(
  mode: 'email' | 'phone',
  raw: string | undefined,
): LastLoginIdentifier | null {
  const text = (raw ?? '').trim();
  if (mode === 'email') return text.includes('@') ? { mode, value: text.toLowerCase() } : null;
  const value = text.startsWith('+') ? text : `+${text.replace(/\D/g, '')}`;
  return E164.test(value) ? { mode, value } : null;
}

/**
 * Reads a field that takes both: a text with an "@" is an e-mail address, any other a phone number.
 */
const toEitherIdentifier = (text: string | undefined) =>
  toIdentifier(text?.includes('@') === true ? 'email' : 'phone', text);

export function resolveLastLoginIdentifier({
  email,
  phone,
  user,
}: LoginIdentifiers & { user?: Partial<SessionUser> | null }): LastLoginIdentifier | null {
  const phoneOfUser = asText(user?.phoneNumber) ?? user?.phone;
  return (
    toIdentifier('phone', phone) ??
    toEitherIdentifier(email) ??
    toIdentifier('email', user?.email) ??
    toIdentifier('phone', phoneOfUser)
  );
}

export async function persistLastLoginIdentifier(
  input: Parameters<typeof resolveLastLoginIdentifier>[0],
): Promise<void> {
  try {
    const identifier = resolveLastLoginIdentifier(input);
    if (!identifier) return;
    await cacheStorage.setItemAsync(STORAGE_KEYS.LAST_LOGIN_IDENTIFIER, JSON.stringify(identifier));
  } catch (error) {
    console.warn('⚠️ [LastLogin] Failed to persist identifier:', error);
  }
}

export async function getLastLoginIdentifier(): Promise<LastLoginIdentifier | null> {
  try {
    const stored = await cacheStorage.getItemAsync(STORAGE_KEYS.LAST_LOGIN_IDENTIFIER);
    if (stored === null) return null;
    const { mode, value } = asRecord(JSON.parse(stored));
    if ((mode !== 'email' && mode !== 'phone') || typeof value !== 'string') return null;
    return toIdentifier(mode, value);
  } catch (error) {
    console.warn('⚠️ [LastLogin] Failed to read identifier:', error);
    return null;
  }
}
