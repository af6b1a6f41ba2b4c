/*
 * Shows a ticket's QR code on its card and enlarged, and follows the ticket from active to used.
 * One hook supplies the code and the seconds until the next one, another polls the ticket's
 * status. A scan sets `isScanned` and has the tickets loaded again, so the ticket itself arrives
 * as used a little later. Until the enlarged code is closed, `isScanned` keeps it open with its
 * check mark.
 */
import { useQueryClient } from '@tanstack/react-query';
import { useCallback, useEffect, useRef, useState } from 'react';
import { StyleSheet, Text, useWindowDimensions, View } from 'react-native';

import { Icon } from '../../components/icons';
import { QrCode } from '../../components/qr/QrCode';
import { QRCodeModal } from '../../components/qr/QRCodeModal';
import { formatCountdown } from '../../components/qr/useQrCountdown';
import { useRotatingCode } from '../../components/qr/useRotatingCode';
import { useScanPoll } from '../../components/qr/useScanPoll';
import { Spinner } from '../../components/Spinner';
import { Touchable } from '../../components/Touchable';
import { font } from '../../config/fonts';
import { QUERY_KEYS } from '../../config/queryKeys';
import { colors } from '../../config/theme';
import { useTranslation } from '../../i18n/i18n';
import { ALERT } from '../../platform/liveRegions';
import { isLightColor } from '../../services/commerce/commerce';
import { fullName } from '../../services/session/sessionUser';
import { ticketQr } from '../../services/tickets/ticketQueries';
import type { WalletTicket } from '../../services/tickets/ticketRecord';
import { ticketsService } from '../../services/tickets/ticketsService';
import { ticketIdText } from '../../services/tickets/ticketTexts';
import { useAuthStore } from '../../stores/AuthStore';
import { TicketStrip } from './TicketStrip';
import { UsedTicketCode } from './UsedTicketCode';

const MAX_SIZE = 240;
/** The width of the margins and frames on both sides of the code. */
const SIDE_MARGINS = 104;

/** How long the enlarged code takes to fade out, with the check mark on it. */
const FADE_OUT_MS = 300;

interface TicketCodeProps {
  ticket: WalletTicket;
  /** For text on the ticket's background colour. */
  textColor: string;
}

