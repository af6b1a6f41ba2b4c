import { useState } from 'react';
import { StyleSheet, Text, useWindowDimensions, View } from 'react-native';

import { Icon } from '../../../components/icons';
import { QrCode } from '../../../components/qr/QrCode';
import { QRCodeModal } from '../../../components/qr/QRCodeModal';
import { ScannedStamp } from '../../../components/qr/ScannedStamp';
import { Spinner } from '../../../components/Spinner';
import { Touchable } from '../../../components/Touchable';
import { font } from '../../../config/fonts';
import { colors } from '../../../config/theme';
import { useTranslation } from '../../../i18n/i18n';
import { ALERT } from '../../../platform/liveRegions';
import type { WalletVoucher } from '../../../services/wallet/walletVoucher';
import { firstText } from '../../../utils/text';
import { formatTimeLeft } from '../../../utils/time';
import { useVoucherCode } from './useVoucherCode';

export const GREEN = '#3DDC84';

/** A white card with a coupon's QR code, or its code as text. */
export function VoucherCode({ voucher }: { voucher: WalletVoucher }) {
  const { t } = useTranslation();
  const { width } = useWindowDimensions();
  const { code, secondsLeft, isLoading, isSignedOut, isScanned, renew } = useVoucherCode(voucher);
  const [isEnlarged, setEnlarged] = useState(false);

  const isPartners = voucher.type === 'external';
  const qrText = code?.displayType === 'qr_code' ? code.qrCode : '';
  const qrSize = Math.min(180, 0.45 * width);
  const side = Math.min(240, 0.6 * width);

  const draw = () => {
    if (isLoading) return <Spinner color={colors.text.dark} />;
    if (!code) {
      return (
        <Touchable style={look.content} onPress={renew}>
          <Icon name="refresh-circle-outline" size={32} color={colors.text.secondary} />
          <Text style={look.error} {...ALERT}>
            {isSignedOut
              ? t('booking.sessionExpired')
              : t('wallet.qrLoadError', 'Could not load QR code. Tap to retry.')}
          </Text>
        </Touchable>
      );
    }
    if (qrText === '') {
      return (
        <Text style={[look.content, look.code]}>
          {firstText(code.code, code.qrCode, 'No Code')}
        </Text>
      );
    }
    const words = !isPartners || code.showCode ? (code.code ?? '') : '';
    return (
      <Touchable style={look.content} onPress={() => setEnlarged(true)} disabled={isScanned}>
        <QrCode text={qrText} size={qrSize} />
        {words !== '' && (
          <Text
            style={[
              look.code,
              isPartners && { maxWidth: qrSize },
              isPartners && words.length > 18 && look.longCode,
            ]}
          >
            {words}
          </Text>
        )}
        {!isPartners && secondsLeft > 0 && (
          <Text style={look.countdown}>Refreshing in {formatTimeLeft(secondsLeft)}</Text>
        )}
      </Touchable>
    );
  };

  return (
    <View
      style={[look.card, { minWidth: side, minHeight: side, maxWidth: width - 80 }]}
      testID="voucher-code"
    >
      {draw()}
      {isScanned && (
        <ScannedStamp fadeMs={300} friction={4} style={look.stamp}>
          <Icon name="checkmark-circle" size={80} color={GREEN} />
          <Text style={look.used} {...ALERT}>
            {t('wallet.voucherUsed')}
          </Text>
        </ScannedStamp>
      )}
      {qrText !== '' && (
        <QRCodeModal
          visible={isEnlarged}
          onClose={() => setEnlarged(false)}
          qrData={qrText}
          ticketId={voucher.id}
          userName={voucher.title}
          hideTicketId={isPartners}
          scanned={isScanned}
        />
      )}
    </View>
  );
}

const look = StyleSheet.create({
  card: {
    alignSelf: 'center',
    alignItems: 'center',
    justifyContent: 'center',
    marginBottom: 8,
    borderRadius: 16,
    backgroundColor: colors.background.card,
  },
  // The white margin around the code is required by scanners.
  content: { alignItems: 'center', gap: 8, padding: 24 },
  code: { ...font('semibold', 16, 22), color: colors.text.onLight, textAlign: 'center' },
  longCode: font('semibold', 13, 18),
  countdown: { ...font('regular', 12, 16), color: colors.text.medium },
  error: { ...font('medium', 13, 18), maxWidth: 190, color: '#CC3333', textAlign: 'center' },
  stamp: { borderRadius: 16, backgroundColor: 'rgba(255, 255, 255, 0.92)' },
  used: { ...font('semibold', 18, 24), color: GREEN },
});
