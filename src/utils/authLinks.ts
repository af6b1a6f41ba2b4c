import { Linking } from 'react-native';

import { DEEP_LINK_CONFIG } from '../config/constants';
import { errorFacts } from './logError';

const APP_PROTOCOL = `${DEEP_LINK_CONFIG.SCHEME}:`;
/** Links of the e-mail verification may also come with this older scheme. */
const OLD_PROTOCOL = 'rezodovido:';

export interface MagicLinkUrlParts {
  token?: string;
  email?: string;
  redirectURI?: string;
  /** True only when all three are there. */
  isValid: boolean;
}

/** The part of the navigation that the link handlers need. */
export interface AuthLinkNavigator {
  navigate(route: string, params?: object): void;
}

/** Link parameters arrive encoded once or twice; one that can't be decoded stays as it is. */
export function safeDecodeUriComponent(text: string | null | undefined): string | undefined {
  if (text === null || text === undefined || text === '') return undefined;
  try {
    return decodeURIComponent(text);
  } catch {
    return text;
  }
}

function isAuthLink(url: string, path: string, protocols = [APP_PROTOCOL]): boolean {
  try {
    const { protocol, host, pathname } = new URL(url);
    return protocols.includes(protocol) && host === 'auth' && pathname === path;
  } catch {
    return false;
  }
}

export const isMagicLinkCallback = (url: string) => isAuthLink(url, '/callback');
export const isMagicLinkVerifyCallback = (url: string) => isAuthLink(url, '/verify');
export const isEmailVerificationCallback = (url: string) =>
  isAuthLink(url, '/email-verify', [APP_PROTOCOL, OLD_PROTOCOL]);

export function parseMagicLinkUrl(url: string): MagicLinkUrlParts {
  try {
    const { searchParams } = new URL(url);
    const read = (name: string) => {
      const value = searchParams.get(name);
      return value === null || value === '' ? undefined : value;
    };
    const parts = {
      token: read('token'),
      email: read('email'),
      redirectURI: read('redirectURI'),
    };
    return { ...parts, isValid: Object.values(parts).every((value) => value !== undefined) };
  } catch (error) {
    console.warn('Failed to parse magic link URL:', errorFacts(error).name);
    return { isValid: false };
  }
}

function openMagicLink(
  url: string,
  navigator: AuthLinkNavigator,
  route: string,
  warning: string,
): boolean {
  const { token, email, isValid } = parseMagicLinkUrl(url);
  if (isValid) navigator.navigate(route, { token, email });
  else console.warn(warning);
  return isValid;
}

export const handleMagicLinkDeepLink = (url: string, navigator: AuthLinkNavigator) =>
  isMagicLinkCallback(url) &&
  openMagicLink(url, navigator, 'MagicLinkLogin', 'Invalid magic link URL:');

export const handleMagicLinkVerifyDeepLink = (url: string, navigator: AuthLinkNavigator) =>
  isMagicLinkVerifyCallback(url) &&
  openMagicLink(url, navigator, 'VerifyEmail', 'Invalid magic link verify URL:');

export function handleEmailVerificationDeepLink(url: string, navigator: AuthLinkNavigator) {
  if (!isEmailVerificationCallback(url)) return false;
  navigator.navigate('EmailLinkLoading');
  return true;
}

/** Opens the screens of sign-in links: of the one that opened the app, and of later ones. */
export function setupMagicLinkListener(
  navigator: AuthLinkNavigator,
  onLink?: (url: string) => void,
) {
  const receive = (url: string | null | undefined) => {
    if (url === null || url === undefined) return;
    const tests = [isMagicLinkVerifyCallback, isMagicLinkCallback, isEmailVerificationCallback];
    if (!tests.some((test) => test(url))) return;
    onLink?.(url);
    void (
      handleMagicLinkVerifyDeepLink(url, navigator) ||
      handleMagicLinkDeepLink(url, navigator) ||
      handleEmailVerificationDeepLink(url, navigator)
    );
  };
  Linking.getInitialURL().then(receive, () => {});
  return Linking.addEventListener('url', ({ url }) => receive(url));
}

export const isValidEmail = (text: string) => /^[^\s@]+@[^\s@]+\.[^\s@]+$/.test(text);

export const isValidPhone = (text: string | null | undefined) =>
  /^\+[1-9]\d{6,14}$/.test(text ?? '');

/** Formats the input of a phone field: a plus sign and at most 15 digits. */
export function formatPhoneInput(text: string | null | undefined): string {
  const digits = (text ?? '').replace(/[^0-9]/g, '');
  if (digits !== '') return `+${digits.slice(0, 15)}`;
  return text?.includes('+') ? '+' : '';
}

export function formatPhoneNumber(text: string): string {
  const digits = text.replace(/\D/g, '');
  if (digits.length !== 10) return text;
  return `(${digits.slice(0, 3)}) ${digits.slice(3, 6)}-${digits.slice(6)}`;
}

/** A redirect may only lead back into the app. */
export function sanitizeRedirectUrl(url: string): string {
  try {
    if (new URL(url).protocol === APP_PROTOCOL) return url;
  } catch {
    // Not a valid URL: the default is used.
  }
  return DEEP_LINK_CONFIG.AUTH_SUCCESS;
}
