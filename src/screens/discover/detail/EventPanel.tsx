import { StyleSheet, Text, View } from 'react-native';

import { Button } from '../../../components/Button';
import { IconLine } from '../../../components/commerce/IconLine';
import { purchaseLook } from '../../../components/commerce/purchaseLook';
import { font } from '../../../config/fonts';
import { colors } from '../../../config/theme';
import { useTranslation } from '../../../i18n/i18n';
import { openAddress } from '../../../platform/openAddress';
import type { DiscoverFeedItem } from '../../../services/discover/discoverFeed';
import { formatEventDateRange } from '../../../utils/eventDateRange';
import { preferFilledText } from '../../../utils/text';
import { FoldingCard } from './FoldingCard';

/** The description, date and place of an event. */
export function EventPanel({ item }: { item: DiscoverFeedItem }) {
  const { t } = useTranslation();
  const overview = preferFilledText(item.overview, item.subtitle);
  return (
    <View style={look.panel}>
      <View style={look.facts}>
        <Text style={look.title} role="heading">
          {item.title}
        </Text>
        <IconLine
          icon="calendar-outline"
          text={formatEventDateRange(item.eventDate, item.eventEndDate)}
        />
        <IconLine icon="location-outline" text={item.venue} />
      </View>
      {overview !== undefined && (
        <FoldingCard title={t('discover.overview')} startsOpen>
          <Text style={purchaseLook.text}>{overview}</Text>
        </FoldingCard>
      )}
    </View>
  );
}

/** A link to the event's own website, for events that aren't sold in the app. */
export function ExternalLinkButton({ item }: { item: DiscoverFeedItem }) {
  const { t } = useTranslation();
  const url = preferFilledText(item.externalUrl);
  if (url === undefined) return null;
  const failure = '[DiscoverDetail] Failed to open externalUrl';
  return (
    <Button
      variant="light"
      title={preferFilledText(item.ctaLabel) ?? t('discover.learnMore', 'Learn more')}
      onPress={() => void openAddress(url, failure, { asksFirst: true })}
    />
  );
}

const look = StyleSheet.create({
  panel: { gap: 16 },
  facts: { gap: 8 },
  title: { ...font('semibold', 24, 30), color: colors.text.inverse },
});
