import type { UseQueryResult } from '@tanstack/react-query';
import { ActivityIndicator, ScrollView, Text, View } from 'react-native';

import { BaseScreen } from '../../../components/BaseScreen';
import { CmsPortableText } from '../../../components/cms/CmsPortableText';
import { ScreenHeader } from '../../../components/ScreenHeader';
import { styles } from '../../../components/styles/styles';
import { colors } from '../../../config/theme';
import { useTranslation } from '../../../i18n/i18n';
import type { TextKey } from '../../../i18n/textKeys';
import { ALERT, STATUS } from '../../../platform/liveRegions';
import { legalDocumentHasBody } from '../../../services/content/edition/eventScope';
import type { LegalDocument } from '../../../services/content/help/legalDocuments';
import { openLegalHref } from '../../../utils/legalLinks';
import { preferFilledText } from '../../../utils/text';

interface LegalPageProps {
  lookup: UseQueryResult<LegalDocument | null>;
  /** The document's name in the link that opened this page. */
  title: string | undefined;
  /** Used if neither the link nor the document has a title. */
  fallbackTitle: TextKey;
}

/** A legal document from the CMS. */
export function LegalPage({ lookup, title, fallbackTitle }: LegalPageProps) {
  const { t } = useTranslation();
  return (
    <BaseScreen withPadding={false} style={styles['legal-screen-container']} testID="legal-screen">
      <ScreenHeader title={preferFilledText(title, lookup.data?.title) ?? t(fallbackTitle)} />
      <ScrollView
        contentContainerStyle={styles['legal-screen-scroll-content']}
        showsVerticalScrollIndicator={false}
        // Focusable, so that a page without controls can be scrolled by keyboard in a browser.
        tabIndex={0}
      >
        <Body lookup={lookup} />
      </ScrollView>
    </BaseScreen>
  );
}

function Body({ lookup }: Pick<LegalPageProps, 'lookup'>) {
  const { t } = useTranslation();

  if (lookup.isLoading) {
    return (
      <View style={styles['legal-screen-loading-container']} {...STATUS}>
        <ActivityIndicator size="large" color={colors.primary[500]} />
        <Text style={styles['legal-screen-loading-text']}>{t('common.loading')}</Text>
      </View>
    );
  }
  if (lookup.isError && !lookup.data) {
    return (
      <View style={styles['legal-screen-error-container']} {...ALERT}>
        <Text style={styles['legal-screen-error-text']}>
          {t('common.errorLoadingContent', 'Failed to load content. Please try again later.')}
        </Text>
      </View>
    );
  }
  if (!legalDocumentHasBody(lookup.data)) {
    return (
      <View style={styles['legal-screen-empty-container']}>
        <Text style={styles['legal-screen-empty-text']}>{t('legal.noContentAvailable')}</Text>
      </View>
    );
  }
  return (
    <View style={styles['legal-screen-content-container']}>
      <CmsPortableText value={lookup.data?.content} onOpenHref={openLegalHref} />
    </View>
  );
}
