import type { PropsWithChildren } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { PoweredByLogo } from '../../../components/cms/PoweredByLogo';
import { DetailHeroLayout } from '../../../components/DetailHeroLayout';
import { Icon } from '../../../components/icons';
import { font } from '../../../config/fonts';
import { colors } from '../../../config/theme';
import { useTranslation } from '../../../i18n/i18n';
import { pageLook, PageTitle } from '../bookingParts';
import type { RsvpEventView } from './rsvpEventView';

type PageProps = PropsWithChildren<{ event: RsvpEventView; onBack: () => void }>;

export const InvitationPage = ({ event, onBack, children }: PageProps) => (
  <DetailHeroLayout
    imageUrl={event.heroImage}
    showHeroPlaceholder
    onBack={onBack}
    contentInnerStyle={pageLook.page}
  >
    {event.title !== '' && <PageTitle>{event.title}</PageTitle>}
    {children}
    <PoweredByLogo style={[look.logo, pageLook.footer]} />
  </DetailHeroLayout>
);

export const DateCard = ({ event: { dateCard, title, location } }: { event: RsvpEventView }) =>
  dateCard && (
    <View style={look.card} accessible testID="rsvp-date-card">
      <View style={look.date}>
        <Text style={look.month}>{dateCard.month}</Text>
        <Text style={look.day}>{dateCard.day}</Text>
      </View>
      <View style={look.facts}>
        <Text style={look.time}>{dateCard.time}</Text>
        <Text style={pageLook.text}>{title}</Text>
        <Text style={look.location}>{location}</Text>
      </View>
    </View>
  );

export function ClosedLine() {
  const { t } = useTranslation();
  return (
    <View style={look.closed}>
      <Icon name="eye-outline" size={18} color={colors.error[500]} />
      <Text style={look.closedText}>{t('rsvp.rsvpClosed')}</Text>
    </View>
  );
}

const look = StyleSheet.create({
  logo: { width: 150, height: 48, alignSelf: 'center' },
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 16,
    padding: 12,
    borderWidth: 1,
    borderColor: colors.text.medium,
    borderRadius: 16,
    backgroundColor: colors.background.secondary,
  },
  date: {
    minWidth: 68,
    alignItems: 'center',
    padding: 10,
    borderRadius: 12,
    backgroundColor: colors.background.card,
  },
  month: { ...font('semibold', 13, 18), color: colors.gray[700] },
  day: { ...font('semibold', 28, 32), color: colors.text.dark },
  facts: { flex: 1, gap: 2 },
  time: { ...font('semibold', 16, 22), color: colors.text.inverse },
  location: {
    ...font('regular', 14, 20),
    color: colors.gray[400],
    textDecorationLine: 'underline',
  },
  closed: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 6 },
  closedText: { ...font('medium', 14, 20), color: colors.error[500] },
});
