import { getLocales } from 'expo-localization';

/** The languages that the phone is set to, the preferred one first. */
export const getDeviceLanguages = (): readonly string[] =>
  getLocales().map(({ languageTag }) => languageTag);
