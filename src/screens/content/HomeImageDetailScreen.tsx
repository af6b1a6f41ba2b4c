/*
 * Shows one image, passed in through the route's parameters, as a zoomable photo inside a
 * scrolling frame. The parameters supply both the address and the title, and the title doubles as
 * the picture's label.
 */
import { ScrollView, StyleSheet, useWindowDimensions } from 'react-native';

import { spacing, TAB_BAR_SPACE } from '../../config/theme';
import { useTranslation } from '../../i18n/i18n';
import type { ScreenProps } from '../../routing/appRoutes';
import { isFilled } from '../../utils/text';
import { ContentFrame, PageProblem } from './ContentPage';
import { ZoomablePhoto } from './ZoomablePhoto';

/** The line-up or the site map from the home screen, in full width. */
export function HomeImageDetailScreen({ route: { params } }: ScreenProps<'HomeImageDetail'>) {
  const { t } = useTranslation();
  // The scroll content has a padding of spacing.md on the left and right, so both are taken off
  // for the photo to fit exactly between them.
  const width = useWindowDimensions().width - 2 * spacing.md;
  // The parameters may be absent altogether, hence the optional access here; past this line both
  // params and its imageUrl are known to exist.
  if (!isFilled(params?.imageUrl)) return <PageProblem text={t('dynamicPillar.contentNotFound')} />;
  return (
    <ContentFrame title={params.title} testID="home-image-screen">
      <ScrollView contentContainerStyle={look.content}>
        <ZoomablePhoto uri={params.imageUrl} width={width} label={params.title} withHint />
      </ScrollView>
    </ContentFrame>
  );
}

const look = StyleSheet.create({ content: { padding: spacing.md, paddingBottom: TAB_BAR_SPACE } });
