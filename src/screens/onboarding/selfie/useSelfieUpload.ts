import { useEffect, useState } from 'react';

import { showAppAlert } from '../../../components/dialogs/AppAlert';
import { useOneAtATime } from '../../../components/useOneAtATime';
import { useTranslation } from '../../../i18n/i18n';
import { selfieService } from '../../../services/onboarding/selfieService';
import {
  discardSelfie,
  isKeptSelfie,
  startSelfieWatermarkPreparation,
} from '../../../services/onboarding/selfieWatermark';
import { currentSession, hasDecidedSince } from '../../../services/session/storedSession';
import { useAuthStore } from '../../../stores/AuthStore';
import { logError } from '../../../utils/logError';
import { isFilled } from '../../../utils/text';

interface SelfieUploadOptions {
  imageUri: string | undefined;
  skipProcessingWait: boolean;
  onUploaded: (version: number, contactId: string) => Promise<void>;
  onFailure: (error: unknown) => void;
}

/**
 * Adds the watermark to a photo and uploads it on `confirm`. The files are deleted after a
 * successful upload or when the screen closes. After a failure they are kept for a retry.
 */
export function useSelfieUpload(options: SelfieUploadOptions) {
  const { imageUri = '', skipProcessingWait, onUploaded, onFailure } = options;
  const { t } = useTranslation();
  const contactId = useAuthStore().user?._sfId;
  const upload = useOneAtATime();
  const [prepared, setPrepared] = useState<{ photoUri: string; finalUri: string }>();

  useEffect(() => {
    if (!isKeptSelfie(imageUri)) return;
    let isOpen = true;
    void startSelfieWatermarkPreparation(imageUri).then((finalUri) => {
      if (isOpen) setPrepared({ photoUri: imageUri, finalUri });
    });
    return () => {
      isOpen = false;
      discardSelfie(imageUri);
    };
  }, [imageUri]);

  const finalUri = prepared?.photoUri === imageUri ? prepared.finalUri : undefined;

  async function send() {
    if (finalUri === undefined) return;
    if (!isFilled(contactId)) return showAppAlert(t('common.error'), t('selfie.noUserFound'));
    const session = currentSession();
    try {
      const { version } = await selfieService.uploadSelfie(
        contactId,
        finalUri,
        'image/jpeg',
        skipProcessingWait,
      );
      await onUploaded(version, contactId);
      discardSelfie(imageUri);
    } catch (error) {
      logError('[SelfieConfirmation] Upload failed', error);
      if (!hasDecidedSince(session)) onFailure(error);
    }
  }

  return {
    photoUri: imageUri,
    /** The file to upload. Undefined until adding the watermark has succeeded or failed. */
    finalUri,
    isUploading: upload.isBusy,
    confirm: () => void upload.run(send),
  };
}

export type SelfieUpload = ReturnType<typeof useSelfieUpload>;
