import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { borderRadius, colors, spacing } from '../../config/theme';
import { styles } from '../styles/styles';

interface ErrorPanelProps {
  message: string;
  /** The paler look of the e-mail screen. */
  isLight?: boolean;
  /** What helps further, under the message. */
  children?: ReactNode;
}

/** Why the last step failed, inside the form. */
export const ErrorPanel = ({ message, isLight = false, children }: ErrorPanelProps) => (
  <View style={[look.panel, isLight && look.light]} role="alert">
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
  // A shade darker than the theme's error colour, which is hard to read on this ground.
  lightText: { color: '#C62828' },
});
