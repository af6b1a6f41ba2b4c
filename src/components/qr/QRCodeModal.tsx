import { memo } from 'react';
import { Pressable, StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { font } from '../../config/fonts';
import { colors } from '../../config/theme';
import { useTranslation } from '../../i18n/i18n';
import { STATUS } from '../../platform/liveRegions';
import { Overlay } from '../dialogs/Overlay';
import { Icon } from '../icons';
import { RoundButton } from '../RoundButton';
import { Spinner } from '../Spinner';
import { QrCode } from './QrCode';
import { ScannedStamp } from './ScannedStamp';

interface QRCodeModalProps {
  visible: boolean;
  onClose: () => void;
  /** Empty while the next code is loading. */
  qrData: string;
  ticketId: string;
  userName?: string;
  scanned?: boolean;
  hideTicketId?: boolean;
}

/** Shows a QR code as large as possible, for a scanner. */
export const QRCodeModal = memo(function QRCodeModal({
  visible,
  onClose,
  qrData,
  ticketId,
  userName = '',
  scanned = false,
  hideTicketId = false,
}: QRCodeModalProps) {
  const { t } = useTranslation();
  const insets = useSafeAreaInsets();
  const size = Math.min(0.88 * useWindowDimensions().width, 500);
  const title = scanned ? t('booking.scannedSuccess', '✓ Scanned') : t('rsvp.scanQRCode');
  return (
    <Overlay visible={visible} transparent aria-label={title} onRequestClose={onClose}>
      <View style={look.backdrop}>
        <Pressable style={StyleSheet.absoluteFill} onPress={onClose} aria-hidden />
        <View style={look.card}>
          <Text style={[look.title, scanned && look.scanned]} role="heading" {...STATUS}>
            {title}
          </Text>
          <View style={look.code}>
            {qrData === '' ? (
              <Spinner color={colors.text.dark} style={{ width: size, height: size }} />
            ) : (
              <QrCode text={qrData} size={size} />
            )}
            {scanned && (
              <ScannedStamp fadeMs={400} friction={5} tension={80} style={look.mark}>
                <Icon name="checkmark-circle" size={64} color={colors.success.border} />
              </ScannedStamp>
            )}
          </View>
          {userName !== '' && <Text style={look.name}>{userName}</Text>}
          {!hideTicketId && <Text style={look.id}>#{ticketId}</Text>}
        </View>
        {/* Opaque, because on a small phone the white card lies behind it. */}
        <RoundButton
          icon="close"
          opaque
          label={t('common.close')}
          onPress={onClose}
          style={[look.close, { top: Math.max(48, insets.top + 8), left: insets.left + 16 }]}
        />
      </View>
    </Overlay>
  );
});

const look = StyleSheet.create({
  backdrop: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(0, 0, 0, 0.95)',
  },
  card: {
    width: '98%',
    maxWidth: 600,
    alignItems: 'center',
    paddingVertical: 24,
    borderRadius: 16,
    backgroundColor: colors.background.card,
  },
  title: {
    marginBottom: 20,
    ...font('semibold', 24, 30),
    color: colors.text.dark,
  },
  // The check mark's spring animation overshoots the code's edges.
  code: { overflow: 'hidden' },
  scanned: { color: colors.success.border },
  mark: { backgroundColor: 'rgba(255, 255, 255, 0.9)' },
  name: {
    marginTop: 20,
    paddingHorizontal: 16,
    ...font('medium', 18, 24),
    color: colors.text.dark,
    textAlign: 'center',
  },
  id: {
    marginTop: 6,
    paddingHorizontal: 16,
    ...font('semibold', 16, 22),
    color: colors.text.dark,
    textAlign: 'center',
  },
  close: { position: 'absolute' },
});
