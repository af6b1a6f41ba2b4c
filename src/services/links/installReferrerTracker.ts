/*
 * Looks for the link that led to the installation and stores its destination for later calls. A
 * stored flag limits the search to one run, which makes up to three attempts. Each attempt reads
 * the install referrer, takes the short link out of it and asks the attribution service for the
 * destination. Null stands for "nothing found" at each level, and it is what triggers the next
 * attempt. The steps are recorded in the diagnostics log.
 */
import { STORAGE_KEYS } from '../../config/storageKeys';
import { readClipboard } from '../../platform/clipboard';
import { readInstallReferrer } from '../../platform/installReferrer';
import { InstallReferrerError } from '../../platform/installReferrer.types';
import { storage } from '../../platform/storage';
import { errorFacts, logError, maskSecrets } from '../../utils/logError';
import { diagnosticsService } from '../diagnostics/diagnosticsService';
import { ATTRIBUTION, reportOpening } from './attribution';
import { dubDeepLinkService } from './dubDeepLinkService';

const { DEFERRED_LINK_CHECKED, DEFERRED_LINK_DESTINATION, DUB_CLICK_ID } = STORAGE_KEYS;
const TAG = '[InstallReferrer]';

/**
 * The delays between the attempts: the Play Store may not have the referrer in the first seconds
 * after an installation.
 */
const PAUSES_MS = [1000, 2000];

/**
 * Calling addLog on its service keeps its "this", which a bare reference to the method would lose.
 */
const record: typeof diagnosticsService.addLog = (...entry) => diagnosticsService.addLog(...entry);
const mark = (event: string) => console.log('[Analytics]', event);
/**
 * Date counts in milliseconds, so 1 becomes "1970-01-01T00:00:01.000Z". For an invalid date toJSON
 * returns null where toISOString would throw and end the attempt.
 */
const isoTime = (seconds: number) => new Date(seconds * 1000).toJSON();

/**
 * A malformed escape, such as the lone "%" in "share=100%", makes decodeURIComponent throw; here
 * it becomes null.
 */
function decoded(text: string): string | null {
  try {
    return decodeURIComponent(text);
  } catch {
    return null;
  }
}

/**
 * Finds the deferred deep link: the short link that the user opened before the app was installed.
 * No method rejects.
 */
export class InstallReferrerTracker {
  constructor(private readonly settings = ATTRIBUTION) {}

  /** Only looks once after an installation; later calls return the stored result. */
  async trackInstallReferrer(): Promise<string | null> {
    record('info', 'trackInstallReferrer called', { platform: 'android' });
    try {
      if ((await storage.getItemAsync(DEFERRED_LINK_CHECKED)) === 'true') {
        record('info', 'Already checked install referrer on first launch');
        const stored = await storage.getItemAsync(DEFERRED_LINK_DESTINATION);
        if (stored !== null) {
          // The link is masked whole and cut to 50 characters afterwards, so the mask sees the
          // complete text.
          const urlPreview = `${maskSecrets(stored).slice(0, 50)}...`;
          record('info', 'Returning cached destination URL', { urlPreview });
        }
        // Null here means that the stored flag is set but no destination was kept; the search
        // isn't repeated.
        return stored;
      }

      // The flag is written before the search, so a search that fails or is cut off by the app's
      // end isn't started again. If this write itself fails, no search takes place and a later
      // call can still make one.
      await storage.setItemAsync(DEFERRED_LINK_CHECKED, 'true');
      record('info', 'First launch detected - checking install referrer');
      const destinationUrl = await this.trackAndroidInstallReferrerWithRetry();
      if (destinationUrl === null) {
        record('warn', 'No destination URL found - no deferred deep link available');
        mark('deferred_deep_link_not_found');
        return null;
      }
      await storage.setItemAsync(DEFERRED_LINK_DESTINATION, destinationUrl);
      record('info', 'Deferred deep link SUCCESS', { destinationUrl });
      mark('deferred_deep_link_success');
      return destinationUrl;
    } catch (error) {
      logError(TAG, 'Failed to look for a deferred link', error);
      const { message } = errorFacts(error);
      record('error', 'Critical error in trackInstallReferrer', { error: message });
      mark('deferred_deep_link_error');
      return null;
    }
  }

