import { StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import Svg, { Line } from 'react-native-svg';

import { CmsRichText } from '../../../components/cms/CmsRichText';
import { font } from '../../../config/fonts';
import { colors } from '../../../config/theme';
import { useTranslation } from '../../../i18n/i18n';
import type { ScreenProps } from '../../../routing/appRoutes';
import { formatVoucherDate, usageDates } from '../walletTexts';
import { GREEN, VoucherCode } from './VoucherCode';
import {
  Fact,
  VoucherPage,
  VoucherTermsBody,
  voucherTermsBodyStyle,
  VoucherTermsCard,
} from './voucherParts';

/** The page of a coupon, with its code for the counter. */
export function VoucherDetailScreen({ route }: ScreenProps<'VoucherDetail'>) {
  const { voucher } = route.params;
  const { t } = useTranslation();
  const { width } = useWindowDimensions();

  const period = usageDates(voucher).map(formatVoucherDate).join('—');
  return (
    <VoucherPage imageUrl={voucher.imageUrl} margin={Math.max(20, 0.05 * width)}>
      <Text style={look.title} role="heading">
        {voucher.title}
      </Text>
      <Text style={look.status}>
        {t(voucher.status === 'UNUSED' ? 'wallet.voucherAvailable' : 'wallet.voucherUsed')}
      </Text>
      <Fact label={t('wallet.description')}>
        <CmsRichText value={voucher.description} color={colors.text.primary} />
      </Fact>
      <Fact label={t('wallet.location')}>{voucher.location}</Fact>
      {period !== '' && <Fact label={t('wallet.usagePeriod')}>{period}</Fact>}
      <View style={look.rule}>
        <Svg width="100%" height={2} aria-hidden>
          <Line x1={0} y1={1} x2="100%" y2={1} stroke={colors.border.dark} strokeDasharray="6 5" />
        </Svg>
      </View>
      <VoucherCode voucher={voucher} />
      <VoucherTermsCard>
        <VoucherTermsBody value={voucher.termsAndConditions} textStyle={voucherTermsBodyStyle} />
      </VoucherTermsCard>
    </VoucherPage>
  );
}

const look = StyleSheet.create({
  title: { ...font('semibold', 20, 28), color: colors.text.inverse },
  status: { ...font('semibold', 13, 18), marginTop: 4, color: GREEN },
  rule: { marginVertical: 20 },
});
