import { useEffect, useState } from 'react';
import { Animated, Easing, StyleSheet, Text, View } from 'react-native';

import { font } from '../../../config/fonts';
import { colors, spacing } from '../../../config/theme';
import { useTranslation } from '../../../i18n/i18n';
import { useNativeDriver } from '../../../platform/animation';
import { STATUS } from '../../../platform/liveRegions';
import { Card } from '../pricingParts';
import type { QueueFigures } from './purchaseOrderRules';

const UNKNOWN = '—';

/** Shows the user's position in the queue. */
export function QueueCard(figures: QueueFigures) {
  const { t } = useTranslation();
  const { position, ahead, isNext, progress, ticketsLeft, minutesToPay: count } = figures;
  const place = position?.toLocaleString('en-US') ?? '…';
  return (
    <Card testID="queue-card">
      <View style={look.head}>
        <View style={look.pill}>
          <PulsingDot />
          <Text style={look.moving}>{t('pricing.queue.moving')}</Text>
        </View>
        <Text
          style={look.position}
          allowFontScaling={false}
          aria-label={t('pricing.queue.inLineA11y', { position: position ?? place })}
          {...STATUS}
          role="img"
        >
          <Text style={look.hash}>#</Text>
          {place}
        </Text>
        <Text style={look.standing}>
          {t(isNext ? 'pricing.queue.youreNext' : 'pricing.queue.yourPlace')}
        </Text>
      </View>
      <View style={look.track} aria-hidden>
        <View style={[look.filled, { width: `${progress}%` }]} />
      </View>
      <View style={look.figures}>
        <Figure value={ahead ?? UNKNOWN} label={t('pricing.queue.aheadLabel')} />
        <Figure value={ticketsLeft} label={t('pricing.queue.seatsLabel')} />
        <Figure
          value={count === undefined ? UNKNOWN : t('pricing.queue.minutesShort', { count })}
          label={t('pricing.queue.payWindowLabel')}
        />
      </View>
      <Text style={look.small}>{t('pricing.queue.note')}</Text>
    </Card>
  );
}

const Figure = ({ value, label }: { value: string | number; label: string }) => (
  <View style={look.figure} accessible>
    <Text style={look.value}>{value}</Text>
    <Text style={look.small}>{label}</Text>
  </View>
);

function PulsingDot() {
  const [opacity] = useState(() => new Animated.Value(1));
  useEffect(() => {
    const fadeTo = (toValue: number, easing: (share: number) => number) =>
      Animated.timing(opacity, { toValue, easing, duration: 900, useNativeDriver });
    const pulse = Animated.loop(
      Animated.sequence([fadeTo(0.25, Easing.out(Easing.quad)), fadeTo(1, Easing.in(Easing.quad))]),
    );
    pulse.start();
    return () => pulse.stop();
  }, [opacity]);
  return <Animated.View style={[look.dot, { opacity }]} />;
}

const look = StyleSheet.create({
  head: { alignItems: 'center' },
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.sm,
    paddingHorizontal: 12,
    paddingVertical: 4,
    borderRadius: 99,
    backgroundColor: 'rgba(93, 255, 158, 0.12)',
  },
  dot: { width: 8, height: 8, borderRadius: 4, backgroundColor: colors.status.active },
  moving: { ...font('medium', 13, 18), color: colors.status.active },
  position: { ...font('displaySemibold', 80, 96), color: colors.text.inverse },
  hash: { fontSize: 44, color: colors.text.tertiary },
  standing: { ...font('medium', 16, 22), color: colors.text.primary },
  track: { height: 6, marginVertical: spacing.sm, borderRadius: 3, backgroundColor: '#2E2E2E' },
  filled: { height: 6, borderRadius: 3, backgroundColor: colors.status.active },
  figures: { flexDirection: 'row', gap: spacing.sm, marginBottom: spacing.sm },
  figure: { flex: 1, alignItems: 'center', gap: 2 },
  value: { ...font('semibold', 20, 26), color: colors.text.inverse },
  small: { ...font('regular', 12, 17), color: colors.text.tertiary, textAlign: 'center' },
});
