import { useTranslation } from '../../../i18n/i18n';
import type { TextKey } from '../../../i18n/textKeys';
import type { ContentRoutes } from '../../../routing/routes/content';
import { useTermsConditions, useTermsConditionsById } from '../../../services/content/contentHooks';
import type { LegalDocumentType } from '../../../services/content/help/legalDocuments';
import { preferFilledText } from '../../../utils/text';
import { LegalPage } from './LegalPage';

const TITLES = new Map<LegalDocumentType, TextKey>([
  ['ticketing', 'homeScreen.footer.ticketingTerms'],
  ['merch', 'homeScreen.footer.merchTerms'],
  ['tavoTokens', 'homeScreen.footer.tavoTokensTerms'],
  ['coralmereETickets', 'homeScreen.footer.coralmereETickets'],
  ['custom', 'legal.termsAndConditions'],
]);

interface TermsConditionsScreenProps {
  route?: { params?: ContentRoutes['TermsConditions'] };
  /** Takes precedence over the route's `documentType`. */
  documentType?: LegalDocumentType;
}

/** The terms with the route's `documentId`, or else the current terms of a type. */
export function TermsConditionsScreen({ route, documentType }: TermsConditionsScreenProps) {
  const { language } = useTranslation().i18n;
  const id = preferFilledText(route?.params?.documentId);
  const type = documentType ?? route?.params?.documentType ?? 'general';
  const byType = useTermsConditions(language, type, id === undefined);
  const byId = useTermsConditionsById(id, language);
  return (
    <LegalPage
      lookup={id === undefined ? byType : byId}
      title={route?.params?.title}
      fallbackTitle={TITLES.get(type) ?? 'homeScreen.footer.termsOfUse'}
    />
  );
}

export const TavoTokensTermsScreen = () => <TermsConditionsScreen documentType="tavoTokens" />;

export const CoralmereETicketsScreen = () => (
  <TermsConditionsScreen documentType="coralmereETickets" />
);