/** The QR code for the gate. It renews itself, and polls whether the gate has scanned it. */
export function TicketCode({ ticket, textColor }: TicketCodeProps) {
  const { t } = useTranslation();
  const { user } = useAuthStore();
  const queryClient = useQueryClient();
  const [isEnlarged, setEnlarged] = useState(false);
  // Set by the poll, before the ticket's own status has been loaded again.
  const [isScanned, setScanned] = useState(false);
  const fadeOut = useRef<ReturnType<typeof setTimeout>>(undefined);
  // Cancels the timer of `shrink` if the component goes away during the fade.
  useEffect(() => () => clearTimeout(fadeOut.current), []);

  // Every status other than `active` counts as used. It ends the polling and draws the used code
  // instead of the live one.
  const isUsed = ticket.status !== 'active';
  const { code, secondsLeft, isLoading, isSignedOut, renew } = useRotatingCode(
    ticketQr(ticket.ticketGuid),
    !isUsed,
  );

  // Closes the enlarged code of a used ticket, unless it still shows the check mark of the scan.
  if (isEnlarged && isUsed && !isScanned) setEnlarged(false);

  // Both flags are needed: after a scan the ticket still counts as active until it has been loaded
  // again, and polling has to end at once.
  const isWatched = !isUsed && !isScanned;
  // `isEnlarged` is part of the key, so the key changes when the code is enlarged or closed. It's
  // null when there's nothing left to watch.
  useScanPoll(isWatched ? `${ticket.ticketGuid} ${isEnlarged}` : null, async () => {
    const status = await ticketsService.checkTicketStatus(ticket.ticketGuid);
    // Capitals don't matter, and a missing status becomes an empty string, which counts as not
    // scanned yet.
    if (!['redeemed', 'used'].includes(status?.toLowerCase() ?? '')) return false;
    setScanned(true);
    // Not awaited, so the check mark doesn't depend on how long the tickets take to load.
    void queryClient.invalidateQueries({ queryKey: QUERY_KEYS.ticketsRoot });
    return true;
  });

  // The check mark is reset only after the fade, or else it would vanish while the enlarged code
  // is still visible. Closing without a scan needs no timer.
  const shrink = useCallback(() => {
    setEnlarged(false);
    if (isScanned) fadeOut.current = setTimeout(() => setScanned(false), FADE_OUT_MS);
  }, [isScanned]);

  // A window 320 wide gives a code of 216. From a width of 344 on, the maximum of 240 applies.
  const size = Math.min(MAX_SIZE, useWindowDimensions().width - SIDE_MARGINS);
  // The 32 is the padding of 16 on both sides of the code, so the spinner and the error are as
  // wide as the code with its margin: 272 for a code of 240.
  const square = { width: size + 32, minHeight: size + 32 };
  const name = fullName(user);
  const id = ticketIdText(ticket);
  const holder = <Text style={[look.holder, { maxWidth: size }]}>{`${name} - #${id}`}</Text>;

  // The order of the cases matters. A used ticket goes first, whatever the code hook still holds,
  // and loading comes before the code, so a code that is being renewed is neither shown nor open
  // to a tap.
  const draw = () => {
    if (isUsed) {
      return (
        <View style={look.code}>
          <TicketStrip ticket={ticket} />
          <UsedTicketCode
            text={ticket.ticketGuid === '' ? ticket.id : ticket.ticketGuid}
            size={size}
          />
          {holder}
        </View>
      );
    }
    // A light ticket colour would hardly show on the white frame, so the spinner then takes the
    // dark text colour.
    if (isLoading) {
      const color = isLightColor(ticket.primaryColor) ? colors.text.dark : ticket.primaryColor;
      return <Spinner color={color} style={[look.waiting, square]} />;
    }
    if (code) {
      return (
        <Touchable style={look.code} onPress={() => setEnlarged(true)}>
          <TicketStrip ticket={ticket} />
          <QrCode text={code.qrCode} size={size} />
          {holder}
        </Touchable>
      );
    }
    // Reached when nothing is loading and there's no code. The whole square is the button that
    // asks for a new one.
    return (
      <Touchable style={[look.waiting, square]} onPress={renew}>
        <Icon name="refresh-circle-outline" size={56} color={colors.text.medium} />
        <Text style={look.error} {...ALERT}>
          {isSignedOut ? t('booking.sessionExpired') : t('booking.qrCodeError')}
        </Text>
        {holder}
      </Touchable>
    );
  };

  // The countdown disappears with a used ticket, but the enlarged code depends only on `code`, so
  // it can still show the check mark after the ticket has become used. During loading it gets an
  // empty text instead of the old code.
  return (
    <>
      <View style={[look.frame, { borderColor: ticket.secondaryColor }]}>{draw()}</View>
      {!isUsed && (code || isLoading) && (
        <Text style={[look.countdown, { color: textColor }]}>
          {secondsLeft > 0
            ? t('booking.reloadsIn', { time: formatCountdown(secondsLeft) })
            : t('booking.reloading')}
        </Text>
      )}
      {code && (
        <QRCodeModal
          visible={isEnlarged}
          onClose={shrink}
          qrData={isLoading ? '' : code.qrCode}
          ticketId={id}
          userName={name}
          scanned={isScanned}
        />
      )}
    </>
  );
}

const look = StyleSheet.create({
  // The white margin around the code is required by scanners.
  frame: {
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 4,
    borderRadius: 16,
    backgroundColor: colors.background.card,
  },
  code: { alignItems: 'center', gap: 16, padding: 16 },
  waiting: {
    alignItems: 'center',
    justifyContent: 'center',
    gap: 12,
    padding: 16,
  },
  holder: {
    ...font('medium', 13, 18),
    color: colors.text.medium,
    textAlign: 'center',
  },
  error: { ...font('medium', 15, 21), color: colors.error[800], textAlign: 'center' },
  countdown: { ...font('medium', 14, 20) },
});
