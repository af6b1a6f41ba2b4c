import { useNavigation } from '@react-navigation/native';
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { GuestPromptScreen } from '../../components/auth/GuestPromptScreen';
import { Button } from '../../components/Button';
import { CardPage } from '../../components/forms/CardPage';
import { PreferencesCard } from '../../components/forms/PreferencesCard';
import { showSaveFailure } from '../../components/forms/showSaveFailure';
import { Loading } from '../../components/Loading';
import { useOneAtATime } from '../../components/useOneAtATime';
import { useTranslation } from '../../i18n/i18n';
import { requireContactId } from '../../services/onboarding/contactDetails';
import { EMPTY_PREFERENCES, hasMetPerCategoryMinimum } from '../../services/onboarding/preferences';
import { storedPreferences } from '../../services/profile/storedPreferences';
import type { SessionUser } from '../../services/session/sessionUser';
import { type UserPreferences, userService } from '../../services/user/userService';
import { useAuthStore } from '../../stores/AuthStore';

/** Edits the interests that were chosen during sign-up. */
export function ProfilePreferencesScreen() {
  const { t } = useTranslation();
  const { user, isAuthenticated } = useAuthStore();
  const stored = useQuery(storedPreferences(user?._sfId));

  if (!isAuthenticated || !user) return <GuestPromptScreen />;
  if (stored.isLoading) {
    return (
      <CardPage fills>
        <Loading message={t('common.loading')} style={look.onCard} />
      </CardPage>
    );
  }
  return <Interests key={user._sfId} user={user} stored={stored.data ?? EMPTY_PREFERENCES} />;
}

function Interests({ user, stored }: { user: SessionUser; stored: UserPreferences }) {
  const { t } = useTranslation();
  const navigation = useNavigation();
  const [preferences, setPreferences] = useState(stored);
  const saving = useOneAtATime();

  async function save() {
    try {
      await userService.updatePreferences(requireContactId(user), preferences);
      if (navigation.isFocused()) navigation.goBack();
    } catch (error) {
      showSaveFailure('[ProfilePreferences]', error);
    }
  }

  return (
    <PreferencesCard preferences={preferences} onChange={setPreferences}>
      <Button
        title={t(saving.isBusy ? 'common.saving' : 'common.save')}
        onPress={() => void saving.run(save)}
        disabled={!hasMetPerCategoryMinimum(preferences)}
        loading={saving.isBusy}
      />
      <Button
        variant="light"
        title={t('common.back')}
        onPress={() => navigation.goBack()}
        disabled={saving.isBusy}
      />
    </PreferencesCard>
  );
}

const look = StyleSheet.create({ onCard: { backgroundColor: 'transparent' } });
