/*
 * Composes the blocks for each of the four kinds of entry: sessions, brands, talents and articles.
 * The components take a finished record and leave out the sections it has no content for. Taps on
 * talents go back to the caller through `onTalentPress`, so nothing here navigates to a talent.
 * Sessions and brands both end with `LocationBlock`, which places a pin on the floor map or shows
 * a note when there is no picture.
 */
import { StyleSheet, type ViewStyle } from 'react-native';

import { EventLocationMap } from '../../../components/cms/EventLocationMap';
import { useTranslation } from '../../../i18n/i18n';
import type { PillarFloorMap } from '../../../services/content/programme/brands';
import type {
  PartnerBrand,
  PillarArticle,
  PillarSession,
} from '../../../services/content/programme/pillarContent';
import type { CmsTalent } from '../../../services/content/programme/talents';
import { formatPublicationDate, formatSessionDateLine } from '../../../utils/programmeDates';
import { scheduleFavouriteKeys } from '../../../utils/scheduleKeys';
import { firstText, isFilled } from '../../../utils/text';
import { spokenLanguage } from '../pillar/pillarLists';
import { SocialButtons, socialLinks } from '../SocialButtons';
import { PlaceLine } from '../TileGrid';
import {
  DetailBlock,
  DetailHead,
  DetailLine,
  MissingMap,
  Portrait,
  PortraitRow,
  TalentGrid,
  TextBlock,
} from './detailBlocks';

/**
 * For the kinds that list talents. The other two take just their data.
 */
interface KindProps<Data> {
  data: Data;
  onTalentPress: (talent: CmsTalent) => void;
}

/**
 * The description, the talents and the map each disappear when the session lacks them. The talents
 * are always listed if there are any, but they open a page only when `popupStyle` is `full`. For
 * other styles the handler is left undefined, which makes the portraits plain views.
 */
export function SessionDetail({ data: session, onTalentPress }: KindProps<PillarSession>) {
  const { t } = useTranslation();
  // Part of the title of the missing map: for a floor named `Hall 2`, the words are followed by
  // `Hall 2`. Without a name, a title that needs none is used.
  const floor = session.floorMap?.floorName;
  return (
    <>
      <DetailHead title={session.title} favouriteKeys={scheduleFavouriteKeys(session)}>
        <PlaceLine place={session.location} />
        <DetailLine text={spokenLanguage(session)} isTag />
        <DetailLine text={formatSessionDateLine(session.startTime, session.displayTime)} />
      </DetailHead>
      <TextBlock title={t('detailScreen.description')} text={session.description} />
      <TalentGrid
        title={t('detailScreen.featured')}
        talents={session.talents}
        onPress={session.popupStyle === 'full' ? onTalentPress : undefined}
      />
      <LocationBlock
        floorMap={session.floorMap}
        title={isFilled(floor) ? `${t('detailScreen.sitemapOf')} ${floor}` : t('booking.sitemapOf')}
        note={t('detailScreen.withLocationPin')}
      />
    </>
  );
}

export function BrandDetail({ data: brand }: { data: PartnerBrand }) {
  const { t } = useTranslation();
  // Worked out from the brand's `socials`, whose presence alone decides whether the section is
  // drawn.
  const links = socialLinks(brand.socials);
  return (
    <>
      <DetailHead title={brand.name}>
        <PlaceLine place={brand.boothNumber} />
      </DetailHead>
      <TextBlock title={t('detailScreen.about')} text={brand.introduction} />
      {Boolean(brand.socials) && (
        <DetailBlock title={t('detailScreen.socialMedia')}>
          <SocialButtons links={links} />
        </DetailBlock>
      )}
      <LocationBlock
        floorMap={brand.floorMap}
        title={t('booking.sitemapOf')}
        note={t('detailScreen.withLocationPinBrand')}
      />
    </>
  );
}

/**
 * Unlike the other texts, the biography keeps its section when it is missing, with a sentence
 * saying so. The description is trimmed first, so one of nothing but spaces counts as missing too.
 */
export function TalentDetail({ data: talent }: { data: CmsTalent }) {
  const { t } = useTranslation();
  return (
    <>
      <DetailHead title={talent.name} isCentred>
        <DetailLine text={talent.subtitle} />
      </DetailHead>
      <TextBlock
        title={t('detailScreen.biography')}
        text={firstText(talent.description?.trim(), t('detailScreen.noBiography'))}
      />
    </>
  );
}

/**
 * The description has no heading, and the date is formatted in English whatever the app's
 * language. Talents can be pressed, but brands can't, as they get no handler. Logos are shown
 * whole instead of cropped.
 */
export function ArticleDetail({ data: article, onTalentPress }: KindProps<PillarArticle>) {
  const { t } = useTranslation();
  // A list left undefined counts as empty, and an empty list gets no section.
  const { talents = [], brands = [] } = article;
  return (
    <>
      <DetailHead title={article.title}>
        <DetailLine text={article.subtitle} />
        <DetailLine text={formatPublicationDate(article.publishedAt, 'en', 'long')} isTag />
      </DetailHead>
      <TextBlock text={article.description} />
      {talents.length > 0 && (
        <PortraitRow title={t('detailScreen.relatedTalents')}>
          {talents.map((talent, index) => (
            <Portrait
              key={index}
              image={talent.image}
              name={talent.name}
              size={100}
              icon="person"
              onPress={() => onTalentPress(talent)}
            />
          ))}
        </PortraitRow>
      )}
      {brands.length > 0 && (
        <PortraitRow title={t('detailScreen.relatedBrands')}>
          {brands.map(({ logo, name }, index) => (
            <Portrait key={index} image={logo} name={name} size={100} contentFit="contain" />
          ))}
        </PortraitRow>
      )}
    </>
  );
}

/** The size of the map in the CMS's editor, where the pin is placed. */
const PIN_FRAME = { width: 1000, height: 700 };

interface LocationBlockProps {
  floorMap: PillarFloorMap | undefined;
  /** Shown with `note` instead of a missing picture. */
  title: string;
  /**
   * The line below `title`, which tells the user about the pin in words.
   */
  note: string;
}

/**
 * Tells two cases apart: without a floor map there is no section at all, while a floor map without
 * a picture keeps the section and shows the words instead.
 */
function LocationBlock({ floorMap, ...words }: LocationBlockProps) {
  const { t } = useTranslation();
  if (!floorMap) return null;
  const { mapImageUrl, coordinates } = floorMap;
  // Turns the editor's coordinates into percentages, so that the pin keeps its place however large
  // the map is drawn. A pin at x 250 and y 350 gets `left` 25% and `top` 50%. Without coordinates
  // there is no position to pass on.
  const pin: ViewStyle | undefined = coordinates
    ? {
        left: `${(coordinates.x / PIN_FRAME.width) * 100}%`,
        top: `${(coordinates.y / PIN_FRAME.height) * 100}%`,
      }
    : undefined;
  return (
    <DetailBlock title={t('detailScreen.eventLocation')}>
      {isFilled(mapImageUrl) ? (
        <EventLocationMap
          imageUrl={mapImageUrl}
          containerStyle={look.map}
          pinStyle={pin}
          pinVariant="icon"
        />
      ) : (
        <MissingMap {...words} style={look.map} />
      )}
    </DetailBlock>
  );
}

/**
 * Shared by the map and its placeholder, so the section has the same shape with and without a
 * picture.
 */
const look = StyleSheet.create({ map: { aspectRatio: 335 / 243, borderRadius: 12 } });
