import type { PropsWithChildren, ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { CmsRichText } from '../../../components/cms/CmsRichText';
import { DetailHeroLayout } from '../../../components/DetailHeroLayout';
import { PointsAmount } from '../../../components/points/PointsAmount';
import { RemoteImage } from '../../../components/RemoteImage';
import { font } from '../../../config/fonts';
import { borderRadius, colors, spacing } from '../../../config/theme';
import { useTranslation } from '../../../i18n/i18n';
import { monetaryTitleParts } from '../../../services/wallet/pointsCards';
import type { WalletVoucher } from '../../../services/wallet/walletVoucher';
import { brandMarkSize } from '../../../utils/brandMark';

/** Shared parts of the pages and list items of coupons and points cards. */

interface VoucherPageProps {
  imageUrl: string | null;
  /** The space on both sides of the content. */
  margin: number;
  footer?: ReactNode;
}

export const VoucherPage = ({
  imageUrl,
  margin,
  footer,
  children,
}: PropsWithChildren<VoucherPageProps>) => (
  <DetailHeroLayout
    imageUrl={imageUrl}
    imageContentFit="contain"
    contentSheetStyle={imageUrl !== null && look.outline}
    contentInnerStyle={{ paddingHorizontal: margin }}
    footer={footer}
  >
    <View style={look.content}>{children}</View>
  </DetailHeroLayout>
);

export const BrandMark = ({ url }: { url: string | undefined }) =>
  url === undefined ? null : (
    <RemoteImage uri={url} contentFit="contain" contentPosition="left" style={brandMarkSize(url)} />
  );

export function RemainingPoints({ voucher }: { voucher: WalletVoucher }) {
  const { t } = useTranslation();
  const { points } = monetaryTitleParts(voucher.cachedBalance, voucher.currency);
  return (
    <View>
      <PointsAmount amount={points} iconSize={18} textStyle={look.points} />
      <Text style={look.remaining}>{t('wallet.remaining')}</Text>
    </View>
  );
}

/** A heading with text or other content below it. */
export const Fact = ({ label, children }: PropsWithChildren<{ label: string }>) => (
  <View style={look.fact}>
    <Text style={look.label} role="heading">
      {label}
    </Text>
    {typeof children === 'string' ? <Text style={look.body}>{children}</Text> : children}
  </View>
);

export const BulletLines = ({ lines }: { lines: string[] }) =>
  lines.map((line, index) => (
    <View key={index} style={look.bulletLine}>
      <Text style={look.body}>•</Text>
      <Text style={[look.body, look.bulletText]}>{line}</Text>
    </View>
  ));

export function VoucherTermsCard({ children }: PropsWithChildren) {
  const { t } = useTranslation();
  return (
    <View style={look.terms}>
      <Text style={look.termsHeading} role="heading">
        {t('wallet.termsAndConditions')}
      </Text>
      {children}
    </View>
  );
}

export const VoucherTermsBody = CmsRichText;

export const voucherTermsBodyStyle = { ...font('regular', 14, 22), color: colors.text.primary };

const EDGE = 'rgba(255, 255, 255, 0.28)';

const look = StyleSheet.create({
  outline: { borderColor: EDGE, borderLeftWidth: 1, borderRightWidth: 1 },
  content: { paddingTop: spacing.sm, paddingBottom: spacing.lg },
  points: { ...font('displaySemibold', 22.5, 26), color: colors.text.primary },
  remaining: { ...font('regular', 11, 14), color: colors.text.subtle },
  fact: { gap: 4, marginTop: spacing.md },
  label: { ...font('semibold', 14, 20), color: colors.text.subtle },
  body: voucherTermsBodyStyle,
  bulletLine: { flexDirection: 'row', gap: 8 },
  bulletText: { flex: 1 },
  terms: {
    marginTop: spacing.md,
    padding: 15,
    borderRadius: borderRadius.lg,
    backgroundColor: colors.background.well,
  },
  termsHeading: { ...font('semibold', 14, 20), marginBottom: 5, color: colors.text.primary },
});
