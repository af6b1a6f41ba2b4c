import { StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { Button } from '../../../components/Button';
import { CmsRichText } from '../../../components/cms/CmsRichText';
import { font } from '../../../config/fonts';
import { colors, spacing } from '../../../config/theme';
import { useTranslation } from '../../../i18n/i18n';
import type { Translate } from '../../../i18n/textKeys';
import type { ScreenProps } from '../../../routing/appRoutes';
import { navigate } from '../../../routing/navigationRef';
import { hasRichText } from '../../../services/content/cms/cmsText';
import {
  canShowMonetaryScanAndPay,
  getMonetaryScanAndPayBlockReason,
  isMonetaryScanAndPayEnabled,
} from '../../../services/wallet/pointsCards';
import { timeUntil, type WalletVoucher } from '../../../services/wallet/walletVoucher';
import { formatCardDate, toBulletLines, usageDates } from '../walletTexts';
import {
  BrandMark,
  BulletLines,
  Fact,
  RemainingPoints,
  VoucherPage,
  VoucherTermsBody,
  voucherTermsBodyStyle,
  VoucherTermsCard,
} from './voucherParts';

/** The page of a points card, from the record in the route's parameters, with a button to pay. */
export function MonetaryVoucherDetailScreen({ route }: ScreenProps<'MonetaryVoucherDetail'>) {
  const { voucher } = route.params;
  const { description, termsAndConditions: terms, location } = voucher;
  const { t } = useTranslation();
  const period = usageDates(voucher).map(formatCardDate).join('-');
  const descriptionLines = typeof description === 'string' ? toBulletLines(description) : [];
  const termsLines = typeof terms === 'string' ? toBulletLines(terms) : [];
  const isDescriptionRich = Array.isArray(description) && hasRichText(description);
  const areTermsRich = Array.isArray(terms) && terms.length > 0;

  return (
    <VoucherPage
      imageUrl={voucher.imageUrl}
      margin={spacing.lg}
      footer={canShowMonetaryScanAndPay(voucher) ? <PayFooter voucher={voucher} /> : undefined}
    >
      <View style={look.head}>
        <BrandMark url={voucher.brandMarkUrl} />
        <Text style={look.title} role="heading">
          {voucher.title}
        </Text>
        <RemainingPoints voucher={voucher} />
      </View>
      {(isDescriptionRich || descriptionLines.length > 0) && (
        <Fact label={t('wallet.description')}>
          {isDescriptionRich && <CmsRichText value={description} color={colors.text.primary} />}
          <BulletLines lines={descriptionLines} />
        </Fact>
      )}
      {location !== '' && <Fact label={t('wallet.location')}>{location}</Fact>}
      {period !== '' && <Fact label={t('wallet.usagePeriod')}>{period}</Fact>}
      {(areTermsRich || termsLines.length > 0) && (
        <VoucherTermsCard>
          {areTermsRich && <VoucherTermsBody value={terms} textStyle={voucherTermsBodyStyle} />}
          <BulletLines lines={termsLines} />
        </VoucherTermsCard>
      )}
    </VoucherPage>
  );
}

function whyNotNow(voucher: WalletVoucher, t: Translate): string {
  if (timeUntil(voucher.validFrom) > 0) {
    return t('payByPoints.scanAvailableFrom', { date: formatCardDate(voucher.validFrom) });
  }
  const isExpired = getMonetaryScanAndPayBlockReason(voucher) === 'expired';
  return t(isExpired ? 'payByPoints.scanExpired' : 'payByPoints.cardEventOnly');
}

function PayFooter({ voucher }: { voucher: WalletVoucher }) {
  const { t } = useTranslation();
  const insets = useSafeAreaInsets();
  const canPay = isMonetaryScanAndPayEnabled(voucher);
  return (
    <View style={[look.footer, { paddingBottom: Math.max(insets.bottom, spacing.md) }]}>
      <Button
        variant="light"
        title={t('payByPoints.scanAndPayButton')}
        disabled={!canPay}
        onPress={() => navigate('ScanVendorQr', { lockedVoucherId: voucher.id })}
      />
      {!canPay && <Text style={look.hint}>{whyNotNow(voucher, t)}</Text>}
    </View>
  );
}

const look = StyleSheet.create({
  head: { gap: 6 },
  title: { ...font('semibold', 18, 30), color: colors.text.inverse },
  footer: { gap: 8, paddingTop: 12, paddingHorizontal: spacing.lg },
  hint: { ...font('regular', 12, 17), color: colors.text.secondary, textAlign: 'center' },
});
