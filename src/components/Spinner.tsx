import { ActivityIndicator, type ActivityIndicatorProps } from 'react-native';

import { useTranslation } from '../i18n/i18n';

/**
 * A spinner without text beside it, so it has a label for screen readers. On a phone, a spinner
 * ignores `aria-label`.
 */
export function Spinner(props: ActivityIndicatorProps) {
  const { t } = useTranslation();
  return <ActivityIndicator size="large" accessibilityLabel={t('common.loading')} {...props} />;
}
