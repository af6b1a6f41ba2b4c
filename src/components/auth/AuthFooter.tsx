import { memo } from 'react';
import { StyleSheet } from 'react-native';

import { spacing } from '../../config/theme';
import { TZYFooter } from '../cms/PoweredByLogo';

export const AuthFooter = memo(function AuthFooter() {
  return <TZYFooter style={look.footer} />;
});

const look = StyleSheet.create({ footer: { marginTop: spacing.md, marginBottom: 30 } });
