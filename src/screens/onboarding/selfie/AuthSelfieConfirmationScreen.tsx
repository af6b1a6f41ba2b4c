import { useState } from 'react';

import { NoUserView } from '../../../components/auth/NoUserView';
import { Button } from '../../../components/Button';
import { useTranslation } from '../../../i18n/i18n';
import type { ScreenProps } from '../../../routing/appRoutes';
import { resetRoot } from '../../../routing/navigationRef';
import { describeFailure } from '../../../services/api/errors';
import { hasRealEmail } from '../../../services/onboarding/contactDetails';
import { withFirstSelfie } from '../../../services/onboarding/selfieUser';
import { authService } from '../../../services/session/authService';
import { persistLastLoginIdentifier } from '../../../services/session/lastLogin';
import type { SessionUser } from '../../../services/session/sessionUser';
import { currentSession, hasDecidedSince } from '../../../services/session/storedSession';
import { useAuthStore } from '../../../stores/AuthStore';
import { preferFilledText } from '../../../utils/text';
import { useOnboardingUser } from '../useOnboardingUser';
import { SelfieNotice } from './SelfieFrame';
import { SelfieReview } from './SelfieReview';
import { useSelfieUpload } from './useSelfieUpload';

/**
 * Opens the sign-in, with the user's e-mail or phone number filled in, when the session ended
 * during the upload.
 */
async function askToSignInAgain(user: SessionUser): Promise<void> {
  const { email } = user;
  const phone = preferFilledText(user.phoneNumber, user.phone);
  await persistLastLoginIdentifier({ email, phone, user });
  if (hasRealEmail(user)) resetRoot('PasswordScreen', { mode: 'change', email });
  else resetRoot('SignInSignUp');
}

/** Uploads the selfie and ends the sign-up, without waiting until the back end has processed it. */
export function AuthSelfieConfirmationScreen({
  navigation,
  route,
}: ScreenProps<'AuthSelfieConfirmation'>) {
  const { t } = useTranslation();
  const { setUser, storeUser } = useAuthStore();
  const user = useOnboardingUser(route.params?.user);
  const [failure, setFailure] = useState<string>();
  const [session] = useState(currentSession);

  const upload = useSelfieUpload({
    imageUri: route.params?.imageUri,
    skipProcessingWait: true,

    async onUploaded(version) {
      if (!user || hasDecidedSince(session)) return;
      const refreshed = await authService.getCurrentUser();
      const isSignedIn = await authService.isAuthenticated();
      if (hasDecidedSince(session)) return;
      // The profile is complete now, so the root navigator shows the app.
      if (isSignedIn) return storeUser(withFirstSelfie(user, refreshed, version));
      setUser(null);
      await askToSignInAgain(user);
    },

    onFailure: (error) => setFailure(describeFailure(error, t('errors.unknownError'))),
  });

  if (!user) return <NoUserView />;
  if (failure === undefined) return <SelfieReview {...upload} />;
  return (
    <SelfieNotice icon="cloud-offline-outline" heading={t('selfie.uploadFailed')} text={failure}>
      <Button variant="light" title={t('auth.tryAgain')} onPress={() => navigation.goBack()} />
    </SelfieNotice>
  );
}
