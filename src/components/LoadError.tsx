import { StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';

import { font } from '../config/fonts';
import { colors } from '../config/theme';
import { useTranslation } from '../i18n/i18n';
import { ALERT } from '../platform/liveRegions';
import { getApiErrorMessage, getApiErrorStatus } from '../services/api/errors';
import { Button } from './Button';
import { Icon } from './icons';

interface LoadErrorProps {
  /** Decides the line under the title: the back end's message, or that there was no connection. */
  error?: unknown;
  title?: string;
  /** Shown instead of the error's message. */
  message?: string;
  retryLabel?: string;
  onRetry?: () => unknown;
  style?: StyleProp<ViewStyle>;
}

/** Shown in place of a list or page that couldn't be loaded. */
export function LoadError({ error, title, message, retryLabel, onRetry, style }: LoadErrorProps) {
  const { t } = useTranslation();
  const hadNoAnswer = error !== undefined && (getApiErrorStatus(error) ?? 0) === 0;
  const reason = hadNoAnswer
    ? t('auth.errorMessages.connectionIssue')
    : getApiErrorMessage(error, t('common.error'));
  return (
    <View style={[look.area, style]} {...ALERT} testID="load-error">
      <Icon name="alert-circle-outline" size={64} color={colors.error[500]} />
      <Text style={look.title} role="heading">
        {title ?? t('common.errorLoadingData')}
      </Text>
      {message !== '' && <Text style={look.reason}>{message ?? reason}</Text>}
      {onRetry && <Button title={retryLabel ?? t('common.retry')} onPress={() => void onRetry()} />}
    </View>
  );
}

const look = StyleSheet.create({
  area: {
    flexGrow: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 16,
    paddingHorizontal: 32,
    paddingVertical: 24,
  },
  title: { ...font('semibold', 20, 26), color: colors.error[500], textAlign: 'center' },
  reason: { ...font('regular', 15, 22), color: colors.text.primary, textAlign: 'center' },
});
