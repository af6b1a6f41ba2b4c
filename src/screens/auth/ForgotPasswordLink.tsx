import { useNavigation } from '@react-navigation/native';
import type { NativeStackNavigationProp } from '@react-navigation/native-stack';
import { StyleSheet, Text, TouchableOpacity } from 'react-native';

import { styles } from '../../components/styles/styles';
import { useTranslation } from '../../i18n/i18n';
import type { AuthStackRoutes } from '../../navigation/routes';
import type { IdentifierMode } from './identifierForm';

export function ForgotPasswordLink({ mode }: { mode: IdentifierMode }) {
  const { t } = useTranslation();
  const navigation = useNavigation<NativeStackNavigationProp<AuthStackRoutes>>();
  return (
    <TouchableOpacity
      style={look.link}
      hitSlop={10}
      onPress={() => navigation.navigate('ForgotPassword', { mode })}
      role="link"
    >
      <Text style={[styles['text-body'], look.label]}>{t('auth.forgotPassword')}</Text>
    </TouchableOpacity>
  );
}

const look = StyleSheet.create({
  link: { alignSelf: 'flex-end' },
  label: { textDecorationLine: 'underline' },
});
