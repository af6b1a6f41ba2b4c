import type { RefreshControlProps } from 'react-native';

import { colors } from '../config/theme';
import { useTranslation } from '../i18n/i18n';
import { RefreshControl } from '../platform/refreshControl';

/** The `refreshControl` of the app's scroll views: a white spinner on a dark disc. */
export function PullToRefresh(props: RefreshControlProps) {
  const { t } = useTranslation();
  return (
    <RefreshControl
      tintColor={colors.text.inverse}
      colors={[colors.text.inverse]}
      progressBackgroundColor={colors.background.secondary}
      aria-label={t('common.refresh')}
      {...props}
    />
  );
}
