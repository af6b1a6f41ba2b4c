import { useTranslation } from '../../../i18n/i18n';
import type { ScreenProps } from '../../../routing/appRoutes';
import { usePrivacyPolicy } from '../../../services/content/contentHooks';
import { firstText } from '../../../utils/text';
import { LegalPage } from './LegalPage';

/** The privacy policy or the cookie policy. */
export function PrivacyPolicyScreen({ route: { params } }: ScreenProps<'PrivacyPolicy'>) {
  const { language } = useTranslation().i18n;
  const type = firstText(params?.documentType, 'general');
  return (
    <LegalPage
      lookup={usePrivacyPolicy(language, type)}
      title={params?.title}
      fallbackTitle={type === 'cookies' ? 'legal.cookiesPolicy' : 'legal.privacyPolicy'}
    />
  );
}
