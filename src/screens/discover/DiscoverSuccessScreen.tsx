import { ScrollView, StyleSheet, Text, View } from 'react-native';

import { BaseScreen } from '../../components/BaseScreen';
import { Button } from '../../components/Button';
import { Icon } from '../../components/icons';
import { font } from '../../config/fonts';
import { colors } from '../../config/theme';
import { useTranslation } from '../../i18n/i18n';
import { useBackKey } from '../../platform/useBackKey';
import type { ScreenProps } from '../../routing/appRoutes';
import { openWallet } from '../../routing/navigationRef';
import { refreshHoldings } from '../../services/api/refreshHoldings';
import { isPaidOutcome } from '../../services/discover/paymentStatus';
import { OUTCOMES } from './outcomes';

/** Shows after the payment whether the tickets were issued, with a button to continue. */
export function DiscoverSuccessScreen({ route, navigation }: ScreenProps<'DiscoverSuccess'>) {
  const { t } = useTranslation();
  const outcome = isPaidOutcome(route.params?.outcome) ? route.params.outcome : 'issued';
  const { icon, title, text, isAlert = false } = OUTCOMES[outcome];
  const willGetTickets = outcome !== 'manual_intervention';

  const moveOn = () => {
    if (!willGetTickets) return navigation.popToTop();
    void refreshHoldings('tickets');
    openWallet('tickets');
  };
  // Back must not return to the selection, which would invite to buy the same tickets again.
  useBackKey(moveOn);

  return (
    <BaseScreen withPadding={false}>
      <ScrollView contentContainerStyle={look.message}>
        <View style={[look.ring, isAlert && look.alertRing]}>
          <View style={[look.disc, isAlert && look.alertDisc]}>
            <Icon
              name={icon}
              size={44}
              color={isAlert ? colors.text.inverse : colors.text.onLight}
            />
          </View>
        </View>
        <Text style={look.title} role="heading">
          {t(title)}
        </Text>
        <Text style={look.text}>{t(text)}</Text>
      </ScrollView>
      <View style={look.footer}>
        <Button
          variant="light"
          title={t(willGetTickets ? 'discover.successDone' : 'discover.errorClose')}
          onPress={moveOn}
        />
      </View>
    </BaseScreen>
  );
}

const centred = { alignItems: 'center', justifyContent: 'center' } as const;

const look = StyleSheet.create({
  message: { ...centred, flexGrow: 1, gap: 12, padding: 32 },
  ring: {
    ...centred,
    width: 120,
    height: 120,
    marginBottom: 16,
    borderWidth: 2,
    borderColor: colors.border.dark,
    borderRadius: 60,
  },
  disc: {
    ...centred,
    width: 80,
    height: 80,
    borderRadius: 40,
    backgroundColor: colors.background.card,
  },
  alertRing: { borderColor: colors.status.cancelled },
  alertDisc: { backgroundColor: colors.status.cancelled },
  title: { ...font('semibold', 26, 32), color: colors.text.inverse, textAlign: 'center' },
  text: { ...font('regular', 16, 24), color: colors.text.tertiary, textAlign: 'center' },
  footer: { padding: 16 },
});
