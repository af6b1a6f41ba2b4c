/*
 * Shows a short list of quick actions and a close button, all inside `RequireAccount`. The rows
 * come from a constant table, and a press runs the entry's own function, so adding an action means
 * adding a table entry. Three actions navigate through the shared `navigate` helper and one opens
 * the contact page, while closing uses the navigation object of this screen.
 */
import { useNavigation } from '@react-navigation/native';
import { ScrollView, StyleSheet, Text, View } from 'react-native';

import { RequireAccount } from '../../components/auth/RequireAccount';
import { openContactPage } from '../../components/openContactPage';
import { Touchable } from '../../components/Touchable';
import { font } from '../../config/fonts';
import { colors, TAB_BAR_SPACE } from '../../config/theme';
import { useTranslation } from '../../i18n/i18n';
import { navigate } from '../../routing/navigationRef';

/**
 * `as const` keeps the labels as literal types instead of plain strings, which lets `t` check them
 * as keys. Each label is also the React key of its row, so it must be unique. The `run` functions
 * delay the navigation until the press.
 */
const ACTIONS = [
  { label: 'navigation.scanQRCode', run: () => navigate('TriggerCodeScan') },
  { label: 'navigation.upgradeTicket', run: () => navigate('TopUpTicketSelect') },
  { label: 'navigation.merchPreview', run: () => navigate('ShopCollections') },
  { label: 'navigation.support', run: () => void openContactPage('[ActionMenu]') },
] as const;

/** The centre tab's route. Its button opens a menu instead, so only push messages lead here. */
export function ActionMenuScreen() {
  const { t } = useTranslation();
  const navigation = useNavigation();

  // Only the actions scroll. The heading and the close button are outside the `ScrollView`, so
  // they stay in place when large text makes the list long.
  return (
    <RequireAccount>
      <View style={look.screen}>
        <Text style={look.heading} role="heading">
          {t('navigation.quickActions')}
        </Text>
        <ScrollView>
          {ACTIONS.map(({ label, run }) => (
            <Touchable key={label} style={[look.button, look.action]} onPress={run}>
              <Text style={look.label}>{t(label)}</Text>
            </Touchable>
          ))}
        </ScrollView>
        <Touchable style={[look.button, look.close]} onPress={() => navigation.goBack()}>
          <Text style={look.closeLabel}>{t('navigation.close')}</Text>
        </Touchable>
      </View>
    </RequireAccount>
  );
}

/**
 * `paddingBottom` overrides `padding` for that edge, which keeps the close button above the tab
 * bar.
 */
const look = StyleSheet.create({
  screen: {
    flex: 1,
    padding: 20,
    paddingBottom: TAB_BAR_SPACE,
    backgroundColor: colors.background.primary,
  },
  heading: { ...font('semibold', 24), marginBottom: 20, color: colors.text.primary },
  button: { padding: 16, borderRadius: 8, backgroundColor: colors.background.paper },
  action: { marginBottom: 12, borderWidth: 1, borderColor: colors.border.light },
  // Dark, because the theme's primary text colour is nearly white, like the button.
  label: { ...font('regular', 16), color: colors.text.dark },
  close: { marginTop: 20 },
  closeLabel: { ...font('regular', 16), color: colors.text.secondary, textAlign: 'center' },
});
