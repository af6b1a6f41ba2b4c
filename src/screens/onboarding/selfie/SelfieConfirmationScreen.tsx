import { showAppAlert } from '../../../components/dialogs/AppAlert';
import { useTranslation } from '../../../i18n/i18n';
import type { ScreenProps } from '../../../routing/appRoutes';
import { navigate } from '../../../routing/navigationRef';
import { popOwnRoute } from '../../../routing/ownRoute';
import { selfieService } from '../../../services/onboarding/selfieService';
import { authService } from '../../../services/session/authService';
import { useAuthStore } from '../../../stores/AuthStore';
import { errorFacts } from '../../../utils/logError';
import { SelfieReview } from './SelfieReview';
import { type SelfieUpload, useSelfieUpload } from './useSelfieUpload';

/** Uploads a new selfie from the profile, which shows it next: so this waits for the processing. */
export function SelfieConfirmationScreen({ navigation, route }: ScreenProps<'SelfieConfirmation'>) {
  const { t } = useTranslation();
  const { storeUser } = useAuthStore();

  const upload: SelfieUpload = useSelfieUpload({
    imageUri: route.params?.imageUri,
    skipProcessingWait: false,

    async onUploaded(pictureVersion, contactId) {
      // Reads the user again, because their record or the session may have changed during the
      // upload.
      const user = await authService.getStoredUser();
      if (user?._sfId !== contactId) return;
      await selfieService
        .confirmUpload(contactId, pictureVersion)
        .catch((error: unknown) =>
          console.warn('[SelfieConfirmation] Failed to confirm:', errorFacts(error)),
        );
      await storeUser({ ...user, hasCompletedSelfie: true, pictureUploaded: true, pictureVersion });

      const wasInFront = navigation.isFocused();
      // Closes this screen and the camera, since the photo is deleted.
      popOwnRoute(navigation, 2);
      if (wasInFront && route.params.fromProfileAvatar !== true) navigate('SelfieManagement');
    },

    onFailure() {
      const retry = [
        { text: t('common.cancel'), style: 'cancel' as const },
        { text: t('common.retry'), onPress: upload.confirm },
      ];
      // If the screen was closed meanwhile, the photo is deleted and a retry isn't possible.
      showAppAlert(
        t('common.error'),
        t('selfie.uploadFailed'),
        navigation.isFocused() ? retry : undefined,
      );
    },
  });

  return <SelfieReview {...upload} />;
}
