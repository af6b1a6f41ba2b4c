import { Linking } from 'react-native';

import { logError } from './logError';

/** The legal screens that a CMS text can link to, by the names that the CMS uses. */
const LEGAL_SCREENS: Record<string, [route: LegalRoute, documentType?: string]> = {
  coralmereETickets: ['CoralmereETickets'],
  termsGeneral: ['TermsConditions', 'general'],
  termsTicketing: ['TermsConditions', 'ticketing'],
  termsMerch: ['TermsConditions', 'merch'],
  termsTavoTokens: ['TermsConditions', 'tavoTokens'],
  privacyGeneral: ['PrivacyPolicy', 'general'],
  privacyCookies: ['PrivacyPolicy', 'cookies'],
};

type LegalRoute = 'CoralmereETickets' | 'TermsConditions' | 'PrivacyPolicy';

interface LegalNavigator {
  navigate(route: LegalRoute, params?: { documentType: string }): void;
}

export function openAppLegalScreen(
  navigator: LegalNavigator,
  screen: string | null | undefined,
): void {
  const [route, documentType] = LEGAL_SCREENS[screen ?? ''] ?? [];
  if (route === undefined) return;
  navigator.navigate(route, documentType === undefined ? undefined : { documentType });
}

/** Editors also enter plain e-mail addresses as links. */
export function normalizeLegalHref(href: string | null | undefined): string | null {
  const link = href?.trim() ?? '';
  if (link === '') return null;
  return /^[^\s@]+@[^\s@]+\.[^\s@]+$/.test(link) ? `mailto:${link}` : link;
}

/**
 * Opens a link of a CMS text. Android's `canOpenURL` can wrongly return false, so the link is tried
 * anyway.
 */
export async function openLegalHref(href: string | null | undefined): Promise<void> {
  const link = normalizeLegalHref(href);
  if (link === null) return;
  try {
    if (await Linking.canOpenURL(link)) {
      await Linking.openURL(link);
      return;
    }
  } catch (error) {
    console.warn('[openLegalHref] canOpenURL failed:', link, error);
  }
  try {
    await Linking.openURL(link);
  } catch (error) {
    logError('[openLegalHref] Could not open:', link, error);
  }
}
