import { queryOptions } from '@tanstack/react-query';

import { logError } from '../../utils/logError';
import { EMPTY_PREFERENCES, PREFERENCE_CATEGORY_ORDER } from '../onboarding/preferences';
import { type UserPreferences, userService } from '../user/userService';

/** Unknown option ids are kept, so that saving doesn't delete them. */
async function loadPreferences(contactId: string): Promise<UserPreferences> {
  const preferences = { ...EMPTY_PREFERENCES };
  try {
    const stored = await userService.getPreferences(contactId);
    for (const category of PREFERENCE_CATEGORY_ORDER) {
      const chosen = stored[category];
      if (Array.isArray(chosen)) preferences[category] = chosen;
    }
  } catch (error) {
    logError('[ProfilePreferences]', 'Failed to load preferences', error);
  }
  return preferences;
}

/**
 * The stored preferences for a form; empty if they can't be read. They are fetched each time the
 * form opens, but not again while somebody edits it.
 */
export const storedPreferences = (contactId = '') =>
  queryOptions({
    queryKey: ['preferences', contactId],
    queryFn: () => loadPreferences(contactId),
    enabled: contactId !== '',
    gcTime: 0,
    staleTime: Infinity,
  });
