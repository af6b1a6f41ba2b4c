import { StackActions, useNavigation } from '@react-navigation/native';
import { StyleSheet, Text } from 'react-native';

import { font } from '../../config/fonts';
import { colors } from '../../config/theme';
import { useTranslation } from '../../i18n/i18n';
import { Icon } from '../icons';
import { Touchable } from '../Touchable';

/** Goes back one screen, unless it gets `onPress`. */
export function AuthBackButton({ onPress }: { onPress?: () => void }) {
  const { t } = useTranslation();
  const navigation = useNavigation();

  function goBack() {
    if (navigation.canGoBack()) navigation.goBack();
    // A screen that was opened by a link, or to resume a sign-up, has nothing below it on the
    // stack.
    else navigation.dispatch(StackActions.replace('SignInSignUp'));
  }

  return (
    <Touchable style={look.button} hitSlop={10} onPress={onPress ?? goBack}>
      <Icon name="arrow-back" size={24} color={colors.text.subtle} />
      <Text style={look.label}>{t('auth.back')}</Text>
    </Touchable>
  );
}

const look = StyleSheet.create({
  button: { flexDirection: 'row', alignItems: 'center', gap: 5, minHeight: 24 },
  label: { ...font('semibold', 14), fontWeight: '600', lineHeight: 20, color: colors.text.subtle },
});
