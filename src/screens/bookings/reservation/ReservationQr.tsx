/*
 * Shows a ticket's entrance code in a pressable box, with a countdown below it and an enlarged
 * view in a modal. The rotating-code hook supplies the code, the seconds left and the loading
 * state, and the box draws a spinner, an error or the code from them. A press enlarges the code if
 * there is one, and otherwise asks the hook for a new one.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { Icon } from '../../../components/icons';
import { QrCode } from '../../../components/qr/QrCode';
import { QRCodeModal } from '../../../components/qr/QRCodeModal';
import { formatCountdown } from '../../../components/qr/useQrCountdown';
import { useRotatingCode } from '../../../components/qr/useRotatingCode';
import { Spinner } from '../../../components/Spinner';
import { Touchable } from '../../../components/Touchable';
import { font } from '../../../config/fonts';
import { colors } from '../../../config/theme';
import { useTranslation } from '../../../i18n/i18n';
import { ALERT } from '../../../platform/liveRegions';
import { fullName } from '../../../services/session/sessionUser';
import { ticketQr } from '../../../services/tickets/ticketQueries';
import { ticketIdText } from '../../../services/tickets/ticketTexts';
import { useAuthStore } from '../../../stores/AuthStore';
import { firstText } from '../../../utils/text';
import { pageLook } from '../bookingParts';

/**
 * The box takes its size from this: 248 wide, of which a padding of 24 per side leaves exactly 200
 * for the code. The minimum height of 278 leaves 30 below the code, for the gap of 12 and the
 * caption.
 */
const QR_SIZE = 200;

interface ReservationQrProps {
  /**
   * An empty string means that there is no ticket: the hook is told so, and the box is disabled.
   */
  ticketGuid: string;
  ticketNumber?: string;
}

/** The QR code for the entrance, with the countdown to its renewal. */
export function ReservationQr({ ticketGuid, ticketNumber }: ReservationQrProps) {
  const { t } = useTranslation();
  const name = fullName(useAuthStore().user);
  // Not reset when the code goes away. The modal is then unmounted, and shows again with the next
  // code.
  const [isEnlarged, setEnlarged] = useState(false);
  const hasTicket = ticketGuid !== '';
  const { code, secondsLeft, isLoading, isSignedOut, renew } = useRotatingCode(
    ticketQr(ticketGuid),
    hasTicket,
  );
  const ticketId = ticketIdText({ ticketNumber: firstText(ticketNumber), id: ticketGuid });

  // The order matters: loading comes first, so an old code gives way to the spinner while its
  // successor is fetched, and the error appears only when loading has ended without a code.
  const draw = () => {
    if (isLoading) return <Spinner color={colors.text.dark} />;
    if (!code) {
      return (
        <>
          <Icon name="refresh-circle-outline" size={56} color={colors.text.medium} />
          <Text style={look.caption} {...ALERT}>
            {isSignedOut ? t('booking.sessionExpired') : t('booking.qrCodeError')}
          </Text>
        </>
      );
    }
    return (
      <>
        <QrCode text={code.qrCode} size={QR_SIZE} />
        <Text style={look.caption}>{`${firstText(name, 'N/A')} - #${ticketId}`}</Text>
      </>
    );
  };

  // The modal also gets an empty text while loading, so that it does not go on showing the old
  // code.
  return (
    <View style={look.section}>
      <Text style={pageLook.hint}>{t('booking.qrCodeHint')}</Text>
      <Touchable
        style={look.box}
        disabled={isLoading || !hasTicket}
        aria-busy={isLoading}
        onPress={code ? () => setEnlarged(true) : renew}
      >
        {draw()}
      </Touchable>
      <Text style={pageLook.hint}>
        {secondsLeft > 0
          ? t('booking.reloadsIn', { time: formatCountdown(secondsLeft) })
          : t('booking.reloading')}
      </Text>
      {code && (
        <QRCodeModal
          visible={isEnlarged}
          onClose={() => setEnlarged(false)}
          qrData={isLoading ? '' : code.qrCode}
          ticketId={ticketId}
          userName={name}
        />
      )}
    </View>
  );
}

const look = StyleSheet.create({
  section: { alignItems: 'center', gap: 12 },
  // The white margin around the code is required by scanners.
  box: {
    width: QR_SIZE + 48,
    minHeight: QR_SIZE + 78,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 12,
    padding: 24,
    borderRadius: 16,
    backgroundColor: colors.background.card,
  },
  caption: { ...font('medium', 13, 18), color: colors.text.dark, textAlign: 'center' },
});
