import { StackActions } from '@react-navigation/native';

import { showAppAlert } from '../../../components/dialogs/AppAlert';
import { useTranslation } from '../../../i18n/i18n';
import type { ScreenProps } from '../../../routing/appRoutes';
import { navigate } from '../../../routing/navigationRef';
import { selfieService } from '../../../services/onboarding/selfieService';
import { authService } from '../../../services/session/authService';
import { useAuthStore } from '../../../stores/AuthStore';
import { errorFacts } from '../../../utils/logError';
import { SelfieReview } from './SelfieReview';
import { type SelfieUpload, useSelfieUpload } from './useSelfieUpload';

/** A new selfie from the profile, which shows it next: so this waits until it is processed. */
export function SelfieConfirmationScreen({ navigation, route }: ScreenProps<'SelfieConfirmation'>) {
  const { t } = useTranslation();
  const { storeUser } = useAuthStore();

  const upload: SelfieUpload = useSelfieUpload({
    imageUri: route.params?.imageUri,
    skipProcessingWait: false,

    async onUploaded(pictureVersion, contactId) {
      // The wait is long: the record may have changed, or be somebody else's by now.
      const user = await authService.getStoredUser();
      if (user?._sfId !== contactId) return;
      await selfieService
        .confirmUpload(contactId, pictureVersion)
        .catch((error: unknown) =>
          console.warn('[SelfieConfirmation] Failed to confirm:', errorFacts(error)),
        );
      await storeUser({ ...user, hasCompletedSelfie: true, pictureUploaded: true, pictureVersion });

      const wasInFront = navigation.isFocused();
      // With the camera, and also from under what a link has opened meanwhile: the photo is gone.
      navigation.dispatch({ ...StackActions.pop(2), target: navigation.getState().key });
      if (wasInFront && route.params.fromProfileAvatar !== true) navigate('SelfieManagement');
    },

    onFailure() {
      const retry = [
        { text: t('common.cancel'), style: 'cancel' as const },
        { text: t('common.retry'), onPress: upload.confirm },
      ];
      // The photo has gone with a screen that was closed meanwhile.
      showAppAlert(
        t('common.error'),
        t('selfie.uploadFailed'),
        navigation.isFocused() ? retry : undefined,
      );
    },
  });

  return <SelfieReview {...upload} />;
}
