import { memo } from 'react';
import { StyleSheet, Text } from 'react-native';

import { CardLine, FavouriteCard } from '../../../components/FavouriteCard';
import { Thumbnail } from '../../../components/Thumbnail';
import { ENV } from '../../../config/env';
import { font } from '../../../config/fonts';
import { colors } from '../../../config/theme';
import { useTranslation } from '../../../i18n/i18n';
import type { ScheduleItem } from '../../../services/content/programme/schedule';
import { scheduleFavouriteKeys } from '../../../utils/scheduleKeys';
import { firstText } from '../../../utils/text';
import { describeTime } from './scheduleSections';

interface ScheduleCardProps {
  item: ScheduleItem;
  onPress: (item: ScheduleItem) => void;
}

export const ScheduleCard = memo(function ScheduleCard({ item, onPress }: ScheduleCardProps) {
  const { t } = useTranslation();
  return (
    <FavouriteCard
      picture={<Thumbnail uri={firstText(item.imageUrl, ENV.SCHEDULE_PLACEHOLDER_URL)} size={80} />}
      title={item.title}
      favouriteKeys={scheduleFavouriteKeys(item)}
      onPress={() => onPress(item)}
      testID="schedule-card"
    >
      <CardLine lines={2}>{describeTime(item)}</CardLine>
      <CardLine>{firstText(item.locationName, t('booking.venueTBA'))}</CardLine>
      {item.requiresReservation === true && (
        <Text style={look.tag}>{t('booking.bookingReservationAvailable')}</Text>
      )}
    </FavouriteCard>
  );
});

const look = StyleSheet.create({
  tag: { ...font('semibold', 10, 14), color: colors.status.active, textTransform: 'uppercase' },
});
