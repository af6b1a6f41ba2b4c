import { useRef, useState, type ComponentRef } from 'react';
import { Keyboard, ScrollView, StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { BaseScreen } from '../../../components/BaseScreen';
import { Button } from '../../../components/Button';
import { ScreenHeader } from '../../../components/ScreenHeader';
import { Spinner } from '../../../components/Spinner';
import { Touchable } from '../../../components/Touchable';
import { useKeyboardHeight } from '../../../components/useKeyboardHeight';
import { font } from '../../../config/fonts';
import { colors } from '../../../config/theme';
import { useTranslation } from '../../../i18n/i18n';
import { ALERT } from '../../../platform/liveRegions';
import type { ScreenProps } from '../../../routing/appRoutes';
import { navigate } from '../../../routing/navigationRef';
import { useExhibitorBrand } from '../../../services/content/contentHooks';
import type { ExhibitorBrand } from '../../../services/content/programme/exhibitorBrand';
import { shortCardId } from '../../../services/wallet/pointsCards';
import { ptsToMinor } from '../../../utils/money';
import { firstText, isFilled } from '../../../utils/text';
import { AmountEntry } from './AmountEntry';
import { BalanceCard, CardSheet } from './CardChoice';
import {
  InsufficientPointsModal,
  PaymentComplete,
  PointsNotActiveYetModal,
} from './PayByPointsDialogs';
import { canCardPay, inactiveHintForCard, obstacleTo, openingDate } from './payByPointsRules';
import { ExhibitorLogo } from './thumbs';
import { useBoothPayment } from './useBoothPayment';
import { usePayableCards } from './usePayableCards';

const STEPS = ['step1', 'step2', 'step3', 'step4'] as const;

/** With less height above the keyboard, the balance would cover the amount field. */
const MIN_HEIGHT_FOR_BALANCE = 440;

/** Pays a booth whose QR code was scanned, in whole points from one card. */
export function PayByPointsScreen({ route: { params } }: ScreenProps<'PayByPoints'>) {
  const { t, i18n } = useTranslation();
  const insets = useSafeAreaInsets();
  const { entityId, eventId, boothLabel, lockedVoucherId } = params;
  const exhibitor = useExhibitorBrand(entityId, eventId, boothLabel, i18n.language);
  const brand = exhibitor.data ?? undefined;
  const { cards, card, choose } = usePayableCards(params);
  const { isPaying, isComplete, pay } = useBoothPayment(params, brand?.name ?? '');
  const [amountText, setAmountText] = useState('');
  const [dialog, setDialog] = useState<'cards' | 'insufficient' | 'notActive'>();
  const closeDialog = () => setDialog(undefined);

  // The keyboard leaves little space, so the page scrolls to its end, where the amount field is.
  const keyboardHeight = useKeyboardHeight();
  const page = useRef<ComponentRef<typeof ScrollView>>(null);
  const { height } = useWindowDimensions();
  const isCramped = keyboardHeight > 0 && height - keyboardHeight < MIN_HEIGHT_FOR_BALANCE;

  const amount = ptsToMinor(amountText, card?.currency);
  const hint = inactiveHintForCard(card, t);
  const payNow = () => {
    if (!card) return;
    Keyboard.dismiss();
    const obstacle = obstacleTo(card, amount);
    if (obstacle !== undefined) setDialog(obstacle);
    else pay(card, amount);
  };

  return (
    <BaseScreen withPadding={false} edges={['top', 'left', 'right']}>
      <ScreenHeader title={t('payByPoints.payTitle')} />
      <ScrollView
        ref={page}
        onLayout={() => keyboardHeight > 0 && page.current?.scrollToEnd()}
        contentContainerStyle={look.page}
        keyboardShouldPersistTaps="handled"
      >
        {exhibitor.isLoading && <Spinner color={colors.text.primary} />}
        {!exhibitor.isLoading && !brand && <UnknownExhibitor hasFailed={exhibitor.isError} />}
        {brand && (
          <>
            <ExhibitorHeading brand={brand} booth={firstText(brand.boothNumber, boothLabel)} />
            <View style={look.steps}>
              {STEPS.map((step) => (
                <Text key={step} style={look.step}>
                  {t(`payByPoints.${step}`)}
                </Text>
              ))}
            </View>
            <AmountEntry
              card={card}
              value={amountText}
              onChange={setAmountText}
              onInactive={() => setDialog('notActive')}
            />
            {hint !== undefined && (
              <Touchable onPress={() => setDialog('notActive')} hitSlop={8}>
                <Text style={look.hint}>{hint}</Text>
              </Touchable>
            )}
          </>
        )}
      </ScrollView>

      <View style={[look.footer, { paddingBottom: Math.max(insets.bottom, keyboardHeight) + 16 }]}>
        {!isCramped && (
          <BalanceCard
            card={card}
            hasOthers={cards.length > 1}
            onPress={isFilled(lockedVoucherId) || !card ? undefined : () => setDialog('cards')}
          />
        )}
        <Button
          variant="light"
          title={t('payByPoints.payNow')}
          onPress={payNow}
          disabled={!brand || !canCardPay(card) || amount <= 0}
          loading={isPaying}
        />
      </View>

      <CardSheet
        visible={dialog === 'cards'}
        cards={cards}
        selectedId={card?.voucher_id}
        onSelect={choose}
        onClose={closeDialog}
      />
      <InsufficientPointsModal
        visible={dialog === 'insufficient'}
        voucherId={card ? shortCardId(card.voucher_id) : ''}
        onBuyTicket={() => {
          closeDialog();
          navigate('DiscoverEvents');
        }}
        onClose={closeDialog}
      />
      <PointsNotActiveYetModal
        visible={dialog === 'notActive'}
        availableFromDate={openingDate(card)}
        onClose={closeDialog}
      />
      <PaymentComplete visible={isComplete} />
    </BaseScreen>
  );
}

const ExhibitorHeading = ({ brand, booth }: { brand: ExhibitorBrand; booth: string }) => (
  <View style={look.exhibitor}>
    <ExhibitorLogo uri={brand.logoUrl} fallback={brand.name} size={80} containerStyle={look.disc} />
    <Text style={look.name} role="heading">
      {brand.name}
    </Text>
    {booth !== '' && <Text style={look.booth}>{booth}</Text>}
  </View>
);

function UnknownExhibitor({ hasFailed }: { hasFailed: boolean }) {
  const { t } = useTranslation();
  return (
    <View style={look.exhibitor} {...ALERT}>
      <ExhibitorLogo size={80} containerStyle={look.disc} showErrorIcon />
      <Text style={look.booth}>
        {t(hasFailed ? 'payByPoints.vendorLoadFailed' : 'payByPoints.vendorNotSetup')}
      </Text>
    </View>
  );
}

const look = StyleSheet.create({
  page: { gap: 14, paddingVertical: 8, paddingHorizontal: 20 },
  exhibitor: { alignItems: 'center', gap: 2 },
  disc: { marginBottom: 6, padding: 4, backgroundColor: colors.background.card },
  name: { ...font('semibold', 18, 24), color: colors.text.inverse, textAlign: 'center' },
  booth: { ...font('regular', 14, 20), color: colors.text.subtle, textAlign: 'center' },
  steps: { gap: 3 },
  step: { ...font('regular', 12, 17), color: colors.text.primary },
  hint: { ...font('medium', 13, 18), color: colors.status.pending, textAlign: 'center' },
  footer: { gap: 12, paddingTop: 12, paddingHorizontal: 20 },
});
