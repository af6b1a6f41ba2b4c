/*
 * Shows the QR code of a wishlist on a card with its caption, and opens it in a modal on a tap.
 * While a newer code loads, a spinner takes the place of the card, but a timer from the mount
 * limits that wait if an older token is at hand. What is drawn thus depends on `isLoading`, on
 * `hasWaited` and on whether the token is filled.
 */
import { useEffect, useState } from 'react';
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';

import { QrCode } from '../../components/qr/QrCode';
import { QRCodeModal } from '../../components/qr/QRCodeModal';
import { Touchable } from '../../components/Touchable';
import { font } from '../../config/fonts';
import { borderRadius, colors } from '../../config/theme';
import { useTranslation } from '../../i18n/i18n';
import { PAYLOAD_WAIT_MS } from '../../services/qr/issuedPayload';
import { firstText, isFilled } from '../../utils/text';
import { shopLook } from './shopParts';

const QR_SIZE = 180;

interface WishlistQrBlockProps {
  /**
   * Without a filled token the card cannot be pressed, the code is drawn from the text 'error' and
   * there is no modal.
   */
  token: string | undefined;
  shortCode: string;
  /** "3 product(s) selected" */
  caption: string;
  /** An additional line above the card. */
  note?: string;
  /** While a newer code loads, a spinner replaces the code for a short time only. */
  isLoading?: boolean;
}

/** The QR code for the till. A tap enlarges it to the full screen. */
export function WishlistQrBlock({
  token,
  shortCode,
  caption,
  note,
  isLoading = false,
}: WishlistQrBlockProps) {
  const { t } = useTranslation();
  const [isEnlarged, setEnlarged] = useState(false);
  // Turns true once per mount and is not reset, so a load that starts later shows no spinner if
  // there is a token.
  const [hasWaited, setHasWaited] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setHasWaited(true), PAYLOAD_WAIT_MS);
    // Stops the timer if the block goes away before the wait is over.
    return () => clearTimeout(timer);
  }, []);

  // Loading with an older token shows the spinner until `PAYLOAD_WAIT_MS` has passed, then the
  // older code, and the newer one as soon as the parent passes it. Loading without a token keeps
  // the spinner until the load ends, however long that takes. Without loading, the code is there
  // at once.
  return (
    <View style={look.block}>
      <Text style={look.title} role="heading">
        {t('shop.wishlistQRCode')}
      </Text>
      <Text style={[shopLook.note, look.centred]}>{t('shop.showQRCodeAtCheckout')}</Text>
      {note !== undefined && <Text style={[shopLook.body, look.note]}>{note}</Text>}
      {isLoading && !(hasWaited && isFilled(token)) ? (
        <View style={look.card} aria-busy>
          <ActivityIndicator size="large" color={colors.text.dark} />
        </View>
      ) : (
        <Touchable
          style={look.card}
          disabled={!isFilled(token)}
          onPress={() => setEnlarged(true)}
          testID="wishlist-qr"
        >
          <QrCode text={firstText(token, 'error')} size={QR_SIZE} />
          <Text style={look.caption}>
            {caption} - <Text style={look.shortCode}>#{shortCode}</Text>
          </Text>
        </Touchable>
      )}
      {isFilled(token) && (
        <QRCodeModal
          visible={isEnlarged}
          onClose={() => setEnlarged(false)}
          qrData={token}
          ticketId={shortCode}
          userName={caption}
        />
      )}
    </View>
  );
}

/**
 * The card's minimum height is the sum of its parts with a caption of one line: 32 above, 180 for
 * the code, a gap of 24, 20 for the caption and 16 below make 272. The spinner uses the same card,
 * so the content below does not jump when the code replaces it. A change to `QR_SIZE` or to the
 * caption's line height has to be carried over here.
 */
const look = StyleSheet.create({
  block: { alignItems: 'center', gap: 4 },
  title: { ...font('semibold', 20, 26), color: colors.text.inverse },
  centred: { textAlign: 'center' },
  note: { color: colors.status.pending, textAlign: 'center' },
  card: {
    minWidth: 270,
    minHeight: 272,
    marginTop: 12,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 24,
    padding: 16,
    paddingTop: 32,
    borderRadius: borderRadius.lg,
    backgroundColor: colors.background.card,
  },
  caption: { ...font('regular', 14, 20), color: colors.text.dark, textAlign: 'center' },
  shortCode: font('semibold', 14, 20),
});
