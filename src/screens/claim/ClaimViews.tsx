import { BlurView } from 'expo-blur';
import type { ReactNode } from 'react';
import { ActivityIndicator, Image, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import cross from '../../../assets/images/cross.png';
import { Button } from '../../components/Button';
import { RoundButton } from '../../components/RoundButton';
import { font } from '../../config/fonts';
import { colors } from '../../config/theme';
import { useTranslation } from '../../i18n/i18n';
import { ALERT, STATUS } from '../../platform/liveRegions';
import { firstText } from '../../utils/text';

/** Blurs and darkens the screen below. */
export const ClaimBackdrop = ({ blur = 80, children }: { blur?: number; children: ReactNode }) => (
  <View style={look.fill}>
    <BlurView intensity={blur} tint="dark" style={StyleSheet.absoluteFill} />
    <View style={[look.fill, look.dim]}>{children}</View>
  </View>
);

interface ClaimWaitingProps {
  text: string;
  /** Adds a dark overlay, for use over a white card. */
  dark?: boolean;
  /** Adds a close button, because the wait can be long on a slow network. */
  onClose?: () => void;
}

/** A loading view that covers its parent. */
export function ClaimWaiting({ text, dark = false, onClose }: ClaimWaitingProps) {
  const { t } = useTranslation();
  const top = useSafeAreaInsets().top + 16;
  return (
    <View style={[StyleSheet.absoluteFill, look.middle, dark && look.dark]} {...STATUS}>
      <ActivityIndicator size="large" color={colors.text.inverse} aria-hidden />
      <Text style={look.message}>{text}</Text>
      {onClose && (
        <RoundButton
          icon="close"
          opaque
          label={t('common.close')}
          onPress={onClose}
          style={[look.close, { top }]}
        />
      )}
    </View>
  );
}

export function ClaimError({ message, onGoBack }: { message?: string; onGoBack: () => void }) {
  const { t } = useTranslation();
  return (
    <View style={[look.fill, look.middle]} {...ALERT}>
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
  dim: { backgroundColor: colors.backdrop[50] },
  dark: { backgroundColor: colors.backdrop[70] },
  middle: { alignItems: 'center', justifyContent: 'center', gap: 16, padding: 32 },
  close: { position: 'absolute', right: 16 },
  cross: { width: 120, height: 120 },
  title: { ...font('semibold', 24, 30), color: colors.text.inverse },
  message: { ...font('regular', 16, 23), color: colors.text.inverse, textAlign: 'center' },
  button: { minWidth: 200, marginTop: 8 },
});
