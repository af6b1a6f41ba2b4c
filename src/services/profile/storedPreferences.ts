import { queryOptions } from '@tanstack/react-query';

import { logError } from '../../utils/logError';
import { EMPTY_PREFERENCES, PREFERENCE_CATEGORY_ORDER } from '../onboarding/preferences';
import { type UserPreferences, userService } from '../user/userService';

/** Ids that no option has stay in their list, and are saved again. */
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

/** What the form begins with: read once each time that it opens. It is blank after a failure. */
export const storedPreferences = (contactId = '') =>
  queryOptions({
    queryKey: ['preferences', contactId],
    queryFn: () => loadPreferences(contactId),
    enabled: contactId !== '',
    gcTime: 0,
    staleTime: Infinity,
  });
