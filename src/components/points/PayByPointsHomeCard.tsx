import { StyleSheet, Text, View } from 'react-native';

import { font } from '../../config/fonts';
import { renewQueries } from '../../config/queryClient';
import { QUERY_KEYS } from '../../config/queryKeys';
import { borderRadius, colors } from '../../config/theme';
import { useTranslation } from '../../i18n/i18n';
import { navigate } from '../../routing/navigationRef';
import { useAuthStore } from '../../stores/AuthStore';
import { useTutorialTargetRef } from '../../stores/TutorialStore';
import { usePointsCards } from '../../stores/usePointsCards';
import { formatMoneyAmount, majorFromPts, minorToPts } from '../../utils/money';
import { PointsHistoryIcon, TopUpTokensIcon, UpgradeActionIcon } from '../actionIcons';
import { useOpenUpgrades } from '../commerce/useOpenUpgrades';
import { Touchable } from '../Touchable';
import { useOnScreenFocus } from '../useOnScreenFocus';
import { CardButton, cardLook } from './cardParts';
import { PointsAmount } from './PointsAmount';
import { TavoIcon } from './TavoIcon';

interface PayByPointsHomeCardProps {
  /** True on the home screen, whose card the tutorial points to. The profile shows the card too. */
  isTutorialTarget?: boolean;
}

/** The user's points for the active event, with buttons to use them. Guests don't see it. */
export function PayByPointsHomeCard(props: PayByPointsHomeCardProps) {
  return useAuthStore().isAuthenticated ? <PointsCard {...props} /> : null;
}

function PointsCard({ isTutorialTarget = false }: PayByPointsHomeCardProps) {
  const { t } = useTranslation();
  const openUpgrades = useOpenUpgrades();
  const payTarget = useTutorialTargetRef(isTutorialTarget ? 'pay-by-points' : undefined);
  const actionsTarget = useTutorialTargetRef(isTutorialTarget ? 'top-nav' : undefined);

  const { cards, isKnown } = usePointsCards({ staleTime: 60_000, retry: 1 });
  // Points that were bought with a slow payment arrive later.
  useOnScreenFocus(() => renewQueries(QUERY_KEYS.activeWalletEventId, QUERY_KEYS.walletCardsRoot));
  // Rounded down per card, because a payment can't combine the remainders of several cards.
  const points = cards.reduce(
    (sum, card) => sum + minorToPts(card.cached_balance, card.currency),
    0,
  );

  const actions = [
    [
      TopUpTokensIcon,
      30,
      'topUp.pointsScreenTitle',
      () => navigate('TopUpList', { mode: 'points' }),
    ],
    [UpgradeActionIcon, 26, 'payByPoints.actionUpgrade', () => void openUpgrades()],
    [PointsHistoryIcon, 26, 'payByPoints.viewPointsHistory', () => navigate('PointsHistory')],
  ] as const;

  return (
    <View style={cardLook.card} testID="points-home-card">
      <View style={look.pay} testID="points-home-pay" {...payTarget}>
        <View>
          <Text style={cardLook.title} role="heading">
            {t('payByPoints.homeTitle')}
          </Text>
          {cards.length > 0 && (
            <Text style={look.hint}>{t('payByPoints.acrossTickets', { count: cards.length })}</Text>
          )}
        </View>
        <View style={look.pill}>
          <PointsAmount
            // A 0 would look as if the points were gone.
            amount={isKnown ? points : '–'}
            iconSize={24}
            gap={4}
            rowHeight={25}
            textStyle={look.points}
          />
          <View style={look.conversion} accessible>
            <Text style={look.hint}>1</Text>
            <TavoIcon size={12} />
            <Text style={look.hint}>
              {t('payByPoints.conversionEquals', {
                amount: formatMoneyAmount(majorFromPts(1)),
                currency: cards[0]?.currency ?? 'HKD',
              })}
            </Text>
          </View>
        </View>
        <CardButton title={t('payByPoints.scanAndPay')} onPress={() => navigate('ScanVendorQr')} />
      </View>

      <View style={look.actions} testID="points-home-actions" {...actionsTarget}>
        {actions.map(([ActionIcon, size, label, onPress]) => (
          <Touchable key={label} style={look.action} onPress={onPress}>
            <View style={look.disc}>
              <ActionIcon width={size} height={size} color={colors.text.inverse} />
            </View>
            <Text
              style={look.actionLabel}
              numberOfLines={2}
              adjustsFontSizeToFit
              minimumFontScale={0.85}
            >
              {t(label)}
            </Text>
          </Touchable>
        ))}
      </View>
    </View>
  );
}

const look = StyleSheet.create({
  pay: { gap: 12 },
  hint: { ...font('regular', 13, 18), color: colors.text.tertiary },
  pill: {
    minHeight: 52,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: 20,
    borderRadius: borderRadius.full,
    backgroundColor: colors.background.raised,
  },
  points: { ...font('displaySemibold', 30), color: colors.text.inverse },
  conversion: { flexDirection: 'row', alignItems: 'center', gap: 2 },
  actions: { flexDirection: 'row', justifyContent: 'center', gap: 12 },
  action: { width: 80, alignItems: 'center', gap: 6 },
  disc: {
    width: 48,
    height: 48,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 24,
    backgroundColor: colors.background.raised,
  },
  actionLabel: { ...font('regular', 10, 13), color: colors.text.primary, textAlign: 'center' },
});
