import { RequireAccount } from '../../components/auth/RequireAccount';
import { BaseScreen } from '../../components/BaseScreen';
import { useTranslation } from '../../i18n/i18n';
import { navigate } from '../../routing/navigationRef';
import { listCards } from '../tickets/ticketBundles';
import { TicketsScreen } from '../tickets/TicketsScreen';
import { useMyTickets } from '../../stores/useMyTickets';
import { WalletHeader } from './WalletHeader';

/** All that the visitor holds. Guests hold nothing and are asked to join. */
export function WalletScreen() {
  return (
    <RequireAccount>
      <Wallet />
    </RequireAccount>
  );
}

function Wallet() {
  const { t } = useTranslation();
  const { tickets } = useMyTickets();
  return (
    <BaseScreen withPadding={false} edges={['left', 'right', 'bottom']} testID="wallet-screen">
      <WalletHeader
        title={t('navigation.myWallet')}
        upgradeLabel={t('topUp.upgradeTicket')}
        hasTickets={listCards(tickets).length > 0}
        onUpgrade={() => navigate('TopUpTicketSelect')}
      />
      <TicketsScreen />
    </BaseScreen>
  );
}
