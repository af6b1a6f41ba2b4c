import { Fragment, memo, useMemo, useState } from 'react';
import { LayoutAnimation, StyleSheet, Text, View } from 'react-native';

import { CmsRichText } from '../../components/cms/CmsRichText';
import { Icon } from '../../components/icons';
import { Touchable } from '../../components/Touchable';
import { useRefresh } from '../../components/useRefresh';
import { font } from '../../config/fonts';
import { colors } from '../../config/theme';
import { useTranslation } from '../../i18n/i18n';
import { useFAQs } from '../../services/content/contentHooks';
import type { FaqItem } from '../../services/content/help/faq';
import {
  ContentFrame,
  ContentScroll,
  GroupHeading,
  PageIntro,
  PageLoading,
  PageNotice,
} from './ContentPage';
import { groupFaqs } from './faqGroups';

/** Frequently asked questions, whose answers expand in place. */
export function FAQScreen() {
  const { t, i18n } = useTranslation();
  const { data, isLoading, refetch } = useFAQs(i18n.language);
  const { refreshControl } = useRefresh(refetch, { cms: true });
  const groups = useMemo(() => groupFaqs(data ?? []), [data]);

  if (isLoading) return <PageLoading title={t('faq.title')} message={t('faq.loading')} />;
  return (
    <ContentFrame title={t('faq.title')} testID="faq-screen">
      <ContentScroll refreshControl={refreshControl}>
        {data === undefined && (
          <PageNotice
            icon="alert-circle-outline"
            iconColor={colors.error[500]}
            text={t('faq.error')}
            hint={t('faq.errorSubtitle')}
          />
        )}
        {data !== undefined && groups.length === 0 && (
          <PageNotice
            icon="help-circle-outline"
            text={t('faq.noFaqs')}
            hint={t('faq.noFaqsSubtitle')}
          />
        )}
        {groups.length > 0 && <PageIntro>{t('faq.subtitle')}</PageIntro>}
        {groups.map(({ id, title, entries }) => (
          <Fragment key={id}>
            <GroupHeading>{title}</GroupHeading>
            {entries.map((entry) => (
              <Question key={entry._id} entry={entry} />
            ))}
          </Fragment>
        ))}
      </ContentScroll>
    </ContentFrame>
  );
}

const Question = memo(function Question({ entry }: { entry: FaqItem }) {
  const [isOpen, setOpen] = useState(false);
  const toggle = () => {
    LayoutAnimation.configureNext(LayoutAnimation.Presets.easeInEaseOut);
    setOpen(!isOpen);
  };
  return (
    <View style={look.row}>
      <Touchable style={look.head} aria-expanded={isOpen} onPress={toggle}>
        <Text style={look.question}>{entry.question}</Text>
        <Icon name={isOpen ? 'chevron-up' : 'chevron-down'} size={20} color={colors.text.inverse} />
      </Touchable>
      {isOpen && (
        <View style={look.answer}>
          <CmsRichText value={entry.answer} color={colors.text.inverse} />
        </View>
      )}
    </View>
  );
});

const look = StyleSheet.create({
  row: { borderBottomWidth: 1, borderBottomColor: colors.gray[800] },
  head: { flexDirection: 'row', alignItems: 'center', gap: 12, paddingVertical: 16 },
  question: { ...font('semibold', 16, 22), flex: 1, color: colors.text.inverse },
  answer: { gap: 8, paddingBottom: 16 },
});
