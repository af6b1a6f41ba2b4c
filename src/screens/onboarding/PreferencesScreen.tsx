import { useState } from 'react';

import { NoUserView } from '../../components/auth/NoUserView';
import { Button } from '../../components/Button';
import { PreferencesCard } from '../../components/forms/PreferencesCard';
import { showSaveFailure } from '../../components/forms/showSaveFailure';
import { useOneAtATime } from '../../components/useOneAtATime';
import { useTranslation } from '../../i18n/i18n';
import type { ScreenProps } from '../../routing/appRoutes';
import { requireContactId } from '../../services/onboarding/contactDetails';
import { EMPTY_PREFERENCES, hasMetPerCategoryMinimum } from '../../services/onboarding/preferences';
import { getProfileGaps } from '../../services/session/sessionUser';
import { userService } from '../../services/user/userService';
import { useAuthStore } from '../../stores/AuthStore';
import { useOnboardingUser } from './useOnboardingUser';

/** The second sign-up step: the user's interests. */
export function PreferencesScreen({ navigation, route }: ScreenProps<'Preferences'>) {
  const { t } = useTranslation();
  const { storeUser } = useAuthStore();
  const user = useOnboardingUser(route.params?.user);
  const [preferences, setPreferences] = useState(EMPTY_PREFERENCES);
  const saving = useOneAtATime();

  if (!user) return <NoUserView />;

  const save = async () => {
    try {
      await userService.updatePreferences(requireContactId(user), preferences);
      const updated = { ...user, hasCompletedPreferences: true };
      await storeUser(updated);
      // If the profile is complete now, the root navigator shows the app by itself.
      if (!getProfileGaps(updated).isComplete && navigation.isFocused()) {
        navigation.navigate('AuthSelfieCapture', { user: updated });
      }
    } catch (error) {
      showSaveFailure('[Preferences]', error);
    }
  };

  return (
    <PreferencesCard preferences={preferences} onChange={setPreferences}>
      <Button
        title={t(saving.isBusy ? 'common.submitting' : 'common.save')}
        onPress={() => void saving.run(save)}
        disabled={!hasMetPerCategoryMinimum(preferences)}
        loading={saving.isBusy}
      />
    </PreferencesCard>
  );
}
