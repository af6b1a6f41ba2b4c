import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, Text, View } from 'react-native';

import { QrCode } from '../../components/QrCode';
import { FONT_FAMILIES } from '../../config/fonts';
import { useTranslation } from '../../i18n/i18n';

/** Where each white fade begins and ends. */
const EDGES = [
  { start: { x: 0, y: 0 }, end: { x: 0.3, y: 0 } },
  { start: { x: 1, y: 0 }, end: { x: 0.7, y: 0 } },
  { start: { x: 0, y: 0 }, end: { x: 0, y: 0.3 } },
  { start: { x: 0, y: 1 }, end: { x: 0, y: 0.7 } },
];

/** Stands where a code was: pale, blurred and marked, so that nobody holds it up. */
export function UsedTicketCode({ text, size }: { text: string; size: number }) {
  const { t } = useTranslation();
  return (
    <View style={look.area}>
      <View style={look.blurred} aria-hidden>
        <QrCode text={text} size={size} color="#BDBDBD" />
      </View>
      {EDGES.map((edge, index) => (
        <LinearGradient
          key={index}
          colors={['#FFFFFF', 'rgba(255, 255, 255, 0)']}
          {...edge}
          style={StyleSheet.absoluteFill}
        />
      ))}
      <Text style={look.badge}>{t('wallet.ticketStatusUsed')}</Text>
    </View>
  );
}

const look = StyleSheet.create({
  area: { alignItems: 'center', justifyContent: 'center' },
  blurred: { filter: 'blur(4px)' },
  badge: {
    position: 'absolute',
    paddingVertical: 4,
    paddingHorizontal: 20,
    borderRadius: 8,
    backgroundColor: 'rgba(255, 255, 255, 0.5)',
    fontFamily: FONT_FAMILIES.tungsten.semibold,
    fontSize: 56,
    lineHeight: 64,
    color: '#353535',
    textTransform: 'uppercase',
  },
});
