/*
 * Defines the interests a user can choose in each category, and the rules for choosing them and
 * measuring progress. The functions are pure: a toggle returns new preferences, which the caller
 * keeps and can pass on to the progress calculation. The category order is derived from the option
 * table, so a category added there also changes the order and the total that progress is measured
 * against.
 */
import type { UserPreferences } from '../user/userService';

export type PreferenceCategory = keyof UserPreferences;

/**
 * With five categories, this makes 15 choices that count towards the progress.
 */
export const MIN_PREFERENCES_PER_CATEGORY = 3;

/** The back end stores the ids. The labels are English in every language. */
export const PREFERENCE_CATEGORIES: Record<PreferenceCategory, { id: string; label: string }[]> = {
  musicGenre: [
    { id: 'hip-hop', label: 'Hip Hop' },
    { id: 'pop', label: 'Pop' },
    { id: 'k-pop', label: 'K-Pop' },
    { id: 'j-pop', label: 'J-Pop' },
    { id: 'c-pop', label: 'C-Pop' },
    { id: 'rnb', label: 'R&B' },
    { id: 'rock', label: 'Rock' },
    { id: 'latin-pop', label: 'Latin Pop' },
    { id: 'edm', label: 'EDM' },
  ],
  foodCuisine: [
    { id: 'chinese', label: 'Chinese' },
    { id: 'japanese', label: 'Japanese' },
    { id: 'korean', label: 'Korean' },
    { id: 'american', label: 'American' },
    { id: 'italian', label: 'Italian' },
    { id: 'french', label: 'French' },
    { id: 'spanish', label: 'Spanish' },
    { id: 'indian', label: 'Indian' },
    { id: 'southeast-asian', label: 'Southeast Asian' },
    { id: 'middle-eastern', label: 'Middle Eastern' },
  ],
  lifestyle: [
    { id: 'beauty', label: 'Beauty' },
    { id: 'jewellery', label: 'Jewellery' },
    { id: 'tech', label: 'Tech' },
    { id: 'food-beverage', label: 'Food & Beverage' },
    { id: 'health-wellness', label: 'Health and Wellness' },
    { id: 'sports-lifestyle', label: 'Sports' },
    { id: 'trading-cards', label: 'Trading Cards' },
    { id: 'collectables-art-toys', label: 'Collectables Art/Toys' },
    { id: 'art', label: 'Art' },
    { id: 'music', label: 'Music' },
    { id: 'movie', label: 'Movie' },
  ],
  sportsType: [
    { id: 'basketball', label: 'Basketball' },
    { id: 'football', label: 'Football' },
    { id: 'rugby', label: 'Rugby' },
    { id: 'esports', label: 'Esports' },
    { id: 'dance', label: 'Dance' },
    { id: 'skateboarding', label: 'Skateboarding' },
    { id: 'tennis', label: 'Tennis' },
    { id: 'badminton', label: 'Badminton' },
    { id: 'cycling', label: 'Cycling' },
    { id: 'f1', label: 'F1' },
    { id: 'motorsports', label: 'Motorsports' },
    { id: 'pingpong', label: 'Pingpong' },
    { id: 'bmx', label: 'BMX' },
  ],
  interestType: [
    { id: 'artistic-director', label: 'Artistic Director' },
    { id: 'concerts', label: 'Concerts' },
    { id: 'merch-booths', label: 'Merch Booths' },
    { id: 'food-stalls', label: 'Food Stalls' },
    { id: 'sports-zone', label: 'Sports Zone' },
    { id: 'conversations-panels', label: 'Conversations & Panels' },
    { id: 'esports-interest', label: 'Esports' },
    { id: 'dance-interest', label: 'Dance' },
    { id: 'art-interest', label: 'Art' },
  ],
};

/**
 * The keys come in the order in which the table is written, so moving a category there moves it
 * here too. The cast is needed because `Object.keys` is typed as `string[]`.
 */
export const PREFERENCE_CATEGORY_ORDER = Object.keys(PREFERENCE_CATEGORIES) as PreferenceCategory[];

/**
 * A shared starting value. Its lists must be replaced and not changed in place, or the next user
 * of the constant would start with choices already made.
 */
export const EMPTY_PREFERENCES: UserPreferences = {
  musicGenre: [],
  foodCuisine: [],
  lifestyle: [],
  sportsType: [],
  interestType: [],
};

/** Each list keeps the order its options were chosen. */
export function togglePreference(
  preferences: UserPreferences,
  category: PreferenceCategory,
  id: string,
): UserPreferences {
  const chosen = preferences[category];
  // A new id goes to the end, so switching an option off and on again moves it: toggling "rock"
  // twice in rock, pop gives pop, rock. The other categories keep their list objects.
  return {
    ...preferences,
    [category]: chosen.includes(id) ? chosen.filter((other) => other !== id) : [...chosen, id],
  };
}

/** From 0 to 1. Choices beyond the minimum of a category don't count. */
export function getPreferencesProgress(preferences: Partial<UserPreferences>): number {
  // A missing category counts as 0. For example, four music genres and one cuisine count as 3 + 1
  // = 4, which gives 4 / 15.
  const counted = PREFERENCE_CATEGORY_ORDER.reduce(
    (sum, category) =>
      sum + Math.min(preferences[category]?.length ?? 0, MIN_PREFERENCES_PER_CATEGORY),
    0,
  );
  return counted / (PREFERENCE_CATEGORY_ORDER.length * MIN_PREFERENCES_PER_CATEGORY);
}

/**
 * The exact comparison works because the sum is a whole number of at most 15, and only 15 / 15
 * gives 1.
 */
export const hasMetPerCategoryMinimum = (preferences: Partial<UserPreferences>): boolean =>
  getPreferencesProgress(preferences) === 1;
