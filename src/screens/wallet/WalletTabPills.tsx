/*
 * Shows the wallet's tabs as a row of pills with their counts, and scrolls the row so that the
 * active pill sits in the middle where possible. Each pill reports its position once it is laid
 * out. The scroll offset is derived from these positions, the active tab and the window's width,
 * and an effect applies it.
 */
import { useEffect, useRef, useState, type ComponentRef, type ComponentType } from 'react';
import { ScrollView, StyleSheet, Text, useWindowDimensions, type ViewProps } from 'react-native';

import { Touchable } from '../../components/Touchable';
import { font } from '../../config/fonts';
import { colors } from '../../config/theme';
import { useTranslation } from '../../i18n/i18n';
import type { TextKey } from '../../i18n/textKeys';
import type { WalletTab } from '../../routing/routes/wallet';
import {
  MyBenefitsPillIcon,
  MyBookingsPillIcon,
  MyTicketsPillIcon,
  NameYourPricePillIcon,
} from './pillIcons';

type PillIcon = ComponentType<{ color: string }>;

/**
 * The order of the entries is the order of the tabs on screen. The `Record` type makes the
 * compiler demand an entry for each new `WalletTab`.
 */
const PILLS: Record<WalletTab, { label: TextKey; icon: PillIcon }> = {
  tickets: { label: 'wallet.myTickets', icon: MyTicketsPillIcon },
  benefits: { label: 'wallet.myBenefits', icon: MyBenefitsPillIcon },
  bookings: { label: 'wallet.myBookings', icon: MyBookingsPillIcon },
  pricing: { label: 'wallet.nameYourPrice', icon: NameYourPricePillIcon },
};

/**
 * Also used by the wallet screen to validate a tab name from the route.
 */
export const WALLET_TABS = Object.keys(PILLS) as WalletTab[];

interface WalletTabPillsProps {
  activeTab: WalletTab;
  /**
   * A count of zero is not shown: 3 tickets add ' (3)' to the label, 0 add nothing.
   */
  counts: Record<WalletTab, number>;
  onSelect: (tab: WalletTab) => void;
}

/** The wallet's tabs. The row is wider than a phone, and scrolls to keep the active tab visible. */
export function WalletTabPills({ activeTab, counts, onSelect }: WalletTabPillsProps) {
  const { t } = useTranslation();
  const { width } = useWindowDimensions();
  const row = useRef<ComponentRef<typeof ScrollView>>(null);
  // The middle of each pill, measured from the start of the scrolled content. It is filled by
  // `onLayout`, where the update builds on the previous state because several pills may report
  // before the next render.
  const [centres, setCentres] = useState<Partial<Record<WalletTab, number>>>({});
  // In a window 390 wide, a pill with its centre at 360 gives 360 - 195 = 165. One at 70 would
  // give a negative offset, so the row stays at 0, as it does before the pill has been measured.
  const offset = Math.max(0, (centres[activeTab] ?? 0) - width / 2);
  // Depends on the offset alone, so that other renders don't undo the user's own scrolling.
  useEffect(() => {
    row.current?.scrollTo({ x: offset });
  }, [offset]);

  return (
    <ScrollView
      ref={row}
      horizontal
      showsHorizontalScrollIndicator={false}
      style={look.row}
      contentContainerStyle={look.pills}
      role="tablist"
    >
      {WALLET_TABS.map((tab) => (
        <WalletTabPill
          key={tab}
          label={t(PILLS[tab].label) + (counts[tab] > 0 ? ` (${counts[tab]})` : '')}
          icon={PILLS[tab].icon}
          isActive={tab === activeTab}
          onPress={() => onSelect(tab)}
          onLayout={({ nativeEvent: { layout } }) =>
            setCentres((known) => ({ ...known, [tab]: layout.x + layout.width / 2 }))
          }
          testID={`wallet-tab-${tab}`}
        />
      ))}
    </ScrollView>
  );
}

interface WalletTabPillProps extends Pick<ViewProps, 'onLayout' | 'testID'> {
  label: string;
  icon: PillIcon;
  isActive: boolean;
  onPress: () => void;
}

/**
 * `icon` is renamed because JSX takes only capitalised names for components.
 */
export function WalletTabPill({ label, icon: Icon, isActive, ...props }: WalletTabPillProps) {
  const color = isActive ? colors.text.dark : colors.text.secondary;
  return (
    <Touchable
      {...props}
      style={[look.pill, isActive && look.active]}
      hitSlop={4}
      role="tab"
      aria-selected={isActive}
    >
      <Icon color={color} />
      <Text style={[look.label, { color }]}>{label}</Text>
    </Touchable>
  );
}

/**
 * Without the zero `flexGrow`, the scroll view would take up free height below the pills. The gap
 * of 8 leaves room for the `hitSlop` of 4 on both neighbours, so their touch areas meet but don't
 * overlap.
 */
const look = StyleSheet.create({
  row: { flexGrow: 0, flexShrink: 0 },
  pills: { gap: 8, paddingTop: 14, paddingBottom: 8, paddingHorizontal: 20 },
  pill: {
    minHeight: 36,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    paddingHorizontal: 14,
    borderWidth: 1,
    borderColor: colors.border.control,
    borderRadius: 99,
    backgroundColor: colors.background.panel,
  },
  active: { borderColor: colors.border.focused, backgroundColor: colors.background.card },
  label: font('semibold', 13, 18),
});
