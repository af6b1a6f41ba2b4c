import { BottomTabBarHeightContext } from '@react-navigation/bottom-tabs';
import { useNavigation, useNavigationState } from '@react-navigation/native';
import { useContext } from 'react';

import { TAB_BAR_SPACE } from '../../config/theme';
import { useTranslation } from '../../i18n/i18n';
import { useAuthStore } from '../../stores/AuthStore';
import { Button } from '../Button';
import { AuthFrame } from './AuthFrame';
import { AuthWords } from './AuthWords';

interface GuestPromptScreenProps {
  title?: string;
  description?: string;
}

/** Shown to guests instead of a screen that needs an account; leads to the sign-in. */
export function GuestPromptScreen({ title = '', description = '' }: GuestPromptScreenProps) {
  const { t } = useTranslation();
  const { exitGuestMode } = useAuthStore();
  const isTab = useContext(BottomTabBarHeightContext) !== undefined;
  const liesOnAnother = useNavigationState(({ type, index }) => type === 'stack' && index > 0);
  // The first screen of a nested stack (the shop's) can still go back in the outer stack.
  const canGoBack = useNavigation().canGoBack();
  const hasBack = liesOnAnother || (!isTab && canGoBack);
  return (
    <AuthFrame hasBack={hasBack} isCentred coveredSpace={isTab ? TAB_BAR_SPACE : 0}>
      <AuthWords
        isCentred
        title={title === '' ? t('auth.joinUsNow') : title}
        text={description === '' ? t('auth.joinUsDescription') : description}
      />
      <Button variant="light" title={t('auth.signInOrSignUpButton')} onPress={exitGuestMode} />
    </AuthFrame>
  );
}
