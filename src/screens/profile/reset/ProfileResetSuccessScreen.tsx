import { useEffect, useRef } from 'react';

import { DoneView } from '../../../components/auth/DoneView';
import { Button } from '../../../components/Button';
import { useTranslation } from '../../../i18n/i18n';
import { useBackKey } from '../../../platform/useBackKey';
import type { ScreenProps } from '../../../routing/appRoutes';
import { PROFILE_TAB, useBackToProfile } from './useBackToProfile';

/** Confirms the reset, and removes its other screens from the stack. */
export function ProfileResetSuccessScreen({
  navigation,
  route,
}: ScreenProps<'ProfileResetSuccess'>) {
  const { t } = useTranslation();
  const backToProfile = useBackToProfile();
  useBackKey(backToProfile);

  const { key, name } = route;
  const hasArrived = useRef(false);
  useEffect(() => {
    if (hasArrived.current) return;
    hasArrived.current = true;
    // With its own key, this screen isn't remounted.
    navigation.reset({ index: 1, routes: [PROFILE_TAB, { key, name }] });
  }, [navigation, key, name]);

  return (
    <DoneView
      title={t('auth.passwordUpdated')}
      text={t('profile.passwordSuccessfullyUpdated')}
      bottom={<Button variant="light" title={t('profile.backToProfile')} onPress={backToProfile} />}
    />
  );
}
