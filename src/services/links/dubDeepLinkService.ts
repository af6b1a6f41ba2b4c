/*
 * Tells short links from other links by their domain, asks the attribution service where they
 * lead, and reads ids out of full links with regular expressions. It also makes the device id, and
 * stores it along with the click id and the install referrer. A failure is logged and answered
 * with a fallback, such as the unchanged link or a new id, so callers need no error handling.
 */
import { platformApiLevel } from 'expo-device';

import { STORAGE_KEYS } from '../../config/storageKeys';
import { storage } from '../../platform/storage';
import { logError } from '../../utils/logError';
import { ATTRIBUTION, reportOpening } from './attribution';

export interface PricingSessionLink {
  sessionId: string;
  purchaseRightId?: string;
  invitationId?: string;
}

const TAG = '[DubDeepLink]';

/**
 * The text before the id goes into the pattern unescaped, which lets callers pass an expression
 * such as "[?&]invitationId=". The id itself is a run of 36 hex digits and hyphens.
 */
const idAfter = (before: string, url: string) =>
  new RegExp(`${before}([0-9a-f-]{36})`, 'i').exec(url)?.[1];

/**
 * The slice drops the leading "0." of the random number and keeps up to 13 characters.
 */
const timeAndChance = () => `${Date.now()}_${Math.random().toString(36).slice(2, 15)}`;

/** Recognises and resolves short links. No method rejects. */
export class DubDeepLinkService {
  constructor(private readonly settings = ATTRIBUTION) {
    if (settings.publishableKey === '') console.warn(TAG, 'No publishable key is set');
    if (settings.dubDomain === '') console.warn(TAG, 'No short-link domain is set');
  }

  isDubLink(url: string): boolean {
    // Every text includes the empty text, so without the first check an unset domain would turn
    // each link into a short link.
    return this.settings.dubDomain !== '' && url.includes(this.settings.dubDomain);
  }

  /** The destination of a short link; the link itself if it can't be resolved. */
  async trackDeepLinkOpen(url: string): Promise<string> {
    if (!this.isDubLink(url)) return url;
    try {
      const { destinationUrl, clickId } = await reportOpening(this.settings, { deepLink: url });
      // A failed write is caught in keep, so it can't cost the user the destination.
      if (clickId !== undefined) await this.keep(STORAGE_KEYS.DUB_CLICK_ID, clickId);
      return destinationUrl ?? url;
    } catch (error) {
      logError(TAG, 'Failed to resolve a short link', error);
      return url;
    }
  }

  /**
   * The first id that is stored stays in use. If the store fails, the id holds for this call only,
   * and the next call may return another.
   */
  async getDeviceId(): Promise<string> {
    try {
      const stored = await storage.getItemAsync(STORAGE_KEYS.DEVICE_ID);
      if (stored !== null) return stored;
      const made = this.generateDeviceFingerprint();
      await storage.setItemAsync(STORAGE_KEYS.DEVICE_ID, made);
      return made;
    } catch (error) {
      logError(TAG, 'Failed to keep a device id', error);
      return `device_${timeAndChance()}`;
    }
  }

  generateDeviceFingerprint(): string {
    const level = platformApiLevel;
    // With API level 34 the id starts with "android_34_"; without a numeric level it starts with
    // "fallback_".
    return `${typeof level === 'number' ? `android_${level}` : 'fallback'}_${timeAndChance()}`;
  }

  extractClaimToken(url: string): string | null {
    return /\/tickets\/claim\/([0-9a-f]+)/i.exec(url)?.[1] ?? null;
  }

  /**
   * Only the session id is required; the other two stay undefined if the link lacks them.
   */
  extractPricingSession(url: string): PricingSessionLink | null {
    const sessionId = idAfter('/pricing/session/', url);
    if (sessionId === undefined) return null;
    return {
      sessionId,
      purchaseRightId: idAfter('[?&]purchaseRightId=', url),
      invitationId: idAfter('[?&]invitationId=', url),
    };
  }

  storeInstallReferrer(referrer: string): Promise<void> {
    return this.keep(STORAGE_KEYS.INSTALL_REFERRER, referrer);
  }

  private async keep(key: string, value: string): Promise<void> {
    try {
      await storage.setItemAsync(key, value);
    } catch (error) {
      logError(TAG, `Failed to store "${key}"`, error);
    }
  }
}

export const dubDeepLinkService = new DubDeepLinkService();
