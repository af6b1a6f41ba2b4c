import { StyleSheet } from 'react-native';

import { font } from '../../config/fonts';
import { colors } from '../../config/theme';
import { COMMERCE_CARD_COLORS } from './commerceCardColors';

/** The styles that the event page, the ticket sheet and the cart share. */
export const purchaseLook = StyleSheet.create({
  card: {
    padding: 16,
    borderWidth: 1,
    borderColor: COMMERCE_CARD_COLORS.border,
    borderRadius: 16,
    backgroundColor: COMMERCE_CARD_COLORS.background,
  },
  /** The fixed area below the scroll view, with the total and the button. */
  footer: {
    gap: 10,
    padding: 16,
    borderTopWidth: 1,
    borderColor: COMMERCE_CARD_COLORS.border,
    backgroundColor: colors.background.secondary,
  },
  heading: { ...font('semibold', 17, 23), color: colors.text.inverse },
  text: { ...font('regular', 14, 21), color: colors.text.primary },
  hint: { ...font('regular', 13, 18), color: colors.text.tertiary },
  grows: { flex: 1 },
});
