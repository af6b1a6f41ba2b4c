import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { Overlay } from '../../components/dialogs/Overlay';
import { PurchaseHeader } from '../../components/payments/PurchaseHeader';
import { font } from '../../config/fonts';
import { colors } from '../../config/theme';
import { SeatMapLegend, type SeatLegendItem } from './SeatMapLegend';

interface SeatPageProps {
  title: string;
  /** While true, the page can't be closed. */
  isBusy: boolean;
  onClose: () => void;
  children: ReactNode;
}

/** The full-screen page for choosing or changing seats. */
export function SeatPage({ title, isBusy, onClose, children }: SeatPageProps) {
  const { top } = useSafeAreaInsets();
  const close = () => {
    if (!isBusy) onClose();
  };
  return (
    <Overlay animationType="slide" aria-label={title} onRequestClose={close}>
      <View style={[look.page, { paddingTop: top }]} testID="seat-page">
        <PurchaseHeader title={title} onBack={close} backDisabled={isBusy} />
        {children}
      </View>
    </Overlay>
  );
}

interface SeatPickerProps {
  /** The bold beginning of the text above the map. */
  lead: string;
  info: string;
  map: ReactNode;
  legend: SeatLegendItem[];
  /** The content of the panel below the map. */
  children: ReactNode;
}

/** The map with text, legend and bottom panel. Everything above the panel scrolls if needed. */
export function SeatPicker({ lead, info, map, legend, children }: SeatPickerProps) {
  const { bottom } = useSafeAreaInsets();
  return (
    <>
      <ScrollView contentContainerStyle={look.content} tabIndex={0}>
        <Text style={look.info}>
          <Text style={look.lead}>{lead}</Text> {info}
        </Text>
        <View style={look.map}>{map}</View>
        <SeatMapLegend items={legend} />
      </ScrollView>
      <View style={[look.sheet, { paddingBottom: bottom + 16 }]}>{children}</View>
    </>
  );
}

const look = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.background.picture },
  content: { flexGrow: 1, gap: 10, paddingBottom: 12 },
  info: {
    ...font('regular', 13, 18),
    marginHorizontal: 16,
    padding: 12,
    borderRadius: 12,
    color: colors.text.tertiary,
    backgroundColor: colors.background.secondary,
  },
  lead: { ...font('semibold', 13, 18), color: colors.text.inverse },
  map: { flex: 1, minHeight: 220 },
  sheet: {
    gap: 10,
    padding: 16,
    borderTopLeftRadius: 24,
    borderTopRightRadius: 24,
    backgroundColor: colors.background.secondary,
  },
});