  /**
   * Tries at once, then after pauses of 1 and 2 seconds, so a fruitless search waits 3 seconds
   * plus the time of its requests. Any null counts as a reason to retry, whether the referrer was
   * unreadable, empty or without a link, or the service gave no destination.
   */
  async trackAndroidInstallReferrerWithRetry(): Promise<string | null> {
    let destination = await this.trackAndroidInstallReferrer();
    for (const pause of PAUSES_MS) {
      if (destination !== null) break;
      await new Promise((resume) => setTimeout(resume, pause));
      destination = await this.trackAndroidInstallReferrer();
    }
    if (destination === null) mark('deferred_deep_link_retry_exhausted');
    return destination;
  }

  async trackAndroidInstallReferrer(): Promise<string | null> {
    try {
      const info = await readInstallReferrer();
      record('info', 'Install Referrer received', {
        referrer: info.installReferrer,
        clickTime: isoTime(info.referrerClickTimestampSeconds),
        installTime: isoTime(info.installBeginTimestampSeconds),
      });
      if (info.installReferrer === '') {
        record('warn', 'Install referrer is empty');
        mark('install_referrer_empty');
        return null;
      }
      const link = this.extractDeepLinkFromReferrer(info.installReferrer);
      // A missing link must stop here: trackDeepLinkOpen takes null as a request to let the
      // service guess by domain.
      return link === null ? null : (await this.trackDeepLinkOpen(link)).destinationUrl;
    } catch (error) {
      // Errors of the referrer API reach the diagnostics log with their response code; others only
      // go to the console.
      if (error instanceof InstallReferrerError) {
        const { responseCode, message } = error;
        record('error', 'Install Referrer API failed', { responseCode, message });
        mark('install_referrer_api_error');
      } else {
        console.warn(TAG, 'The referrer can’t be reached', errorFacts(error));
      }
      return null;
    }
  }

  /**
   * A "deepLink" parameter decides the result alone. If its value can't be decoded, the answer is
   * null, even if a short link follows elsewhere in the text.
   */
  extractDeepLinkFromReferrer(referrer: string): string | null {
    const named = /deepLink=([^&]+)/.exec(referrer)?.[1];
    if (named !== undefined) return decoded(named);
    // The raw text is tried before the decoded one, and the one that holds the domain is returned
    // whole.
    return [referrer, decoded(referrer)].find((text) => this.holdsShortLink(text)) ?? null;
  }

  /**
   * For a platform without an install referrer: takes the link from the clipboard, else the
   * attribution service's guess.
   */
  async trackIOSDeepLink(): Promise<string | null> {
    try {
      const copied = await readClipboard();
      // Copied text without the short-link domain is never sent; null makes the next call report
      // the domain alone.
      const link = this.holdsShortLink(copied) ? copied : null;
      return (await this.trackDeepLinkOpen(link)).destinationUrl;
    } catch (error) {
      logError(TAG, 'Failed to read the clipboard', error);
      return null;
    }
  }

  /**
   * Reports the link, or the domain if there is no link. Both results are null unless the service
   * names a destination.
   */
  async trackDeepLinkOpen(
    deepLink: string | null,
    dubDomain = this.settings.dubDomain,
  ): Promise<{ destinationUrl: string | null; clickId: string | null }> {
    try {
      const opening = deepLink === null ? { dubDomain } : { deepLink };
      const { destinationUrl, clickId = null } = await reportOpening(this.settings, opening);
      if (destinationUrl !== undefined) {
        // The click id is only stored along with a destination, so an attempt without one leaves
        // no trace in storage.
        if (clickId !== null) await storage.setItemAsync(DUB_CLICK_ID, clickId);
        return { destinationUrl, clickId };
      }
    } catch (error) {
      logError(TAG, 'Failed to report the link', error);
    }
    return { destinationUrl: null, clickId: null };
  }

  extractClaimToken(url: string): string | null {
    return dubDeepLinkService.extractClaimToken(url);
  }

  private holdsShortLink(text: string | null): boolean {
    const { dubDomain } = this.settings;
    // An empty domain would be found in every text, so it has to be ruled out first.
    return dubDomain !== '' && text !== null && text.includes(dubDomain);
  }
}

export const installReferrerTracker = new InstallReferrerTracker();
