/*
 * Draws a used ticket's code blurred and pale where the platform can blur, or a plain grey square
 * of the same size where it can't, and lays a white fade and the status text over it.
 */
import { StyleSheet, Text, View } from 'react-native';

import { QrCode } from '../../components/qr/QrCode';
import { font } from '../../config/fonts';
import { colors } from '../../config/theme';
import { useTranslation } from '../../i18n/i18n';
import { canBlur } from '../../platform/blur';
import { STATUS } from '../../platform/liveRegions';

/** A blurred placeholder for a used ticket's code, so that nobody shows it at the gate. */
export function UsedTicketCode({ text, size }: { text: string; size: number }) {
  const { t } = useTranslation();
  // The children are painted in this order: the badge comes last so that the fade doesn't cover
  // it. The code is hidden from screen readers, which leaves them the status text.
  return (
    <View style={look.area}>
      {canBlur ? (
        <View style={look.blurred} aria-hidden>
          <QrCode text={text} size={size} color={colors.gray[400]} />
        </View>
      ) : (
        <View style={[look.blank, { width: size, height: size }]} />
      )}
      <View style={look.fade} />
      <Text style={look.badge} {...STATUS}>
        {t('wallet.ticketStatusUsed')}
      </Text>
    </View>
  );
}

/**
 * `overflow` on the area cuts off what the blur spreads beyond its edges.
 */
const look = StyleSheet.create({
  area: { alignItems: 'center', justifyContent: 'center', overflow: 'hidden' },
  fade: { ...StyleSheet.absoluteFill, boxShadow: 'inset 0 0 40px 24px #FFFFFF' },
  blurred: { filter: 'blur(4px)' },
  blank: { backgroundColor: '#E4E4E4' },
  badge: {
    position: 'absolute',
    paddingVertical: 4,
    paddingHorizontal: 20,
    borderRadius: 8,
    backgroundColor: 'rgba(255, 255, 255, 0.5)',
    ...font('displaySemibold', 56, 64),
    color: colors.text.medium,
    textTransform: 'uppercase',
  },
});
