import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { spacing, typography } from '../../config/theme';
import { useTranslation } from '../../i18n/i18n';
import { styles } from '../styles/styles';
import { AuthFrame } from './AuthFrame';
import { SecurityCheck } from './SecurityCheck';

interface DoneViewProps {
  title: string;
  /** By default, the text says that the user can now use the app. */
  text?: string;
  bottom?: ReactNode;
}

/** The confirmation screen after a finished account step, such as a new password. */
export function DoneView({ title, text, bottom }: DoneViewProps) {
  const { t } = useTranslation();
  return (
    <AuthFrame
      isCentred
      hasBack={false}
      hasLogo={false}
      bottom={<View style={look.bottom}>{bottom}</View>}
    >
      <View style={look.message}>
        <SecurityCheck />
        <Text style={[styles['text-heading-xl'], look.title]} role="heading">
          {title}
        </Text>
        <Text style={[styles['text-body'], styles['text-center']]}>
          {text ?? t('auth.youMayNowBrowseApp')}
        </Text>
      </View>
    </AuthFrame>
  );
}

const { fontSize, lineHeight } = typography;

const look = StyleSheet.create({
  message: { alignItems: 'center', gap: spacing.sm },
  title: {
    marginTop: spacing.md,
    fontSize: fontSize['4xl'],
    lineHeight: lineHeight.xxxl,
    textAlign: 'center',
  },
  bottom: { alignSelf: 'center', width: '100%', maxWidth: 400 },
});
