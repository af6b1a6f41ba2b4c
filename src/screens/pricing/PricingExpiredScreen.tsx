import { useTranslation } from '../../i18n/i18n';
import { useBackKey } from '../../platform/useBackKey';
import type { ScreenProps } from '../../routing/appRoutes';
import { PricingMessage } from './PricingFrame';
import { goHome } from './pricingRouting';

/**
 * Shown when the turn has expired or was declined. Every exit leads to the home screen, because the
 * order below is over.
 */
export function PricingExpiredScreen({ route }: ScreenProps<'PricingExpired'>) {
  const { t } = useTranslation();
  const isDeclined = route.params?.declined === true;
  useBackKey(goHome);
  return (
    <PricingMessage
      title={t(isDeclined ? 'pricing.expired.declinedTitle' : 'pricing.expired.title')}
      body={t(isDeclined ? 'pricing.expired.declinedBody' : 'pricing.expired.body')}
      button={t('pricing.expired.backToHome')}
      onPress={goHome}
      onBack={goHome}
    />
  );
}
