import { memo } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { QrGlyphIcon } from '../../../components/qr/QrGlyphIcon';
import { RemoteImage } from '../../../components/RemoteImage';
import { Touchable } from '../../../components/Touchable';
import { font } from '../../../config/fonts';
import { colors } from '../../../config/theme';
import { useTranslation } from '../../../i18n/i18n';
import { richTextPlain } from '../../../services/content/cms/cmsText';
import type { WalletVoucher } from '../../../services/wallet/walletVoucher';
import { formatVoucherDate } from '../walletTexts';
import { BrandMark, RemainingPoints } from './voucherParts';

interface VoucherItemProps {
  voucher: WalletVoucher;
  onPress: (voucher: WalletVoucher) => void;
}

/** The list item of a coupon or points card, in the shape of a ticket stub. */
export const VoucherItem = memo(function VoucherItem({ voucher, onPress }: VoucherItemProps) {
  const { t } = useTranslation();
  const description = richTextPlain(voucher.description);
  return (
    <Touchable style={look.stub} onPress={() => onPress(voucher)} testID="voucher-item">
      <View style={look.card}>
        <RemoteImage uri={voucher.imageUrl} contentFit="contain" style={look.picture} />
        <View style={look.words}>
          <BrandMark url={voucher.brandMarkUrl} />
          <Text style={look.title} numberOfLines={1}>
            {voucher.title}
          </Text>
          {description !== '' && (
            <Text style={look.description} numberOfLines={1}>
              {description}
            </Text>
          )}
          <View style={look.foot}>
            {voucher.validUntil !== '' && (
              <Text style={look.badge}>
                {`${t('wallet.useBefore')} ${formatVoucherDate(voucher.validUntil)}`}
              </Text>
            )}
            <View style={look.corner}>
              {voucher.kind === 'monetary' ? (
                <RemainingPoints voucher={voucher} />
              ) : (
                <View style={look.uses}>
                  <Text style={look.usesLeft}>{voucher.isRedeemed ? '0' : '1'}</Text>
                  <QrGlyphIcon width={20} height={20} />
                </View>
              )}
            </View>
          </View>
        </View>
      </View>
      <View style={[look.notch, { top: -NOTCH / 2 }]} />
      <View style={[look.notch, { bottom: -NOTCH / 2 }]} />
    </Touchable>
  );
});

const NOTCH = 16;
const OUTLINE = { borderWidth: 1, borderColor: colors.border.dark };

const look = StyleSheet.create({
  // Clips the notches, which are full circles, to half circles.
  stub: { overflow: 'hidden' },
  card: {
    ...OUTLINE,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    padding: 14,
    borderRadius: 16,
    backgroundColor: colors.background.secondary,
  },
  notch: {
    ...OUTLINE,
    position: 'absolute',
    alignSelf: 'center',
    width: NOTCH,
    height: NOTCH,
    borderRadius: NOTCH / 2,
    backgroundColor: colors.background.primary,
  },
  picture: { width: 88, height: 88, borderRadius: 10, backgroundColor: colors.background.well },
  words: { flex: 1, alignSelf: 'stretch', gap: 2 },
  title: { ...font('semibold', 16, 22), color: colors.text.inverse },
  description: { ...font('regular', 12, 17), color: colors.text.subtle },
  foot: { flexGrow: 1, flexDirection: 'row', alignItems: 'flex-end', gap: 8, paddingTop: 4 },
  badge: {
    ...font('medium', 10, 14),
    flexShrink: 1,
    paddingVertical: 3,
    paddingHorizontal: 7,
    borderRadius: 6,
    backgroundColor: '#2E2A2B',
    color: colors.text.primary,
    textTransform: 'uppercase',
  },
  corner: { flexGrow: 1, alignItems: 'flex-end' },
  uses: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  usesLeft: { ...font('displaySemibold', 22.5, 26), color: colors.text.primary },
});
