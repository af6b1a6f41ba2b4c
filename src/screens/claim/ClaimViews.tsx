import { BlurView } from 'expo-blur';
import type { ReactNode } from 'react';
import { ActivityIndicator, Image, StyleSheet, Text, View } from 'react-native';

import cross from '../../../assets/images/cross.png';
import { Button } from '../../components/Button';
import { font } from '../../config/fonts';
import { colors } from '../../config/theme';
import { useTranslation } from '../../i18n/i18n';
import { firstText } from '../../utils/text';

/** Blurs and darkens the screen beneath. */
export const ClaimBackdrop = ({ blur = 80, children }: { blur?: number; children: ReactNode }) => (
  <View style={look.fill}>
    <BlurView intensity={blur} tint="dark" style={StyleSheet.absoluteFill} />
    <View style={[look.fill, look.dim]}>{children}</View>
  </View>
);

/** Lies over its parent; `dark` where that holds a white card. */
export const ClaimWaiting = ({ text, dark = false }: { text: string; dark?: boolean }) => (
  <View style={[StyleSheet.absoluteFill, look.middle, dark && look.dark]} aria-live="polite">
    <ActivityIndicator size="large" color={colors.text.inverse} />
    <Text style={look.message}>{text}</Text>
  </View>
);

export function ClaimError({ message, onGoBack }: { message?: string; onGoBack: () => void }) {
  const { t } = useTranslation();
  return (
    <View style={[look.fill, look.middle]} role="alert">
      <Image source={cross} style={look.cross} aria-hidden />
      <Text style={look.title} role="heading">
        {t('wallet.oops')}
      </Text>
      <Text style={look.message}>{firstText(message, t('wallet.unknownError'))}</Text>
      <Button title={t('wallet.goBack')} onPress={onGoBack} style={look.button} />
    </View>
  );
}

const look = StyleSheet.create({
  fill: { flex: 1 },
  dim: { backgroundColor: 'rgba(0, 0, 0, 0.5)' },
  dark: { backgroundColor: 'rgba(0, 0, 0, 0.7)' },
  middle: { alignItems: 'center', justifyContent: 'center', gap: 16, padding: 32 },
  cross: { width: 120, height: 120 },
  title: { ...font('semibold', 24, 30), color: colors.text.inverse },
  message: { ...font('regular', 16, 23), color: colors.text.inverse, textAlign: 'center' },
  button: { minWidth: 200, marginTop: 8 },
});
