/*
 * Puts the wallet together: header, tab pills and the screen of the active tab, all driven by a
 * single tab state. That state follows both the user's taps and the route's parameters, whichever
 * came last. The code dialog is opened from the header but rendered beside the tabs, so its
 * visibility doesn't depend on the tab.
 */
import { useRoute, type RouteProp } from '@react-navigation/native';
import { useState } from 'react';

import { RequireAccount } from '../../components/auth/RequireAccount';
import { BaseScreen } from '../../components/BaseScreen';
import { useTranslation } from '../../i18n/i18n';
import { navigate } from '../../routing/navigationRef';
import type { WalletRoutes, WalletTab } from '../../routing/routes/wallet';
import { BookingsScreen } from '../bookings/BookingsScreen';
import { NameYourPriceScreen } from '../pricing/NameYourPriceScreen';
import { TicketsScreen } from '../tickets/TicketsScreen';
import { useWalletCounts } from './useWalletCounts';
import { BenefitsScreen } from './vouchers/BenefitsScreen';
import { useVoucherRedemption } from './vouchers/useVoucherRedemption';
import { VoucherRedemptionModal } from './vouchers/VoucherRedemptionModal';
import { WalletHeader } from './WalletHeader';
import { WALLET_TABS, WalletTabPills } from './WalletTabPills';

/** The user's tickets, benefits and bookings. Guests see a prompt to sign in. */
export function WalletScreen() {
  const { t } = useTranslation();
  return (
    <RequireAccount title={t('auth.joinUsNow')} description={t('auth.joinUsDescription')}>
      <Wallet />
    </RequireAccount>
  );
}

/** The active tab: the one selected last, by the user or by the route's parameters. */
function useActiveTab() {
  const { params } = useRoute<RouteProp<WalletRoutes, 'Wallet'>>();
  const [activeTab, setActiveTab] = useState<WalletTab>('tickets');
  // Combines both parameters, so that asking for the same tab again counts as new if
  // `tabRequestedAt` differs. After 'benefits 1' the user may tap on tickets, and 'benefits 2'
  // still leads back to benefits.
  const request = `${params?.initialTab} ${params?.tabRequestedAt}`;
  const [lastRequest, setLastRequest] = useState<string>();
  // Setting state during rendering makes React render again at once, before the old tab's screen
  // is drawn. The request must be stored too, or the condition would stay true and the rendering
  // would never settle.
  if (request !== lastRequest) {
    setLastRequest(request);
    // A missing or unknown tab name keeps the current tab. On the first render without parameters,
    // that is 'tickets'.
    setActiveTab(WALLET_TABS.find((tab) => tab === params?.initialTab) ?? activeTab);
  }
  return [activeTab, setActiveTab] as const;
}

/**
 * A component of its own, so that its hooks run only when `RequireAccount` renders its children.
 */
function Wallet() {
  const { t } = useTranslation();
  const [activeTab, setActiveTab] = useActiveTab();
  const counts = useWalletCounts();
  const [isEnteringCode, setEnteringCode] = useState(false);
  const { submitting, handleRedeemSubmit } = useVoucherRedemption();

  // Only the active tab's screen is mounted. Local state in the others is lost on a switch, so
  // anything that must survive has to live elsewhere.
  return (
    <BaseScreen
      withPadding={false}
      edges={['left', 'right', 'bottom']}
      testID="wallet-screen"
      accessibilityLabel="wallet-screen"
    >
      <WalletHeader
        title={t('navigation.myWallet')}
        activeTab={activeTab}
        upgradeLabel={t('topUp.upgradeTicket')}
        hasTickets={counts.tickets > 0}
        onRedeem={() => setEnteringCode(true)}
        onUpgrade={() => navigate('TopUpTicketSelect')}
      />
      <WalletTabPills activeTab={activeTab} counts={counts} onSelect={setActiveTab} />
      {activeTab === 'tickets' && <TicketsScreen />}
      {activeTab === 'benefits' && <BenefitsScreen />}
      {activeTab === 'bookings' && <BookingsScreen />}
      {activeTab === 'pricing' && <NameYourPriceScreen />}
      <VoucherRedemptionModal
        visible={isEnteringCode}
        onClose={() => setEnteringCode(false)}
        onSubmit={handleRedeemSubmit}
        submitting={submitting}
      />
    </BaseScreen>
  );
}
