/*
 * Lays out the message that ends a step of the account: a check mark, the given title and a fixed
 * line that the app can now be browsed. The caller supplies the title, already translated, and the
 * buttons as `children`. The frame shows neither a back button nor a logo, so the way on has to
 * come from the children or the caller.
 */
import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { AuthFrame } from '../../components/auth/AuthFrame';
import { SecurityCheck } from '../../components/SecurityCheck';
import { styles } from '../../components/styles/styles';
import { spacing, typography } from '../../config/theme';
import { useTranslation } from '../../i18n/i18n';

/** A step of the account is done. What leads on stands near the bottom. */
export function DoneView({ title, children }: { title: string; children?: ReactNode }) {
  const { t } = useTranslation();
  return (
    <AuthFrame hasBack={false} hasLogo={false}>
      <View style={look.message}>
        <SecurityCheck />
        <Text style={[styles['text-heading-xl'], look.title]} role="heading">
          {title}
        </Text>
        <Text style={[styles['text-body'], styles['text-center']]}>
          {t('auth.youMayNowBrowseApp')}
        </Text>
      </View>
      <View style={look.actions}>{children}</View>
    </AuthFrame>
  );
}

const { fontSize, lineHeight } = typography;

/**
 * `message` grows into the free height, which pushes `actions` down. The actions take the full
 * width up to 400 and are centred beyond that.
 */
const look = StyleSheet.create({
  message: {
    flexGrow: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: spacing.sm,
  },
  title: {
    marginTop: spacing.md,
    fontSize: fontSize['4xl'],
    lineHeight: lineHeight.xxxl,
    textAlign: 'center',
  },
  actions: { alignSelf: 'center', width: '100%', maxWidth: 400 },
});
