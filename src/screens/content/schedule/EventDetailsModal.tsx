import { StyleSheet, View, type ViewStyle } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { Button } from '../../../components/Button';
import { EventLocationMap } from '../../../components/cms/EventLocationMap';
import { DetailHeroLayout } from '../../../components/DetailHeroLayout';
import { Overlay } from '../../../components/dialogs/Overlay';
import { colors } from '../../../config/theme';
import { useTranslation } from '../../../i18n/i18n';
import { navigate } from '../../../routing/navigationRef';
import type { ScheduleItem } from '../../../services/content/programme/schedule';
import { formatEventDateLine } from '../../../utils/programmeDates';
import { scheduleFavouriteKeys } from '../../../utils/scheduleKeys';
import { heroPicture } from '../../../utils/smallPicture';
import { asText, firstText, isFilled, textOf } from '../../../utils/text';
import {
  DetailBlock,
  DetailHead,
  DetailLine,
  DetailText,
  MissingMap,
  TalentGrid,
} from '../detail/detailBlocks';
import { PlaceLine } from '../TileGrid';

interface EventDetailsModalProps {
  visible: boolean;
  item: ScheduleItem | undefined;
  onClose: () => void;
}

/** The details of a programme entry, in full screen. */
export function EventDetailsModal({ visible, item, onClose }: EventDetailsModalProps) {
  if (!item) return null;
  return (
    <Overlay
      visible={visible}
      animationType="slide"
      aria-label={firstText(item.title)}
      onRequestClose={onClose}
    >
      <Details item={item} onClose={onClose} />
    </Overlay>
  );
}

function Details({ item, onClose }: { item: ScheduleItem; onClose: () => void }) {
  const { t } = useTranslation();
  const insets = useSafeAreaInsets();
  const bookingId = textOf(item.bookingId);

  const reserve = () => {
    onClose();
    navigate('SlotSelection', {
      bookingId,
      eventTitle: firstText(item.title),
      eventLocation: asText(item.locationName),
      imageUrl: asText(item.imageUrl),
    });
  };
  const footer =
    item.requiresReservation === true && bookingId !== '' ? (
      <View style={[look.footer, { paddingBottom: 16 + insets.bottom }]}>
        <Button variant="light" title={t('booking.reserveSlot')} onPress={reserve} />
      </View>
    ) : undefined;

  return (
    <DetailHeroLayout imageUrl={heroPicture(item.imageUrl)} onBack={onClose} footer={footer}>
      <DetailHead title={item.title} favouriteKeys={scheduleFavouriteKeys(item)}>
        <DetailLine text={formatEventDateLine(item.startTime)} />
        <PlaceLine place={firstText(item.locationName, t('booking.venueTBA'))} />
      </DetailHead>
      <DetailBlock title={t('booking.description')}>
        <DetailText>
          {firstText(item.description, item.shortDescription, t('booking.noDescription'))}
        </DetailText>
      </DetailBlock>
      <TalentGrid title={t('booking.featured')} talents={item.talents} />
      <DetailBlock title={t('booking.eventLocation')}>
        <FloorMap item={item} />
      </DetailBlock>
    </DetailHeroLayout>
  );
}

/** The CMS stores the pin's position on a preview that is smaller than the map by these factors. */
const PREVIEW_SCALE = { x: 1.5, y: 1.45 };

function FloorMap({ item: { floorMap, locationName } }: { item: ScheduleItem }) {
  const { t } = useTranslation();
  if (!isFilled(floorMap?.imageUrl)) {
    return (
      <MissingMap
        title={`${t('booking.sitemapOf')}\n${t('booking.location')} ${locationName ?? ''}`}
        note={t('booking.mapNotAvailable')}
        style={look.missingMap}
      />
    );
  }
  const { coords } = floorMap;
  const width = floorMap.originalWidth ?? 0;
  const height = floorMap.originalHeight ?? 0;
  const hasSize = width > 0 && height > 0;
  const pin: ViewStyle | undefined =
    coords && hasSize
      ? {
          left: `${(coords.x / width) * 100 * PREVIEW_SCALE.x}%`,
          top: `${(coords.y / height) * 100 * PREVIEW_SCALE.y}%`,
        }
      : undefined;
  return (
    <EventLocationMap
      imageUrl={floorMap.imageUrl}
      aspectRatio={hasSize ? width / height : 1}
      pinStyle={pin}
      containerStyle={look.map}
    />
  );
}

const look = StyleSheet.create({
  footer: {
    paddingTop: 12,
    paddingHorizontal: 16,
    borderTopWidth: 1,
    borderTopColor: colors.gray[900],
  },
  map: { borderRadius: 12 },
  missingMap: { height: 200 },
});
