import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { Image, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import cross from '../../../../assets/images/cross.png';
import { BaseScreen } from '../../../components/BaseScreen';
import { Button } from '../../../components/Button';
import { TZYFooter } from '../../../components/cms/PoweredByLogo';
import { DetailHeroLayout } from '../../../components/DetailHeroLayout';
import { Icon } from '../../../components/icons';
import { Loading } from '../../../components/Loading';
import { Touchable } from '../../../components/Touchable';
import { font } from '../../../config/fonts';
import { colors } from '../../../config/theme';
import { useTranslation } from '../../../i18n/i18n';
import { ALERT } from '../../../platform/liveRegions';
import type { ScreenProps } from '../../../routing/appRoutes';
import { navigate } from '../../../routing/navigationRef';
import type { SlotSelectionParams } from '../../../routing/routes/bookings';
import { getApiErrorCode } from '../../../services/api/errors';
import { eventSlots, useBookingContent } from '../../../services/bookings/bookingQueries';
import { type EventSlots, INVALID_BOOKING_ID } from '../../../services/tickets/eventSlots';
import { heroPicture } from '../../../utils/smallPicture';
import { firstText, preferFilledText, textOf } from '../../../utils/text';
import { formatDateShort } from '../../../utils/time';
import { BarePage, Notes, numbered, pageLook, PageTitle, Section } from '../bookingParts';
import { ChoiceButton } from '../ChoiceButton';
import { hasFreeSlot, resolveChoice, type SlotChoice } from './slotChoice';

/** Selects a date and a time slot. */
export function SlotSelectionScreen({
  route: { params },
  navigation,
}: ScreenProps<'SlotSelection'>) {
  const { t, i18n } = useTranslation();
  const bookingId = textOf(params?.bookingId);
  const slots = useQuery(eventSlots(bookingId, i18n.language));
  const content = useBookingContent(bookingId);

  const goBack = () => navigation.goBack();
  if (slots.isPending) {
    return (
      <BarePage onBack={goBack}>
        <Loading message={t('booking.loadingSlots')} />
      </BarePage>
    );
  }
  if (!slots.data) {
    const canRetry = getApiErrorCode(slots.error) !== INVALID_BOOKING_ID;
    const retry = canRetry ? () => void slots.refetch() : undefined;
    return <Unavailable onBack={goBack} onRetry={retry} />;
  }
  // A push message brings only the id.
  const { title, locationName } = content.data ?? {};
  const event = {
    ...params,
    bookingId,
    eventTitle: firstText(params?.eventTitle, title),
    eventLocation: preferFilledText(params?.eventLocation, locationName),
  };
  const defaultNotes = ([1, 2, 3] as const).map((number) => t(`booking.defaultNote${number}`));
  return (
    <Slots
      key={bookingId}
      event={event}
      slots={slots.data}
      notes={content.isLoading ? [] : (numbered(content.data?.important) ?? defaultNotes)}
    />
  );
}

interface SlotsProps {
  event: SlotSelectionParams;
  slots: EventSlots;
  notes: string[];
}

function Slots({ event, slots, notes }: SlotsProps) {
  const { t } = useTranslation();
  const { bottom } = useSafeAreaInsets();
  const [choice, setChoice] = useState<SlotChoice>({});
  const { date, ofDate, slot } = resolveChoice(slots, choice);

  const confirm = () => {
    if (date === undefined || !slot) return;
    const slotInfo = { ...event, date, dateFormatted: formatDateShort(date), timeSlot: slot };
    navigate('BookingConfirmation', { slotInfo });
  };
  const footer = (
    <View style={[look.bar, { paddingBottom: bottom > 0 ? bottom : 16 }]}>
      <Button
        variant="light"
        title={t('booking.confirmBooking')}
        disabled={!slot}
        onPress={confirm}
        testID="slot-confirm"
      />
    </View>
  );

  return (
    <DetailHeroLayout
      imageUrl={heroPicture(event.imageUrl)}
      footer={footer}
      contentInnerStyle={pageLook.page}
    >
      <View>
        <PageTitle>{event.eventTitle}</PageTitle>
        <Text style={look.aside}>{t('booking.reserveSlot')}</Text>
      </View>
      {notes.length > 0 && (
        <Section title={t('booking.important')}>
          <Notes lines={notes} />
        </Section>
      )}
      <Section title={t('booking.selectDate')}>
        <View style={look.grid} role="radiogroup" aria-label={t('booking.selectDate')}>
          {slots.availableDates.map((day) => (
            <ChoiceButton
              key={day}
              label={formatDateShort(day)}
              isChosen={day === date}
              disabled={!hasFreeSlot(slots, day)}
              onPress={() => setChoice({ date: day })}
              style={look.cell}
            />
          ))}
        </View>
      </Section>
      {date !== undefined && (
        <>
          <View style={look.divider} />
          <Section title={t('booking.selectTimeSlot')}>
            <Text style={look.aside}>{t('booking.timezone')}</Text>
            <View style={look.grid} role="radiogroup" aria-label={t('booking.selectTimeSlot')}>
              {ofDate.map(({ id, startTime, endTime, isAvailable, isBookedByUser }) => (
                <ChoiceButton
                  key={id}
                  label={`${startTime} - ${endTime}`}
                  note={isBookedByUser ? t('booking.booked') : undefined}
                  isChosen={id === slot?.id}
                  isHeld={isBookedByUser}
                  disabled={!isAvailable}
                  onPress={() => setChoice({ date, slotId: id })}
                  style={look.cell}
                />
              ))}
            </View>
          </Section>
          <Text style={look.aside}>
            <Text style={look.bold}>{t('booking.reminder')}</Text>{' '}
            {t('booking.reminderOnePersonEntry')}
          </Text>
        </>
      )}
      <TZYFooter style={pageLook.footer} />
    </DetailHeroLayout>
  );
}

function Unavailable({ onBack, onRetry }: { onBack: () => void; onRetry?: () => void }) {
  const { t } = useTranslation();
  return (
    <BaseScreen withPadding={false}>
      <Touchable style={look.back} onPress={onBack} aria-label={t('booking.back')}>
        <Icon name="chevron-back" size={20} color={colors.text.inverse} />
        <Text style={pageLook.text}>{t('booking.back')}</Text>
      </Touchable>
      <View style={look.failure} {...ALERT}>
        <Image source={cross} style={look.cross} aria-hidden />
        <Text style={[pageLook.heading, look.centred]}>{t('booking.eventDataUnavailable')}</Text>
        {onRetry && <Button variant="light" title={t('booking.retry')} onPress={onRetry} />}
      </View>
    </BaseScreen>
  );
}

const look = StyleSheet.create({
  aside: { ...font('regular', 14, 20), color: colors.gray[400] },
  bold: { ...font('semibold', 14, 20), color: colors.text.inverse },
  grid: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'space-between',
    rowGap: 10,
    marginTop: 4,
  },
  cell: { width: '48.5%' },
  divider: { borderTopWidth: 1, borderStyle: 'dashed', borderColor: colors.border.dark },
  bar: { padding: 16, borderTopWidth: 1, borderTopColor: colors.text.medium },
  back: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'flex-start',
    gap: 4,
    padding: 16,
  },
  failure: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 24, padding: 32 },
  cross: { width: 120, height: 120 },
  centred: { textAlign: 'center' },
});
