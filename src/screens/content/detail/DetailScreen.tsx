/*
 * Draws the page of one entry from the record that the route carries, without loading anything
 * itself. The type in the parameters decides, through `layOut`, which picture goes to the top and
 * which blocks follow. The screen puts both into the shared hero layout and adds the footer. A
 * tapped talent opens as another page of this same screen.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { DetailHeroLayout } from '../../../components/DetailHeroLayout';
import { colors, TAB_BAR_SPACE } from '../../../config/theme';
import type { ScreenProps } from '../../../routing/appRoutes';
import type { DetailParams } from '../../../routing/routes/content';
import type { Maybe } from '../../../services/content/cms/cmsTypes';
import type { CmsTalent } from '../../../services/content/programme/talents';
import { isRecord } from '../../../utils/record';
import { heroPicture } from '../../../utils/smallPicture';
import { firstText } from '../../../utils/text';
import { ContentFrame, PageFooter } from '../ContentPage';
import { ArticleDetail, BrandDetail, SessionDetail, TalentDetail } from './detailKinds';

/**
 * The switch narrows `data` along with `type`, so each component gets the record of its own kind.
 * A new kind needs a case here, or its page has neither picture nor blocks.
 */
function layOut(
  { type, data }: DetailParams,
  onTalentPress: (talent: CmsTalent) => void,
): { hero?: Maybe<string>; blocks?: ReactNode } {
  switch (type) {
    case 'schedule':
      // A session without a picture borrows that of its first talent.
      return {
        hero: firstText(data.image, data.talents?.[0]?.image),
        blocks: <SessionDetail data={data} onTalentPress={onTalentPress} />,
      };
    case 'brand':
      return { hero: data.logo, blocks: <BrandDetail data={data} /> };
    case 'talent':
      return { hero: data.image, blocks: <TalentDetail data={data} /> };
    case 'article':
      return {
        hero: data.image,
        blocks: <ArticleDetail data={data} onTalentPress={onTalentPress} />,
      };
  }
}

/** The page of a pillar's entry, from the record in the route's parameters. */
export function DetailScreen({ route: { params }, navigation }: ScreenProps<'Detail'>) {
  // Without a record there is nothing to lay out, so the plain frame is shown, which still has a
  // back button.
  if (!isRecord(params?.data)) return <ContentFrame />;
  // `push` instead of `navigate`, so that back returns to this page. The focus check ignores a
  // second tap.
  const { hero, blocks } = layOut(params, (data) => {
    if (navigation.isFocused()) navigation.push('Detail', { type: 'talent', data });
  });
  // A brand's picture is its logo, which `contain` shows whole, whereas `cover` would crop its
  // edges.
  return (
    <DetailHeroLayout
      imageUrl={heroPicture(hero)}
      imageContentFit={params.type === 'brand' ? 'contain' : 'cover'}
      showHeroPlaceholder
      placeholderIcon={params.type === 'article' ? 'document-text-outline' : 'image-outline'}
      backgroundColor={colors.background.header}
    >
      {blocks}
      <PageFooter />
      <View style={look.underTabBar} />
    </DetailHeroLayout>
  );
}

/**
 * Keeps the end of the page from being hidden behind the tab bar.
 */
const look = StyleSheet.create({ underTabBar: { height: TAB_BAR_SPACE } });
