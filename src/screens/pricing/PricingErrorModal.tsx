/*
 * Shows a pricing problem in a card over a darkened screen, with a cross, a title, a message and
 * one button. It keeps no state: the caller decides when it is visible and what it says, and both
 * the button and a close request from the system end in `onDismiss`.
 */
import { ScrollView, StyleSheet, Text, View } from 'react-native';

import { Overlay } from '../../components/dialogs/Overlay';
import { font } from '../../config/fonts';
import { colors, spacing } from '../../config/theme';
import { useTranslation } from '../../i18n/i18n';
import { Cross, PricingButton } from './pricingParts';

export interface PricingProblem {
  title?: string;
  message: string;
  /**
   * Changes only the words. The button dismisses under any label, so a retry is up to the caller.
   */
  buttonLabel?: string;
}

interface PricingErrorModalProps extends PricingProblem {
  visible: boolean;
  onDismiss: () => void;
}

export function PricingErrorModal(props: PricingErrorModalProps) {
  const { t } = useTranslation();
  const { visible, message, onDismiss } = props;
  // The defaults replace only undefined, so an empty string is shown as it is. The title also
  // names the overlay for screen readers.
  const { title = t('common.error'), buttonLabel = t('pricing.purchaseOrder.buttonTryAgain') } =
    props;
  return (
    <Overlay visible={visible} transparent aria-label={title} onRequestClose={onDismiss}>
      <View style={look.backdrop}>
        <View style={look.card}>
          <ScrollView style={look.scrolling}>
            {/* One element, as in `Dialog`. */}
            <View style={look.words} accessible>
              <Cross size={80} />
              <Text style={look.title} role="heading">
                {title}
              </Text>
              <Text style={look.message}>{message}</Text>
            </View>
          </ScrollView>
          <PricingButton title={buttonLabel} onPress={onDismiss} />
        </View>
      </View>
    </Overlay>
  );
}

/**
 * The card and its scroll area may both shrink while the button may not, so a long message scrolls
 * and the button stays in view.
 */
const look = StyleSheet.create({
  backdrop: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    padding: spacing.lg,
    backgroundColor: 'rgba(0, 0, 0, 0.75)',
  },
  card: {
    flexShrink: 1,
    width: '100%',
    maxWidth: 400,
    gap: spacing.lg,
    padding: spacing.lg,
    borderRadius: 24,
    borderWidth: 1,
    borderColor: colors.border.card,
    backgroundColor: colors.background.secondary,
  },
  scrolling: { flexGrow: 0, flexShrink: 1 },
  words: { alignItems: 'center', gap: 12 },
  title: { ...font('semibold', 20, 26), color: colors.text.inverse, textAlign: 'center' },
  message: { ...font('regular', 15, 22), color: colors.text.primary, textAlign: 'center' },
});
