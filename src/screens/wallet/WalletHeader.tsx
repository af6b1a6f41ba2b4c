/*
 * Draws the wallet's top bar: the title and, at the right end, the one action that suits the
 * active tab. It holds no state, and passes taps to the callbacks of the screen around it.
 * Benefits offer the entry of a code and tickets offer the upgrade, while the other tabs show the
 * title alone.
 */
import { StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import Svg, { Circle, Path } from 'react-native-svg';

import { Touchable } from '../../components/Touchable';
import { font } from '../../config/fonts';
import { colors } from '../../config/theme';
import { useTranslation } from '../../i18n/i18n';
import type { WalletTab } from '../../routing/routes/wallet';

interface WalletHeaderProps {
  title: string;
  /** Decides which action is shown at the right end. */
  activeTab: WalletTab;
  upgradeLabel: string;
  /** Upgrades need an existing ticket. */
  hasTickets: boolean;
  /**
   * Can be called only while the benefits tab is active.
   */
  onRedeem: () => void;
  /**
   * Not called while `hasTickets` is false, because the button is then disabled but still visible.
   */
  onUpgrade: () => void;
}

/**
 * Hidden from screen readers, so the control around it must carry the label.
 */
export const RedeemCodeIcon = () => (
  <Svg width={32} height={32} viewBox="0 0 32 32" fill="none" aria-hidden>
    <Circle cx={16} cy={16} r={15.5} stroke={colors.text.subtle} />
    <Path
      d="M16 10v12M10 16h12"
      stroke={colors.text.inverse}
      strokeWidth={1.5}
      strokeLinecap="round"
    />
  </Svg>
);

export function WalletHeader({
  title,
  activeTab,
  upgradeLabel,
  hasTickets,
  onRedeem,
  onUpgrade,
}: WalletHeaderProps) {
  const { t } = useTranslation();
  // The bar itself keeps clear of the status bar, because the wallet screen leaves the top edge
  // out of its own insets. An inset of 47 gives a top padding of 59.
  const insets = useSafeAreaInsets();
  return (
    <View style={[look.bar, { paddingTop: insets.top + 12 }]}>
      <Text style={look.title} numberOfLines={1} role="heading">
        {title}
      </Text>
      {activeTab === 'benefits' && (
        <Touchable
          onPress={onRedeem}
          hitSlop={8}
          aria-label={t('wallet.voucherCodeSubtitle')}
          testID="wallet-redeem"
        >
          <RedeemCodeIcon />
        </Touchable>
      )}
      {activeTab === 'tickets' && (
        <Touchable
          style={[look.upgrade, !hasTickets && look.disabled]}
          onPress={onUpgrade}
          disabled={!hasTickets}
        >
          <Text style={[look.upgradeLabel, !hasTickets && look.disabledLabel]} numberOfLines={2}>
            {upgradeLabel}
          </Text>
        </Touchable>
      )}
    </View>
  );
}

/**
 * The title doesn't shrink but the upgrade button does, so a long translation wraps to a second
 * line in the button before it costs the title any width. The `disabled` styles come last where
 * they are used, because they must override the border and text colours.
 */
const look = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 16,
    paddingBottom: 12,
    paddingHorizontal: 20,
    borderBottomWidth: 1,
    borderBottomColor: colors.border.line,
    backgroundColor: colors.background.header,
  },
  title: {
    flexShrink: 0,
    ...font('display', 35, 44),
    color: colors.text.inverse,
  },
  upgrade: {
    flexShrink: 1,
    minHeight: 40,
    justifyContent: 'center',
    paddingHorizontal: 14,
    borderWidth: 1,
    borderColor: colors.text.inverse,
    borderRadius: 99,
  },
  upgradeLabel: { ...font('medium', 12, 16), color: colors.text.inverse, textAlign: 'center' },
  disabled: { opacity: 0.5, borderColor: colors.text.secondary },
  disabledLabel: { color: colors.text.secondary },
});
