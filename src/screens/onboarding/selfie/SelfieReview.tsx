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

/** The photo just taken, with its watermark as soon as that is drawn: retake it, or confirm it. */
export function SelfieReview({ photoUri, finalUri, isUploading, confirm }: SelfieUpload) {
  const { t } = useTranslation();
  const navigation = useNavigation();
  const canConfirm = finalUri !== undefined && !isUploading;

  return (
    <SelfieFrame hasBack={false}>
      <SelfieStage verdict="complete">
        {/* The photo stays beneath its copy, so that no frame is blank between the two. */}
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

/** No-break spaces stand for the dots to come, so that the word keeps its place. */
function Processing() {
  const { t } = useTranslation();
  const [dots, setDots] = useState(0);
  useEffect(() => {
    const timer = setInterval(() => setDots((count) => (count + 1) % (MAX_DOTS + 1)), DOT_STEP_MS);
    return () => clearInterval(timer);
  }, []);
  return t('selfie.processingButton') + '.'.repeat(dots).padEnd(MAX_DOTS, '\u00a0');
}
