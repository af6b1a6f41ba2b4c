import { ScrollView, StyleSheet, Text, View } from 'react-native';

import { BaseScreen } from '../../../components/BaseScreen';
import { Button } from '../../../components/Button';
import { Icon } from '../../../components/icons';
import { colors } from '../../../config/theme';
import { useTranslation } from '../../../i18n/i18n';
import type { ScreenProps } from '../../../routing/appRoutes';
import { resetRoot, walletTabParams } from '../../../routing/navigationRef';
import { useAuthStore } from '../../../stores/AuthStore';
import { useGoToSignIn } from '../../../stores/useSignInHandoff';
import { pageLook, PageTitle } from '../bookingParts';
import { useAppRoot } from './useLeaveToAppRoot';

/** Confirms the answer, with buttons to the bookings or the sign-in. */
export function RSVPSuccessScreen({ route }: ScreenProps<'RSVPSuccess'>) {
  const { t } = useTranslation();
  const { isAuthenticated } = useAuthStore();
  const appRoot = useAppRoot();
  const goToSignIn = useGoToSignIn();
  const isComing = route.params?.response === 'yes';

  // Users who haven't finished signing up have no wallet yet, and continue the sign-up.
  const showBookings = () =>
    appRoot === 'Main' ? resetRoot('Wallet', walletTabParams('bookings')) : resetRoot('Auth');

  return (
    <BaseScreen withPadding={false}>
      <ScrollView contentContainerStyle={look.words}>
        <Icon name="checkmark-circle-outline" size={120} color={colors.status.active} />
        <PageTitle>{t('rsvp.success.title')}</PageTitle>
        <Text style={[pageLook.text, look.message]}>
          {isComing ? t('rsvp.success.yesMessage') : t('rsvp.success.noMessage')}
        </Text>
      </ScrollView>
      <View style={look.buttons}>
        {isAuthenticated && (
          <Button variant="light" title={t('rsvp.success.goToApp')} onPress={showBookings} />
        )}
        {isComing && !isAuthenticated && (
          <Button variant="light" title={t('rsvp.success.signIn')} onPress={goToSignIn} />
        )}
        {!isComing && <Button title={t('rsvp.success.close')} onPress={() => resetRoot(appRoot)} />}
      </View>
    </BaseScreen>
  );
}

const look = StyleSheet.create({
  words: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: 12, padding: 32 },
  message: { textAlign: 'center' },
  buttons: { gap: 12, padding: 24 },
});
