/*
 * Lays out the facts about a top-up, from its zone, brand and price to its place, date, map and
 * terms. Most values are prepared by shared helpers, and this code decides what to show: a missing
 * place, date or map is left out, while description and terms fall back to a default text. It only
 * displays what it is given and leaves scrolling and the cart to the sheet around it.
 */
import { StyleSheet, Text, View } from 'react-native';

import { CmsRichText } from '../../components/cms/CmsRichText';
import { EventLocationMap } from '../../components/cms/EventLocationMap';
import { BrandOfferRow } from '../../components/commerce/BrandOfferRow';
import { font } from '../../config/fonts';
import { colors } from '../../config/theme';
import { useTranslation } from '../../i18n/i18n';
import { visibleBrandMarkUrl } from '../../services/commerce/commerce';
import { hasRichText, type RichTextValue } from '../../services/content/cms/cmsText';
import type { TopUp } from '../../services/topup/topUpRecord';
import { formatInstant } from '../../utils/instant';
import { firstText } from '../../utils/text';
import { TopUpPrice, ZoneChip } from './TopUpCard';
import { describeOffer, getZoneBadge, layOutFloorMap, topUpName } from './topUpDescription';

/**
 * The last resort: the top-up's own text comes first, then the translation, to which these English
 * texts are passed as default.
 */
const DEFAULT_DESCRIPTION = 'Exclusive upgrade for your experience.';
const DEFAULT_TERMS =
  'All sales are final. No refunds or exchanges. This ticket upgrade is valid only for the specified date and zone.';

/** The texts about a top-up, with its date, place and map. */
export function TopUpFacts({ topUp }: { topUp: TopUp }) {
  const { t } = useTranslation();
  // A missing `tags` field counts as an empty list, which leaves out the chip; reading its length
  // would fail otherwise.
  const { locationName, eventDate, eventTime, floorMap, tags = [] } = topUp;
  // Gives, for example, "FRI, 03/14". Date or time alone is enough for the row below; with only a
  // time, the left side is empty and the time still stands on the right.
  const date = formatInstant(eventDate, 'ddd, MM/DD').toUpperCase();
  // The CMS field contains a time or a date with time.
  const time = firstText(formatInstant(eventTime, 'HH:mm'), eventTime);
  // Without a floor map there is nothing to spread into the map's props. If the layout has no
  // aspect ratio, the style falls back to 4:3, so a map 320 wide becomes 240 high.
  const map = floorMap && layOutFloorMap(floorMap);

  return (
    <View style={look.facts}>
      <View style={look.head}>{tags.length > 0 && <ZoneChip {...getZoneBadge(topUp)} />}</View>
      <BrandOfferRow
        logoUrl={visibleBrandMarkUrl(topUp)}
        caption={topUp.cmsSubtitle}
        offerLabel={describeOffer(topUp, t).badge}
      />
      <View>
        <Text style={look.name} role="heading">
          {topUpName(topUp)}
        </Text>
        <TopUpPrice topUp={topUp} />
      </View>
      {locationName !== undefined && <Fact label={t('topUp.location')} value={locationName} />}
      {(date !== '' || time !== '') && (
        <Fact label={t('topUp.veltrimLive')} value={date} aside={time} />
      )}
      <Prose
        heading={t('topUp.overview')}
        value={topUp.description}
        fallback={t('topUp.defaultDescription', DEFAULT_DESCRIPTION)}
      />
      {floorMap && (
        <EventLocationMap
          imageUrl={floorMap.imageUrl}
          {...map}
          containerStyle={[look.map, map?.aspectRatio === undefined && look.mapWithoutSize]}
        />
      )}
      <Prose
        heading={t('topUp.termsAndConditions')}
        value={topUp.termsConditions}
        fallback={t('topUp.defaultTerms', DEFAULT_TERMS)}
      />
    </View>
  );
}

/**
 * `aside` is the second value at the right end of the row. It is empty by default, as for the
 * location, and an empty one isn't drawn.
 */
const Fact = ({ label, value, aside = '' }: { label: string; value: string; aside?: string }) => (
  <View>
    <Text style={look.label}>{label}</Text>
    <View style={look.values}>
      <Text style={look.value}>{value}</Text>
      {aside !== '' && <Text style={look.value}>{aside}</Text>}
    </View>
  </View>
);

interface ProseProps {
  heading: string;
  value: RichTextValue | null | undefined;
  fallback: string;
}

/**
 * Tests for actual text rather than for null, so a value that is there but has no text in it gets
 * the fallback, too. The fallback is a plain string and goes through the same component, so both
 * look alike.
 */
const Prose = ({ heading, value, fallback }: ProseProps) => (
  <View style={look.prose}>
    <Text style={look.heading} role="heading">
      {heading}
    </Text>
    <CmsRichText value={hasRichText(value) ? value : fallback} />
  </View>
);

/**
 * `flexShrink` in `value` lets a long place name wrap within the row instead of running out of it.
 */
const look = StyleSheet.create({
  facts: { gap: 16, padding: 20 },
  // As high as the close button, which covers its right end.
  head: { flexDirection: 'row', alignItems: 'center', minHeight: 36, paddingRight: 52 },
  name: { ...font('semibold', 24, 30), marginBottom: 6, color: colors.text.inverse },
  label: { ...font('regular', 12, 16), color: colors.text.tertiary },
  values: { flexDirection: 'row', justifyContent: 'space-between', gap: 12 },
  value: { ...font('medium', 16, 22), flexShrink: 1, color: colors.text.primary },
  prose: { gap: 8, padding: 16, borderRadius: 16, backgroundColor: '#242122' },
  heading: { ...font('semibold', 16, 22), color: colors.text.inverse },
  map: { borderRadius: 16 },
  mapWithoutSize: { aspectRatio: 4 / 3 },
});
