import { Text, View } from 'react-native';

import { styles } from '../../../components/styles/styles';
import { useTranslation } from '../../../i18n/i18n';
import { STATUS } from '../../../platform/liveRegions';
import type { FaceVerdict } from './faceGate';

const TEXTS = {
  required: 'selfie.faceRequiredToCapture',
  detected: 'selfie.faceDetected',
  complete: 'selfie.faceDetectionComplete',
} as const;

export function FaceDetectionBadge({ variant }: { variant: FaceVerdict }) {
  const { t } = useTranslation();
  return (
    <View style={[styles['selfie-face-badge'], styles[`selfie-face-badge-${variant}`]]}>
      <Text
        style={[styles['selfie-face-badge-text'], styles[`selfie-face-badge-text-${variant}`]]}
        {...STATUS}
      >
        {t(TEXTS[variant])}
      </Text>
    </View>
  );
}
