import { queryOptions } from '@tanstack/react-query';

import type { Translate } from '../../i18n/textKeys';
import { asText } from '../../utils/text';
import { type RegistrationData, userService } from '../user/userService';

/** The answers as a form holds them; the empty text is no answer. */
export interface Demographics {
  gender: string;
  ageRange: string;
  location: string;
  /** "Yes" or "No". */
  previouslyAttended: string;
  /** Is kept while the answer before it is "No", for a change of mind. */
  attendanceYear: string;
}

const asTheyAre = (...values: string[]) => values.map((value) => ({ label: value, value }));

/** The values are what the back end stores, in every language. */
export const demographicOptions = (t: Translate) => ({
  gender: [
    { label: t('profile.male'), value: 'Male' },
    { label: t('profile.female'), value: 'Female' },
    { label: t('profile.preferNotToSay'), value: 'Prefer not to say' },
  ],
  ageRange: [
    { label: t('profile.under18'), value: 'under-18' },
    ...asTheyAre('18-24', '25-34', '35-44', '45-54', '55-64'),
    { label: t('profile.65OrAbove'), value: '65+' },
  ],
  previouslyAttended: [
    { label: t('common.yes'), value: 'Yes' },
    { label: t('common.no'), value: 'No' },
  ],
  attendanceYear: [
    ...asTheyAre('2024', '2025', '2026'),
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

/** An answer that no option has is held, and saved again, as it came. */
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

/** The region is the one question that may stay open. */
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

/** What a form begins with: read once each time that it opens, and not again under one's hands. */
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
