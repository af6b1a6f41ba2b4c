import { BottomTabBarHeightContext } from '@react-navigation/bottom-tabs';
import { useContext } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { AuthFrame } from '../../components/auth/AuthFrame';
import { Button } from '../../components/Button';
import { styles } from '../../components/styles/styles';
import { spacing } from '../../config/theme';
import { useTranslation } from '../../i18n/i18n';
import { useAuthStore } from '../../stores/AuthStore';

/** The tab bar floats over its screens. */
const TAB_BAR_SPACE = 140;

interface GuestPromptScreenProps {
  title?: string;
  description?: string;
}

/** Stands in place of what needs an account, and leads a guest to the sign-in. */
export function GuestPromptScreen({ title = '', description = '' }: GuestPromptScreenProps) {
  const { t } = useTranslation();
  const { exitGuestMode } = useAuthStore();
  const isTab = useContext(BottomTabBarHeightContext) !== undefined;
  return (
    <AuthFrame hasBack={false} isCentred coveredSpace={isTab ? TAB_BAR_SPACE : 0}>
      <View style={look.words}>
        <Text style={styles['text-heading-xl']} role="heading">
          {title === '' ? t('auth.joinUsNow') : title}
        </Text>
        <Text style={[styles['text-body'], styles['text-center']]}>
          {description === '' ? t('auth.joinUsDescription') : description}
        </Text>
      </View>
      <Button variant="light" title={t('auth.signInOrSignUpButton')} onPress={exitGuestMode} />
    </AuthFrame>
  );
}

const look = StyleSheet.create({ words: { alignItems: 'center', gap: spacing.sm } });
