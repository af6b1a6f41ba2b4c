import { logError } from '../../utils/logError';
import { path } from '../../utils/path';
import { asRecord, isRecord } from '../../utils/record';
import { apiClient } from '../api/apiClient';
import { throwIfRefused, throwUnlessAcknowledged } from '../api/envelope';
import { orApiError } from '../api/errors';

/** Accounts that were created by phone are identified by `phone`, all others by `email`. */
export interface ProfileUpdate {
  email?: string;
  phone?: string;
  firstName: string;
  lastName: string;
  phoneNumber: string;
}

/** The ids of the chosen options, by category. */
export interface UserPreferences {
  musicGenre: string[];
  foodCuisine: string[];
  lifestyle: string[];
  sportsType: string[];
  interestType: string[];
}

/** Only the given fields are updated at the back end. */
export interface RegistrationData {
  gender?: string;
  ageRange?: string;
  /** The country's common English name. Older records end with its code: "Hong Kong (HK)". */
  location?: string;
  /** A boolean; a string in older records. */
  previouslyAttended?: boolean | string;
  attendanceYear?: string;
  acceptedTerms?: boolean;
  acceptedPrivacy?: boolean;
  acceptedMarketing?: boolean;
  cookieConsent?: boolean;
  cookieConsentAt?: string;
  devicePublicKey?: string | null;
  submittedAt?: string;
}

export interface UserDetails {
  firstName?: string;
  lastName?: string;
  email?: string;
}

/** The back end can answer these calls with `{}`, which is a success here. */
const save = async (url: string, body: object) => throwIfRefused(await apiClient.put(url, body));

/** The user record at the back end. Its parts are identified by the CRM contact id. */
export class UserService {
  /** Another person's name and e-mail address; null if they can't be read. */
  async getUserById(userId: string): Promise<UserDetails | null> {
    if (userId === '') return null;
    try {
      const { data } = asRecord(await apiClient.get(path`/api/user-service/enduser/${userId}`));
      const details = asRecord(data).data ?? data;
      return isRecord(details) ? details : null;
    } catch (error) {
      logError('[UserService] Failed to fetch user by ID', userId, error);
      return null;
    }
  }

  async updateProfile(profile: ProfileUpdate): Promise<void> {
    await orApiError('Failed to update profile', () =>
      save('/api/user-service/profile-update', profile),
    );
  }

  async deleteAccount(): Promise<void> {
    await orApiError('Failed to delete account', async () =>
      throwUnlessAcknowledged(await apiClient.delete('/api/user-service/me')),
    );
  }

  getPreferences(contactId: string): Promise<Partial<UserPreferences>> {
    return orApiError('Failed to load preferences', async () => {
      const url = path`/api/user-service/enduser/${contactId}/preferences`;
      return asRecord(asRecord(await apiClient.get(url)).preferences);
    });
  }

  async updatePreferences(contactId: string, preferences: UserPreferences): Promise<void> {
    await orApiError('Failed to update preferences', () =>
      save(path`/api/user-service/enduser/${contactId}/preferences`, { preferences }),
    );
  }

  async updateNotificationOptIn(contactId: string, notificationOptIn: boolean): Promise<void> {
    await orApiError('Failed to update notification preference', () => {
      const url = path`/api/user-service/enduser/${contactId}/notification-opt-in`;
      return save(url, { notificationOptIn });
    });
  }

  getRegistrationData(contactId: string): Promise<RegistrationData> {
    return orApiError('Failed to load registration data', async () => {
      const url = path`/api/user-service/enduser/${contactId}/registration-data`;
      return asRecord(asRecord(await apiClient.get(url)).registrationData);
    });
  }

  async updateRegistrationData(
    contactId: string,
    registrationData: RegistrationData,
  ): Promise<void> {
    await orApiError('Failed to save personal details', () => {
      const url = path`/api/user-service/enduser/${contactId}/registration-data`;
      return save(url, { registrationData });
    });
  }
}

export const userService = new UserService();
