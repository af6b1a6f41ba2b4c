import { useNavigation } from '@react-navigation/native';
import type { NativeStackNavigationProp } from '@react-navigation/native-stack';
import { StyleSheet } from 'react-native';

import { TextAction } from '../../components/auth/TextAction';
import { colors } from '../../config/theme';
import { useTranslation } from '../../i18n/i18n';
import type { AuthStackRoutes } from '../../navigation/routes';
import type { IdentifierMode } from './identifierForm';

export function ForgotPasswordLink({ mode }: { mode: IdentifierMode }) {
  const { t } = useTranslation();
  const navigation = useNavigation<NativeStackNavigationProp<AuthStackRoutes>>();
  return (
    <TextAction
      title={t('auth.forgotPassword')}
      onPress={() => navigation.navigate('ForgotPassword', { mode })}
      style={look.label}
      containerStyle={look.link}
    />
  );
}

const look = StyleSheet.create({
  link: { alignSelf: 'flex-end' },
  label: { color: colors.text.primary },
});
