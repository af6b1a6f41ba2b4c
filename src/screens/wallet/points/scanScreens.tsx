import { useNavigation } from '@react-navigation/native';

import { ScannerFrame } from '../../../components/qr/ScannerFrame';
import { useScanner } from '../../../components/qr/useScanner';
import { useTranslation } from '../../../i18n/i18n';
import type { AppRoutes, ScreenProps } from '../../../routing/appRoutes';
import { navigate, openWallet } from '../../../routing/navigationRef';
import { replaceOwnRoute } from '../../../routing/ownRoute';
import { dubDeepLinkService } from '../../../services/links/dubDeepLinkService';
import { resolveFoodBoothsScan } from '../../../services/links/foodBoothsLink';
import {
  isExhibitorPaymentCode,
  resolveVendorScanError,
} from '../../../services/wallet/exhibitorCodes';
import { loadUnsettled, unsettledPaymentsTo } from '../../../services/wallet/unsettledPayments';
import { walletService } from '../../../services/wallet/walletService';
import { isFilled } from '../../../utils/text';
import { redeemCode } from '../vouchers/useVoucherRedemption';

const ERROR_MS = 3000;

/** Handles a booth's QR codes. Nothing opens if the user has left during the request. */
function useBoothCodes() {
  const { t } = useTranslation();
  const navigation = useNavigation();

  /** Returns false if the text isn't a link to a booth. */
  async function openBoothPage(text: string): Promise<boolean> {
    const link = await resolveFoodBoothsScan(text);
    if (!link) return false;
    if (navigation.isFocused()) {
      navigate('FoodBoothsEntry', { event: link.eventId, booth: link.brandId });
    }
    return true;
  }

  /** Replaces the scanner by the payment screen, or returns an error message. */
  async function openPayment(exhibitorCode: string, lockedVoucherId?: string) {
    try {
      const exhibitor = await walletService.resolveExhibitor(exhibitorCode);
      await loadUnsettled();
      // The card of an unsettled payment may be empty, but is needed to retry that payment.
      const cards = [...exhibitor.cards, ...unsettledPaymentsTo(exhibitor).map(({ card }) => card)];
      const isEligible = cards.some(({ voucher_id }) => voucher_id === lockedVoucherId);
      if (isFilled(lockedVoucherId) && !isEligible) return t('payByPoints.cardNotEligible');

      const params: AppRoutes['PayByPoints'] = {
        exhibitorCode,
        entityId: exhibitor.entity_id,
        eventId: exhibitor.event_id,
        boothLabel: exhibitor.booth_label,
        cards: exhibitor.cards,
        lockedVoucherId,
      };
      if (navigation.isFocused()) replaceOwnRoute(navigation, 'PayByPoints', params);
      return undefined;
    } catch (error) {
      return resolveVendorScanError(error, t);
    }
  }

  return { openBoothPage, openPayment };
}

/** The general scanner, for booth links, payment codes and voucher codes. */
export function TriggerCodeScanScreen() {
  const { t } = useTranslation();
  const { openBoothPage, openPayment } = useBoothCodes();
  const scanner = useScanner(
    async (text) => {
      if (await openBoothPage(text)) return undefined;
      if (isExhibitorPaymentCode(text)) return openPayment(text);
      const onAcknowledged = () => openWallet('benefits');
      return redeemCode(text, { t, fallback: t('wallet.redeemFailed'), onAcknowledged });
    },
    {
      errorMs: ERROR_MS,
      blankError: t('wallet.triggerCodeScanInvalid'),
      // If the answer to a voucher code was lost, a second attempt would say that it was claimed.
      repeats: (text) => isExhibitorPaymentCode(text) || dubDeepLinkService.isDubLink(text),
    },
  );
  return (
    <ScannerFrame
      title={t('wallet.triggerCodeScanTitle')}
      hint={t('wallet.triggerCodeScanHint')}
      scanner={scanner}
    />
  );
}

/** The scanner for payments in points. It never pauses, because others queue behind. */
export function ScanVendorQrScreen({ route }: ScreenProps<'ScanVendorQr'>) {
  const { t } = useTranslation();
  const { openBoothPage, openPayment } = useBoothCodes();
  const scanner = useScanner(
    async (text) =>
      (await openBoothPage(text)) ? undefined : openPayment(text, route.params?.lockedVoucherId),
    { errorMs: ERROR_MS, rearm: 'atOnce', blankError: t('payByPoints.scanInvalid') },
  );
  return (
    <ScannerFrame
      title={t('payByPoints.scanTitle')}
      hint={t('payByPoints.scanHint')}
      scanner={scanner}
    />
  );
}
