/*
 * Renders the "forgot password" link, aligned to the end of its row, and opens `ForgotPassword` in
 * the mode it was given. A form for phone numbers thus leads to a reset by phone.
 */
import { useNavigation } from '@react-navigation/native';
import type { NativeStackNavigationProp } from '@react-navigation/native-stack';
import { View } from 'react-native';

import { TextAction } from '../../components/auth/TextAction';
import { styles } from '../../components/styles/styles';
import { colors } from '../../config/theme';
import { useTranslation } from '../../i18n/i18n';
import type { AuthStackRoutes } from '../../routing/appRoutes';
import type { IdentifierMode } from './identifierForm';

export function ForgotPasswordLink({ mode }: { mode: IdentifierMode }) {
  const { t } = useTranslation();
  // Uses the hook because this is a part of a screen and gets no `navigation` prop. It must be
  // rendered inside a navigator that knows `ForgotPassword`; the type argument isn't checked at
  // run time.
  const navigation = useNavigation<NativeStackNavigationProp<AuthStackRoutes>>();
  return (
    <View style={styles['self-end']}>
      <TextAction
        title={t('auth.forgotPassword')}
        onPress={() => navigation.navigate('ForgotPassword', { mode })}
        style={{ color: colors.text.primary }}
      />
    </View>
  );
}
