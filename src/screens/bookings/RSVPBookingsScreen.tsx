import { StyleSheet } from 'react-native';

import { RequireAccount } from '../../components/auth/RequireAccount';
import { BaseScreen } from '../../components/BaseScreen';
import { TZYFooter } from '../../components/cms/PoweredByLogo';
import { ScreenHeader } from '../../components/ScreenHeader';
import { useTranslation } from '../../i18n/i18n';
import type { ScreenProps } from '../../routing/appRoutes';
import { navigate } from '../../routing/navigationRef';
import { BookingsScreen } from './BookingsScreen';

/** The bookings as a screen, for links and notices. An invitation that they name comes first. */
export function RSVPBookingsScreen({ route }: ScreenProps<'RSVPBookings'>) {
  const { t } = useTranslation();
  return (
    <RequireAccount>
      <BaseScreen withPadding={false}>
        <ScreenHeader title={t('rsvp.rsvpAndBookings')} onBackPress={() => navigate('Home')} />
        <BookingsScreen focusInviteId={route.params?.inviteId} />
        <TZYFooter style={look.footer} />
      </BaseScreen>
    </RequireAccount>
  );
}

const look = StyleSheet.create({ footer: { marginVertical: 12 } });
