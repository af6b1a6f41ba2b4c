import { StyleSheet, Text, View } from 'react-native';

import type { Translate } from '../../i18n/textKeys';
import { SEAT_MAP_COLORS, type SeatMapCategory } from '../../services/seats/seatMapReaders';
import { seatLook } from './seatLook';

export interface SeatLegendItem {
  key: string;
  label: string;
  color: string;
  outlined?: boolean;
}

/** One item for each available category, with its name and colour in the chart. */
export const availableItems = (keys: string[], categories: SeatMapCategory[], t: Translate) =>
  [...new Set(keys)].map((key): SeatLegendItem => {
    const category = categories.find((one) => one.key === key);
    return {
      key: `category ${key}`,
      label: category
        ? t('seating.legendAvailableCategory', { label: category.label })
        : t('seating.legendAvailable'),
      color: category?.color ?? SEAT_MAP_COLORS.availableFallback,
    };
  });

export const colorItem = (key: keyof typeof SEAT_MAP_COLORS, label: string): SeatLegendItem => ({
  key,
  label,
  color: SEAT_MAP_COLORS[key],
  outlined: key === 'unavailable',
});

export function SeatMapLegend({ items }: { items: SeatLegendItem[] }) {
  if (items.length === 0) return null;
  return (
    <View style={look.row} role="summary">
      {items.map(({ key, label, color, outlined }) => (
        <View key={key} style={look.item}>
          <View style={[look.dot, { backgroundColor: color }, outlined && look.outlined]} />
          <Text style={seatLook.muted}>{label}</Text>
        </View>
      ))}
    </View>
  );
}

const look = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 14, rowGap: 4, paddingHorizontal: 16 },
  item: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  dot: { width: 10, height: 10, borderRadius: 5 },
  outlined: { borderWidth: 1, borderColor: '#444444' },
});
