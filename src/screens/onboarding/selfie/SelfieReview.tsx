import { useNavigation } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { PILL_TEXT_GROWTH } from '../../../components/Button';
import { RemoteImage } from '../../../components/RemoteImage';
import { styles } from '../../../components/styles/styles';
import { Touchable } from '../../../components/Touchable';
import { useTranslation } from '../../../i18n/i18n';
import { SelfieFrame, SelfieStage } from './SelfieFrame';
import type { SelfieUpload } from './useSelfieUpload';

const DOT_STEP_MS = 400;
const MAX_DOTS = 3;

/** Shows the photo just taken, to confirm or retake it. The watermark appears once it is ready. */
export function SelfieReview({ photoUri, finalUri, isUploading, confirm }: SelfieUpload) {
  const { t } = useTranslation();
  const navigation = useNavigation();
  const canConfirm = finalUri !== undefined && !isUploading;

  return (
    <SelfieFrame hasBack={false}>
      <SelfieStage verdict="complete">
        {/* The original stays below the watermarked copy, so that no blank frame shows. */}
        <RemoteImage uri={photoUri} isPrivate style={StyleSheet.absoluteFill} />
        {finalUri !== undefined && (
          <RemoteImage uri={finalUri} isPrivate style={StyleSheet.absoluteFill} />
        )}
      </SelfieStage>
      <View style={styles['selfie-button-area-confirmation']}>
        <Touchable
          style={[
            styles['selfie-retake-button'],
            isUploading && styles['selfie-capture-button-uploading'],
          ]}
          onPress={() => navigation.goBack()}
          disabled={isUploading}
        >
          <Text
            style={styles['selfie-retake-button-text']}
            maxFontSizeMultiplier={PILL_TEXT_GROWTH}
          >
            {t('selfie.retakePhoto')}
          </Text>
        </Touchable>
        <Touchable
          style={[
            styles['selfie-confirm-button'],
            !canConfirm && styles['selfie-confirm-button-disabled'],
          ]}
          onPress={confirm}
          disabled={!canConfirm}
          aria-busy={isUploading}
          aria-label={t(isUploading ? 'selfie.processingButton' : 'selfie.confirmPhoto')}
        >
          <Text
            style={styles['selfie-confirm-button-text']}
            maxFontSizeMultiplier={PILL_TEXT_GROWTH}
          >
            {isUploading ? <Processing /> : t('selfie.confirmPhoto')}
          </Text>
        </Touchable>
      </View>
    </SelfieFrame>
  );
}

/** Pads the missing dots with no-break spaces, so that the text doesn't move. */
function Processing() {
  const { t } = useTranslation();
  const [dots, setDots] = useState(0);
  useEffect(() => {
    const timer = setInterval(() => setDots((count) => (count + 1) % (MAX_DOTS + 1)), DOT_STEP_MS);
    return () => clearInterval(timer);
  }, []);
  return t('selfie.processingButton') + '.'.repeat(dots).padEnd(MAX_DOTS, '\u00a0');
}
