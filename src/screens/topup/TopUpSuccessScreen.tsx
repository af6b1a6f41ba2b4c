/*
 * Tells the user that the purchase has arrived and offers the ways on from there. The route's mode
 * selects the wording and the targets: points lead to the benefits in the wallet, an upgrade to
 * the tickets or to another upgrade. Nothing is loaded or changed here.
 */
import { ScrollView, StyleSheet, Text, View } from 'react-native';

import { BaseScreen } from '../../components/BaseScreen';
import { Button } from '../../components/Button';
import { TZYFooter } from '../../components/cms/PoweredByLogo';
import { Icon } from '../../components/icons';
import { font } from '../../config/fonts';
import { colors } from '../../config/theme';
import { useTranslation } from '../../i18n/i18n';
import { useBackKey } from '../../platform/useBackKey';
import type { ScreenProps } from '../../routing/appRoutes';
import { navigate, openWallet } from '../../routing/navigationRef';

/** Confirms a delivered top-up. The back key is disabled. */
export function TopUpSuccessScreen({ route }: ScreenProps<'TopUpSuccess'>) {
  const { t } = useTranslation();
  // A route without params counts as an upgrade, so points purchases must pass the mode
  // explicitly.
  const isPoints = route.params?.mode === 'points';
  // The empty handler takes the key press and does nothing, so the user can't step back into the
  // finished purchase and leaves through the buttons.
  useBackKey(() => undefined);

  // The message scrolls while the buttons stay below it, so they remain reachable with long texts
  // or large fonts. Only upgrades offer a second button; its `fromSuccessScreen` flag makes the
  // ticket selection lead back to the tabs and not to this screen.
  return (
    <BaseScreen withPadding={false}>
      <ScrollView contentContainerStyle={look.message}>
        <View style={look.ring}>
          <View style={look.circle}>
            <Icon name="checkmark" size={48} color={colors.text.dark} />
          </View>
        </View>
        <Text style={look.title} role="heading">
          {t(isPoints ? 'topUp.pointsPurchased' : 'topUp.ticketPurchased')}
        </Text>
        <Text style={look.words}>
          {t(isPoints ? 'topUp.purchasePointsConfirmation' : 'topUp.purchaseConfirmation')}
        </Text>
        {!isPoints && <Text style={look.words}>{t('topUp.purchaseConfirmationLine2')}</Text>}
      </ScrollView>
      <View style={look.ways}>
        <Button
          title={t(isPoints ? 'topUp.viewMyBenefits' : 'topUp.viewMyTicket')}
          variant="light"
          onPress={() => openWallet(isPoints ? 'benefits' : 'tickets')}
        />
        {!isPoints && (
          <Button
            title={t('topUp.upgradeTicket')}
            variant="secondary"
            onPress={() => navigate('TopUpTicketSelect', { fromSuccessScreen: true })}
          />
        )}
        <TZYFooter />
      </View>
    </BaseScreen>
  );
}

/**
 * The circle's radius is half of its 84. With 12 of padding and 2 of border on each side the ring
 * measures 112, so its radius of 60 exceeds the needed 56 and it is fully round.
 */
const look = StyleSheet.create({
  message: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: 20, padding: 28 },
  ring: { padding: 12, borderWidth: 2, borderColor: colors.status.active, borderRadius: 60 },
  circle: {
    width: 84,
    height: 84,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 42,
    backgroundColor: colors.status.active,
  },
  title: { ...font('display', 36, 44), color: colors.text.inverse, textAlign: 'center' },
  words: { ...font('regular', 15, 22), color: colors.text.primary, textAlign: 'center' },
  ways: { gap: 12, paddingHorizontal: 20, paddingBottom: 20 },
});
