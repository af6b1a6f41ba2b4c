import { StyleSheet } from 'react-native';

import { font } from '../../config/fonts';
import { colors } from '../../config/theme';

/** The styles that the seat pages and the cart's seat card share. */
export const seatLook = StyleSheet.create({
  seat: { ...font('semibold', 15, 21), color: colors.text.inverse },
  muted: { ...font('regular', 13, 18), color: colors.text.tertiary },
  error: { ...font('regular', 13, 18), color: colors.status.cancelled },
  /** For disabled buttons. */
  faded: { opacity: 0.7, borderColor: colors.border.dark, backgroundColor: 'transparent' },
});
