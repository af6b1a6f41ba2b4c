import { useIsFocused, useNavigation } from '@react-navigation/native';
import { type ComponentType, useCallback, useEffect, useRef, useState } from 'react';
import { View } from 'react-native';

import { showAppAlert } from '../../../components/dialogs/AppAlert';
import { styles } from '../../../components/styles/styles';
import { Touchable } from '../../../components/Touchable';
import { useOneAtATime } from '../../../components/useOneAtATime';
import { useTranslation } from '../../../i18n/i18n';
import type { DetectedFace, FaceCameraProps, Shutter } from '../../../platform/selfieCamera.types';
import {
  discardSelfie,
  keepSelfie,
  startSelfieWatermarkPreparation,
} from '../../../services/onboarding/selfieWatermark';
import { logError } from '../../../utils/logError';
import { type FaceVerdict, judgeFaces } from './faceGate';
import { SelfieFrame, SelfieStage } from './SelfieFrame';

interface SelfieViewfinderProps {
  FaceCamera: ComponentType<FaceCameraProps>;
  onPhoto: (imageUri: string) => void;
  onCameraError: (error: unknown) => void;
}

/** The camera picture with a shutter button, which is enabled only for a usable face. */
export function SelfieViewfinder({ FaceCamera, onPhoto, onCameraError }: SelfieViewfinderProps) {
  const { t } = useTranslation();
  const navigation = useNavigation();
  const isFocused = useIsFocused();
  const camera = useRef<Shutter>(null);
  const shot = useOneAtATime();
  const [verdict, setVerdict] = useState<FaceVerdict>('required');
  const onFaces = useCallback((faces: DetectedFace[]) => setVerdict(judgeFaces(faces)), []);

  // Resets the face detection when the user returns to take another photo.
  useEffect(() => navigation.addListener('focus', () => setVerdict('required')), [navigation]);

  async function capture() {
    if (!camera.current) return;
    try {
      const imageUri = await camera.current.takePhoto();
      keepSelfie(imageUri);
      if (!navigation.isFocused()) return discardSelfie(imageUri);
      void startSelfieWatermarkPreparation(imageUri);
      onPhoto(imageUri);
    } catch (error) {
      logError('[SelfieCapture] Failed to capture photo', error);
      if (navigation.isFocused()) showAppAlert(t('common.error'), t('selfie.captureFailed'));
    }
  }

  const hasPassed = verdict === 'complete';
  return (
    <SelfieFrame>
      <SelfieStage verdict={verdict}>
        <FaceCamera ref={camera} isActive={isFocused} onFaces={onFaces} onError={onCameraError} />
      </SelfieStage>
      <View style={styles['selfie-button-area']}>
        <Touchable
          style={[
            styles['selfie-capture-button-container'],
            !hasPassed && styles['selfie-capture-button-disabled'],
          ]}
          onPress={() => void shot.run(capture)}
          disabled={!hasPassed || shot.isBusy || !isFocused}
          aria-label={t('selfie.captureButton')}
        >
          <View style={styles['selfie-capture-button']} />
        </Touchable>
      </View>
    </SelfieFrame>
  );
}
