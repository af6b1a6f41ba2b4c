import { type ComponentType, useEffect, useEffectEvent, useState } from 'react';

import { Button } from '../../../components/Button';
import { showAppAlert } from '../../../components/dialogs/AppAlert';
import { useTranslation } from '../../../i18n/i18n';
import { useCameraPermission } from '../../../platform/cameraPermission';
import { findSelfieCamera } from '../../../platform/selfieCamera';
import type { FaceCameraProps, SelfieCamera } from '../../../platform/selfieCamera.types';
import { preloadSelfieWatermark } from '../../../services/onboarding/selfieWatermark';
import { errorFacts, logError } from '../../../utils/logError';
import { SelfieFrame, SelfieNotice } from './SelfieFrame';
import { SelfieViewfinder } from './SelfieViewfinder';

const SETTINGS_FAILED =
  'Could not open settings. Please open Settings app manually and grant camera permission.';

interface SelfieCaptureProps {
  /** True during sign-up, where the selfie is the last step. */
  isAuthFlow?: boolean;
  onPhoto: (imageUri: string) => void;
  /** Continues without a photo, in a build that has no camera. */
  onSkip: () => void;
  onBack: () => void;
}

/** Shows the camera, or why it isn't available. */
export function SelfieCapture(props: SelfieCaptureProps) {
  const { t } = useTranslation();
  const [camera, setCamera] = useState<SelfieCamera>();

  useEffect(() => {
    void findSelfieCamera().then(setCamera);
    preloadSelfieWatermark().catch((error: unknown) =>
      console.warn('[SelfieCapture] The logo is not there yet:', errorFacts(error)),
    );
  }, []);

  if (!camera) return <SelfieFrame />;
  if (camera.kind === 'unsupported') {
    return (
      <SelfieNotice
        icon="phone-portrait-outline"
        heading={t('selfie.nativeBuildRequired')}
        text={t('selfie.nativeBuildMessage')}
        footnote={t('selfie.buildInstructions')}
      >
        <Button
          variant="light"
          title={t(props.isAuthFlow ? 'common.next' : 'selfie.skipForNow')}
          onPress={props.onSkip}
        />
      </SelfieNotice>
    );
  }
  const FaceCamera = camera.kind === 'ready' ? camera.FaceCamera : undefined;
  return <PermittedCamera {...props} FaceCamera={FaceCamera} />;
}

/** A component of its own, because the permission hook needs a build with the camera module. */
function PermittedCamera({
  FaceCamera,
  isAuthFlow,
  onPhoto,
  onBack,
}: SelfieCaptureProps & { FaceCamera?: ComponentType<FaceCameraProps> }) {
  const { t } = useTranslation();
  const { status, request, openSettings } = useCameraPermission();
  const [hasFailed, setFailed] = useState(false);

  const askAtOpening = useEffectEvent(() => {
    if (status !== 'granted') request();
  });
  const isKnown = status !== 'unknown';
  useEffect(() => (isKnown ? askAtOpening() : undefined), [isKnown]);

  async function goToSettings() {
    if (!(await openSettings())) showAppAlert(t('common.error'), SETTINGS_FAILED);
  }

  if (!isKnown) return <SelfieFrame />;
  if (status !== 'granted') {
    return (
      <SelfieNotice
        icon="camera-outline"
        heading={t('selfie.cameraPermissionRequired')}
        text={t('selfie.cameraPermissionDescription')}
        footnote={isAuthFlow ? t('selfie.requiredForOnboarding') : undefined}
      >
        <Button
          variant="light"
          title={t('selfie.openSettings')}
          onPress={() => void goToSettings()}
        />
        <Button title={t('selfie.tryAgain')} onPress={request} />
      </SelfieNotice>
    );
  }
  if (!FaceCamera || hasFailed) {
    return (
      <SelfieNotice icon="videocam-off-outline" heading={t('selfie.noCameraFound')} isError>
        {hasFailed && (
          <Button variant="light" title={t('selfie.tryAgain')} onPress={() => setFailed(false)} />
        )}
        <Button title={t('common.goBack')} onPress={onBack} />
      </SelfieNotice>
    );
  }
  return (
    <SelfieViewfinder
      FaceCamera={FaceCamera}
      onPhoto={onPhoto}
      onCameraError={(error) => {
        logError('[SelfieCapture] The camera failed', error);
        setFailed(true);
      }}
    />
  );
}
