import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { borderRadius, colors, spacing } from '../../config/theme';
import { ALERT } from '../../platform/liveRegions';
import { styles } from '../styles/styles';

interface ErrorPanelProps {
  message: string;
  /** The light variant, which the e-mail screen uses. */
  isLight?: boolean;
  /** Shown under the message, for example a button that helps. */
  children?: ReactNode;
}

/** An error message inside a form. */
export const ErrorPanel = ({ message, isLight = false, children }: ErrorPanelProps) => (
  <View style={[look.panel, isLight && look.light]} {...ALERT}>
    <Text style={[styles['text-body'], look.text, isLight && look.lightText]}>{message}</Text>
    {children}
  </View>
);

const look = StyleSheet.create({
  panel: {
    gap: spacing.sm,
    padding: spacing.md,
    borderWidth: 1,
    borderColor: colors.error[600],
    borderRadius: borderRadius.md,
    backgroundColor: colors.error[500],
  },
  text: { color: colors.text.inverse, textAlign: 'center' },
  light: { borderColor: colors.error[50], backgroundColor: colors.error[50] },
  // Darker than the usual error colour, which has too little contrast on this background.
  lightText: { color: colors.error[800] },
});
