import { queryOptions } from '@tanstack/react-query';

import type { Translate } from '../../i18n/textKeys';
import { asText } from '../../utils/text';
import { type RegistrationData, userService } from '../user/userService';

/** The answers in a form. An empty string means that the question wasn't answered. */
export interface Demographics {
  gender: string;
  ageRange: string;
  location: string;
  /** "Yes" or "No". */
  previouslyAttended: string;
  /** Kept when `previouslyAttended` changes to "No", in case the user changes it back. */
  attendanceYear: string;
}

const toOptions = (...values: string[]) => values.map((value) => ({ label: value, value }));

/**
 * The options of each question. Their values are stored at the back end, and are the same in every
 * language.
 */
export const demographicOptions = (t: Translate) => ({
  gender: [
    { label: t('profile.male'), value: 'Male' },
    { label: t('profile.female'), value: 'Female' },
    { label: t('profile.preferNotToSay'), value: 'Prefer not to say' },
  ],
  ageRange: [
    { label: t('profile.under18'), value: 'under-18' },
    ...toOptions('18-24', '25-34', '35-44', '45-54', '55-64'),
    { label: t('profile.65OrAbove'), value: '65+' },
  ],
  previouslyAttended: [
    { label: t('common.yes'), value: 'Yes' },
    { label: t('common.no'), value: 'No' },
  ],
  attendanceYear: [
    ...toOptions('2024', '2025', '2026'),
    { label: t('profile.allYears'), value: 'Both' },
  ],
});

const AGE_RANGES_IN_WORDS = new Map([
  ['under 18', 'under-18'],
  ['18 to 24', '18-24'],
  ['65 or above', '65+'],
]);

export const normalizeAgeRangeFromApi = (ageRange: string): string =>
  AGE_RANGES_IN_WORDS.get(ageRange) ?? ageRange;

/** A stored answer that isn't among the options is kept unchanged. */
export function readDemographics(stored: RegistrationData = {}): Demographics {
  const attended = stored.previouslyAttended;
  return {
    gender: asText(stored.gender) ?? '',
    ageRange: normalizeAgeRangeFromApi(asText(stored.ageRange) ?? ''),
    location: asText(stored.location) ?? '',
    previouslyAttended:
      typeof attended === 'boolean' ? (attended ? 'Yes' : 'No') : (asText(attended) ?? ''),
    attendanceYear: asText(stored.attendanceYear) ?? '',
  };
}

export const hasAttended = (answers: Demographics): boolean => answers.previouslyAttended === 'Yes';

/** All answers are required but the region. */
export const areDemographicsComplete = (answers: Demographics): boolean =>
  ![answers.gender, answers.ageRange, answers.previouslyAttended].includes('') &&
  (!hasAttended(answers) || answers.attendanceYear !== '');

export function toRegistrationData(answers: Demographics): RegistrationData {
  const { gender, ageRange, location, attendanceYear } = answers;
  const previouslyAttended = hasAttended(answers);
  return {
    gender,
    ageRange,
    location,
    previouslyAttended,
    ...(previouslyAttended && { attendanceYear }),
  };
}

/**
 * The stored answers for a form. They are fetched each time it opens, but not again while somebody
 * edits it.
 */
export const storedDemographics = (contactId = '') =>
  queryOptions({
    queryKey: ['registrationData', contactId],
    queryFn: async () => readDemographics(await userService.getRegistrationData(contactId)),
    enabled: contactId !== '',
    gcTime: 0,
    staleTime: Infinity,
    retry: false,
    refetchOnReconnect: false,
    refetchOnWindowFocus: false,
  });
