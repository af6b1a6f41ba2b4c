import type { PropsWithChildren } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';

import { BaseScreen } from '../../../components/BaseScreen';
import { Button } from '../../../components/Button';
import { PointsAmount } from '../../../components/points/PointsAmount';
import { ScreenHeader } from '../../../components/ScreenHeader';
import { font } from '../../../config/fonts';
import { colors } from '../../../config/theme';
import { useTranslation } from '../../../i18n/i18n';
import { useBackKey } from '../../../platform/useBackKey';
import type { ScreenProps } from '../../../routing/appRoutes';
import { resetRoot } from '../../../routing/navigationRef';
import type { WalletHistoryEntry } from '../../../services/wallet/walletService';
import { firstText } from '../../../utils/text';
import { formatPayTimestamp } from '../walletTexts';
import { BalanceHeading, CardRow } from './CardChoice';
import { describeMovement } from './movement';

const goHome = () => resetRoot('Home');

/** The receipt of a payment, to show to the booth's staff. Every exit leads to the home screen. */
export function PayByPointsReceiptScreen({ route: { params } }: ScreenProps<'PayByPointsReceipt'>) {
  const { t } = useTranslation();
  const { chargeId, amount, currency, merchantName, voucherId, remainingBalance } = params;
  useBackKey(goHome);
  return (
    <Receipt
      title={t('payByPoints.receiptTitle')}
      onBack={goHome}
      entry={{ id: chargeId, direction: 'debit', amount, currency, created_at: params.createdAt }}
      merchantName={merchantName}
    >
      <BalanceHeading />
      {voucherId !== '' && remainingBalance !== undefined && (
        <CardRow
          card={{
            voucher_id: voucherId,
            cached_balance: remainingBalance,
            currency,
            name: firstText(params.voucherDisplay, merchantName),
            logoUrl: params.voucherLogoUrl,
          }}
          showName={false}
        />
      )}
    </Receipt>
  );
}

/** Shows a history entry as a receipt. */
export function PointsHistoryDetailScreen({ route }: ScreenProps<'PointsHistoryDetail'>) {
  const { t } = useTranslation();
  const { item, merchantName } = route.params;
  return <Receipt title={t('payByPoints.historyTitle')} entry={item} merchantName={merchantName} />;
}

interface ReceiptProps {
  title: string;
  onBack?: () => void;
  entry: WalletHistoryEntry;
  merchantName: string;
}

/** `children` are shown above the button. */
function Receipt({
  title,
  onBack,
  entry,
  merchantName,
  children,
}: PropsWithChildren<ReceiptProps>) {
  const { t } = useTranslation();
  const { isPayment, points, prefix, color, shortId } = describeMovement(entry);
  const time = formatPayTimestamp(entry.created_at);
  return (
    <BaseScreen withPadding={false} testID="points-receipt">
      <ScreenHeader title={title} onBackPress={onBack} />
      <ScrollView contentContainerStyle={look.facts}>
        <Text style={look.lead}>
          {t(isPayment ? 'payByPoints.youPaid' : 'payByPoints.youReceived')}
        </Text>
        <PointsAmount
          amount={points}
          prefix={prefix}
          iconSize={28}
          textStyle={[look.points, { color }]}
        />
        <Text style={look.name} numberOfLines={1}>
          {merchantName}
        </Text>
        <Text style={look.fact} numberOfLines={1}>
          {t('payByPoints.transactionId')} <Text style={look.id}>{shortId}</Text>
        </Text>
        {time !== '' && (
          <Text style={look.fact} numberOfLines={1}>
            {time}
          </Text>
        )}
      </ScrollView>
      <View style={look.footer}>
        {children}
        <Button variant="light" title={t('payByPoints.backToHome')} onPress={goHome} />
      </View>
    </BaseScreen>
  );
}

const look = StyleSheet.create({
  facts: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: 8, padding: 20 },
  lead: { ...font('medium', 16, 22), color: colors.text.primary },
  points: font('displaySemibold', 35, 44),
  name: { ...font('semibold', 20, 28), marginBottom: 12, color: colors.text.inverse },
  fact: { ...font('regular', 14, 20), color: colors.text.subtle, fontVariant: ['tabular-nums'] },
  id: { ...font('semibold', 14, 20), color: colors.text.inverse },
  footer: { gap: 12, paddingVertical: 16, paddingHorizontal: 20 },
});
