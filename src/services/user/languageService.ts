import { STORAGE_KEYS } from '../../config/storageKeys';
import { i18n, SUPPORTED_LANGUAGES, type LanguageCode } from '../../i18n/i18n';
import { storage } from '../../platform/storage';
import { createQueue } from '../../utils/createQueue';
import { errorFacts, logError } from '../../utils/logError';
import { asRecord, isRecord } from '../../utils/record';
import { apiClient } from '../api/apiClient';
import { getApiErrorStatus } from '../api/errors';
import { changeStoredSession, currentSession, isCurrentSession } from '../session/storedSession';

/**
 * The only code that changes the language of the app. The choice belongs to the phone: it stays
 * after a sign-out, and an account with another preference is updated with the app's language,
 * never the other way round.
 */
export class LanguageService {
  private static instance: LanguageService | undefined;

  /**
   * Queues the changes, so that the last of two quick taps wins, on the screen and in the store.
   */
  private readonly change = createQueue();
  /** A separate queue for the back end, so that a slow network doesn't delay a change. */
  private readonly push = createQueue();

  static getInstance(): LanguageService {
    return (LanguageService.instance ??= new LanguageService());
  }

  getCurrentLanguage(): LanguageCode {
    return i18n.language;
  }

  getLanguageOptions(): typeof SUPPORTED_LANGUAGES {
    return SUPPORTED_LANGUAGES;
  }

  isLanguageSupported(code: string): code is LanguageCode {
    return SUPPORTED_LANGUAGES.some((language) => language.code === code);
  }

  changeLanguage(code: LanguageCode): Promise<void> {
    return this.change(() => this.switchTo(code));
  }

  /** For the language pickers. Never rejects, and resolves once the account is updated too. */
  async changeLanguageAndSync(code: LanguageCode): Promise<void> {
    try {
      await this.changeLanguage(code);
    } catch (error) {
      logError('[LanguageService] Failed to change language and sync:', error);
      return;
    }
    await this.syncLanguageWithBackend(code);
  }

  /** Called at a start without a session. Never rejects. */
  async initializeLanguage(): Promise<void> {
    try {
      await this.applyChoice();
    } catch (error) {
      logError('[LanguageService] Failed to initialize language:', error);
    }
  }

  /**
   * Called after a sign-in or a restored session. Never rejects, and doesn't wait for the back end.
   */
  async reconcileAfterAuth(accountPreference: string | undefined): Promise<void> {
    try {
      const language = await this.applyChoice();
      if (accountPreference !== language) void this.syncLanguageWithBackend(language);
    } catch (error) {
      console.warn('[LanguageService] reconcileAfterAuth failed:', errorFacts(error));
    }
  }

  /** Updates the account's language. Never rejects; if it fails, the next sign-in repeats it. */
  syncLanguageWithBackend(code: LanguageCode): Promise<void> {
    const session = currentSession();
    return this.push(async () => {
      // The language or the session has changed meanwhile, which queues an update of its own.
      if (code !== i18n.language || !isCurrentSession(session)) return;
      try {
        if ((await storage.getItemAsync(STORAGE_KEYS.ACCESS_TOKEN)) === null) return;
        const body = { language: code };
        const answer = asRecord(await apiClient.patch('/api/user-service/me/language', body));
        if (Boolean(answer.success) || Boolean(answer.message)) {
          await changeStoredSession(session, () => this.noteInStoredUser(code));
        } else {
          console.warn('[LanguageService] Unexpected response format');
        }
      } catch (error) {
        if (getApiErrorStatus(error) === 401) {
          console.warn('[LanguageService] Backend sync skipped (unauthorized):', errorFacts(error));
        } else {
          logError('[LanguageService] Backend sync failed:', error);
        }
      }
    });
  }

  /** The stored choice, if the app supports it. Rejects if the store can't be read. */
  async loadStoredLanguage(): Promise<LanguageCode | null> {
    const stored = await storage.getItemAsync(STORAGE_KEYS.LANGUAGE);
    return stored !== null && this.isLanguageSupported(stored) ? stored : null;
  }

  /**
   * Applies the stored choice. If there is none, the current language is stored as the choice. But
   * not if the store can't be read: that would overwrite the user's earlier choice.
   */
  private applyChoice(): Promise<LanguageCode> {
    return this.change(async () => {
      const stored = await this.loadStoredLanguage();
      const language = stored ?? i18n.language;
      if (stored !== i18n.language) await this.switchTo(language);
      return language;
    });
  }

  private async switchTo(code: LanguageCode): Promise<void> {
    try {
      if (code !== i18n.language) await i18n.changeLanguage(code);
      await storage.setItemAsync(STORAGE_KEYS.LANGUAGE, code);
    } catch (error) {
      logError('[LanguageService] Failed to change language:', error);
      throw error;
    }
  }

  private async noteInStoredUser(code: LanguageCode): Promise<void> {
    const stored = await storage.getItemAsync(STORAGE_KEYS.USER_DATA);
    const user: unknown = stored === null ? null : JSON.parse(stored);
    if (!isRecord(user)) return;
    const updated = JSON.stringify({ ...user, languagePreference: code });
    await storage.setItemAsync(STORAGE_KEYS.USER_DATA, updated);
  }
}

export const languageService = LanguageService.getInstance();
