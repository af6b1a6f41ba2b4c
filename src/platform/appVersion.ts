/*
 * Gives "unknown" when the Expo config is absent or has no version.
 */
import Constants from 'expo-constants';

export const getAppVersion = (): string => Constants.expoConfig?.version ?? 'unknown';
