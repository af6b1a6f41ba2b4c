import { useQuery } from '@tanstack/react-query';
import { StyleSheet, Text, View } from 'react-native';

import { useSecondsUntil } from '../../components/useSecondsUntil';
import { font } from '../../config/fonts';
import { colors } from '../../config/theme';
import { useTranslation } from '../../i18n/i18n';
import type { Maybe } from '../../services/content/cms/cmsTypes';
import type { CmsEvent } from '../../services/content/edition/eventRecord';
import { catalogueStart } from '../../services/home/homeQueries';
import { textOf } from '../../utils/text';

const UNITS = ['days', 'hours', 'mins', 'secs'] as const;

const computeTimeLeft = (seconds: number) => ({
  days: Math.floor(seconds / 86_400),
  hours: Math.floor(seconds / 3600) % 24,
  mins: Math.floor(seconds / 60) % 60,
  secs: seconds % 60,
});

/** The countdown to the event's start. The back end's date takes precedence over the CMS's. */
export function HeroSection({ event }: { event: Maybe<CmsEvent> }) {
  const start = useQuery(catalogueStart(textOf(event?.bookingId)));
  return <CountdownTimer targetDate={start.data ?? event?.startDate} />;
}

function CountdownTimer({ targetDate }: { targetDate: Maybe<string> }) {
  const { t } = useTranslation();
  const seconds = useSecondsUntil(targetDate);
  if (seconds === null || seconds === 0) return null;

  const left = computeTimeLeft(seconds);
  return (
    <View style={look.row} accessible role="timer" testID="home-countdown">
      {UNITS.map((unit) => (
        <View key={unit}>
          <Text style={look.figure}>{left[unit]}</Text>
          <Text style={look.unit}>{t(`homeScreen.countdown.${unit}`)}</Text>
        </View>
      ))}
    </View>
  );
}

const centred = { color: colors.text.primary, textAlign: 'center' } as const;

const look = StyleSheet.create({
  row: { flexDirection: 'row', justifyContent: 'center', gap: 10 },
  figure: { ...font('display', 36, 40), ...centred, minWidth: 40 },
  unit: { ...font('regular', 13, 18), ...centred },
});
