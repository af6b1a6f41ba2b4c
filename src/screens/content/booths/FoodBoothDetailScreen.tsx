/*
 * Builds a booth's page from the record handed over by navigation: logo, name with heart and booth
 * number, then cards for menu, description with links, site map and photos. A card whose content
 * is missing is left out. Pulling down fetches the record again by its id, and the result replaces
 * the given one in local state, so it is gone once the page is closed.
 */
import { useState, type ReactNode } from 'react';
import { StyleSheet, Text, useWindowDimensions, View } from 'react-native';

import { DetailHeroLayout } from '../../../components/DetailHeroLayout';
import { PhotoGallery } from '../../../components/photos/PhotoGallery';
import { useRefresh } from '../../../components/useRefresh';
import { font } from '../../../config/fonts';
import { borderRadius, colors, spacing } from '../../../config/theme';
import { useTranslation } from '../../../i18n/i18n';
import type { ScreenProps } from '../../../routing/appRoutes';
import type { FoodBooth } from '../../../services/content/programme/foodBooths';
import { sanityService } from '../../../services/content/sanityService';
import { useHideTabBar } from '../../../stores/TabBarVisibility';
import { foodBoothFavoriteKey, foodBoothId, foodBoothParagraphs } from '../../../utils/foodBooths';
import { logError } from '../../../utils/logError';
import { heroPicture } from '../../../utils/smallPicture';
import { firstText, isFilled } from '../../../utils/text';
import { PageFooter } from '../ContentPage';
import { DetailHead, DetailText } from '../detail/detailBlocks';
import { SocialButtons, socialLinks } from '../SocialButtons';
import { PlaceLine } from '../TileGrid';
import { ZoomablePhoto } from '../ZoomablePhoto';

/**
 * Used both in the card style and in the photo width, which must agree for a picture to fit its
 * card.
 */
const CARD_PADDING = 15;

/**
 * The page of a food booth. It shows the record from the route's parameters; only pull to refresh
 * loads it from the CMS.
 */
export function FoodBoothDetailScreen({ route: { params } }: ScreenProps<'FoodBoothDetail'>) {
  // Called here and not in BoothPage, so that a change of booth, which remounts the inner page,
  // leaves it in place.
  useHideTabBar();
  // The id as key gives each booth its own state. Without it, a refreshed record of the previous
  // booth would still win over the new parameters when the screen is reused for another one.
  return <BoothPage key={foodBoothId(params.brand)} given={params.brand} />;
}

function BoothPage({ given }: { given: FoodBooth }) {
  const { t, i18n } = useTranslation();
  // On each side the page margin and the card's padding are taken off: a window of 390 leaves 390
  // - 30 - 2 * spacing.md.
  const photoWidth = useWindowDimensions().width - 2 * (spacing.md + CARD_PADDING);
  const [refreshed, setRefreshed] = useState<FoodBooth>();
  // Everything below reads booth and not given, so a refresh updates the whole page at once.
  const booth = refreshed ?? given;

  const { isRefreshing, refresh } = useRefresh(async () => {
    try {
      const found = await sanityService.getFoodBooth(foodBoothId(booth), i18n.language);
      // If the CMS finds no such booth, the page keeps the record it already shows.
      if (found) setRefreshed(found);
    } catch (error) {
      // The error ends here: it is logged, and the record on screen stays as it was.
      logError('[FoodBoothDetail]', 'Refresh failed', error);
    }
  });

  const paragraphs = foodBoothParagraphs(booth.introduction);
  const links = socialLinks(booth.socials).filter(({ url }) => /^https?:\/\//i.test(url));
  const photos = booth.photos ?? [];
  // Gives false for a missing picture, which React renders as nothing, so the calls below need no
  // condition of their own.
  const pictureCard = (title: string, uri: string | null) =>
    isFilled(uri) && (
      <Card title={title}>
        <ZoomablePhoto
          uri={uri}
          width={photoWidth}
          label={title}
          background={colors.background.card}
        />
      </Card>
    );

  return (
    <DetailHeroLayout
      imageUrl={heroPicture(booth.logo)}
      contentSheetStyle={isFilled(booth.logo) && look.sheet}
      refreshing={isRefreshing}
      onRefresh={() => void refresh()}
    >
      <DetailHead title={booth.name} favouriteKeys={[foodBoothFavoriteKey(foodBoothId(booth))]}>
        <PlaceLine place={booth.boothNumber} />
      </DetailHead>
      {pictureCard(t('foodBooths.menu'), booth.foodMenuImage)}
      {paragraphs.length + links.length > 0 && (
        <Card title={t('foodBooths.about')}>
          {paragraphs.map((paragraph, index) => (
            <DetailText key={index}>{paragraph}</DetailText>
          ))}
          {links.length > 0 && <SocialButtons links={links} />}
        </Card>
      )}
      {pictureCard(
        t('foodBooths.sitemap'),
        firstText(booth.sitemapImage, booth.floorMap?.mapImageUrl),
      )}
      {photos.length > 0 && (
        <Card title={t('foodBooths.photos')}>
          <PhotoGallery photos={photos} label={t('foodBooths.photos')} />
        </Card>
      )}
      <PageFooter />
    </DetailHeroLayout>
  );
}

/**
 * The section box shared by the menu, description, site map and photos; the gap in its style
 * spaces the title and the children.
 */
const Card = ({ title, children }: { title: string; children: ReactNode }) => (
  <View style={look.card}>
    <Text style={look.cardTitle} role="heading">
      {title}
    </Text>
    {children}
  </View>
);

/**
 * The negative margin of sheet pulls the content 48 up over the hero picture, so it is applied
 * only if the booth has a logo.
 */
const look = StyleSheet.create({
  sheet: { marginTop: -48, borderTopWidth: 0 },
  card: {
    gap: 10,
    marginTop: spacing.md,
    padding: CARD_PADDING,
    borderRadius: borderRadius.lg,
    backgroundColor: colors.background.sheet,
  },
  cardTitle: { ...font('semibold', 18, 24), color: colors.text.inverse },
});
