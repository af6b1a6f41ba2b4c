import { useRef, type ComponentRef } from 'react';
import type { ScrollView } from 'react-native';

import { useRefresh } from '../../../components/useRefresh';
import { useTranslation } from '../../../i18n/i18n';
import type { ScreenProps } from '../../../routing/appRoutes';
import { navigate } from '../../../routing/navigationRef';
import type { PillarContent } from '../../../services/content/programme/pillarContent';
import { isPillarReadable } from '../../../services/content/programme/pillarRules';
import { usePillarContent } from '../../../services/content/programmeHooks';
import { hasText } from '../../../utils/text';
import { FoodBoothsList } from '../booths/FoodBoothsList';
import { ContentFrame, ContentScroll, PageIntro, PageLoading, PageProblem } from '../ContentPage';
import { ArticleView } from './ArticleView';
import { BrandView } from './BrandView';
import { PartnersScreen } from './PartnersScreen';
import { ScheduleView } from './ScheduleView';

/** Shows the partners' page for the partners' pillar, and the general page for every other one. */
export function DynamicPillarRouter({ route: { params } }: ScreenProps<'DynamicPillar'>) {
  const { language } = useTranslation().i18n;
  const Page = params?.appRole === 'partners' ? PartnersScreen : DynamicPillarScreen;
  // A new key resets the page's state, such as a chosen filter, for another pillar or language.
  return <Page key={`${params?.pillarId} ${language}`} pillarId={params?.pillarId} />;
}

export function DynamicPillarScreen({ pillarId }: { pillarId: string | undefined }) {
  const { language } = useTranslation().i18n;
  const { lookup } = usePillarContent(pillarId, language, '[DynamicPillarScreen]');
  const { isRefreshing, refreshControl } = useRefresh(lookup.refetch, { cms: true });
  const scrollArea = useRef<ComponentRef<typeof ScrollView>>(null);
  const content = lookup.data;

  if (lookup.isLoading || isRefreshing) return <PageLoading title={content?.pillar.title} />;
  if (content === undefined) return <PageProblem text="Failed to load content" />;
  if (content?.type === 'food') {
    return (
      <FoodBoothsList
        title={content.pillar.title}
        brands={content.brands}
        refreshControl={refreshControl}
      />
    );
  }
  if (content === null || !isPillarReadable(content.pillar)) {
    return <PageProblem text="Content pillar not found" />;
  }

  const { title, description } = content.pillar;
  return (
    <ContentFrame title={title} testID="pillar-screen">
      <ContentScroll ref={scrollArea} refreshControl={refreshControl}>
        {hasText(description) && <PageIntro>{description}</PageIntro>}
        <PillarView content={content} onScrollTo={(y) => scrollArea.current?.scrollTo({ y })} />
      </ContentScroll>
    </ContentFrame>
  );
}

interface PillarViewProps {
  content: PillarContent;
  onScrollTo: (y: number) => void;
}

function PillarView({ content, onScrollTo }: PillarViewProps) {
  const { title, layoutStyle, popupStyle, showCategoryFilter } = content.pillar;
  const asTiles = layoutStyle === 'photoOnly';
  const opens = popupStyle !== 'none';

  switch (content.type) {
    case 'schedule':
      return (
        <ScheduleView
          items={content.scheduleItems}
          asTiles={asTiles}
          onScrollTo={onScrollTo}
          onPress={
            opens
              ? (data) => navigate('Detail', { type: 'schedule', data, pageTitle: title })
              : undefined
          }
        />
      );
    case 'brand':
      return (
        <BrandView
          brands={content.brands}
          withCategories={showCategoryFilter === true}
          onPress={opens ? (data) => navigate('Detail', { type: 'brand', data }) : undefined}
        />
      );
    case 'article':
      return (
        <ArticleView
          articles={content.articles}
          asTiles={asTiles}
          onPress={opens ? (data) => navigate('Detail', { type: 'article', data }) : undefined}
        />
      );
    default:
      return null;
  }
}
