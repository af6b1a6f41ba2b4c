import { useNavigation, useNavigationState } from '@react-navigation/native';
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { NoUserView } from '../../components/auth/NoUserView';
import { TextAction } from '../../components/auth/TextAction';
import { Button } from '../../components/Button';
import { showAppAlert } from '../../components/dialogs/AppAlert';
import { CardPage, CardTitle } from '../../components/forms/CardPage';
import { DemographicFields } from '../../components/forms/DemographicFields';
import { Input } from '../../components/forms/Input';
import { showSaveFailure } from '../../components/forms/showSaveFailure';
import { useContactFields } from '../../components/forms/useContactFields';
import { useScrollAboveKeyboard } from '../../components/forms/useScrollAboveKeyboard';
import { Loading } from '../../components/Loading';
import { styles } from '../../components/styles/styles';
import { useOneAtATime } from '../../components/useOneAtATime';
import { colors } from '../../config/theme';
import { useTranslation } from '../../i18n/i18n';
import type { ScreenProps } from '../../routing/appRoutes';
import { completeProfile, type Consents } from '../../services/onboarding/completeProfile';
import { hasRealEmail, hasVerifiedPhone } from '../../services/onboarding/contactDetails';
import {
  areDemographicsComplete,
  type Demographics,
  readDemographics,
  storedDemographics,
} from '../../services/onboarding/demographics';
import { getProfileGaps, type SessionUser } from '../../services/session/sessionUser';
import { useAuthStore } from '../../stores/AuthStore';
import { hasText } from '../../utils/text';
import { ConsentFields } from './ConsentFields';
import { useOnboardingUser } from './useOnboardingUser';

type Props = ScreenProps<'CompleteProfile'>;

const NO_CONSENTS: Consents = {
  acceptedPrivacy: false,
  acceptedTerms: false,
  acceptedMarketing: false,
};

/** The first sign-up step after the password: name, demographic questions and consents. */
export function PersonalInformationScreen({ route }: Props) {
  const { t } = useTranslation();
  const user = useOnboardingUser(route.params?.user);
  const stored = useQuery(storedDemographics(user?._sfId));

  if (!user) return <NoUserView />;
  if (stored.isLoading) return <Loading message={t('common.loading')} />;
  // If the stored answers couldn't be loaded, the user answers again.
  return <ProfileForm key={user._sfId} user={user} stored={stored.data ?? readDemographics()} />;
}

function ProfileForm({ user, stored }: { user: SessionUser; stored: Demographics }) {
  const { t } = useTranslation();
  const navigation = useNavigation<Props['navigation']>();
  const isFirst = useNavigationState(({ routes }) => routes[0]?.name === 'CompleteProfile');
  const { storeUser, leaveSignUp } = useAuthStore();
  // The user can return from the next step to correct what this form has saved, so the record with
  // which it was opened decides what is locked.
  const [opened] = useState(user);
  const editable = hasRealEmail(opened) ? user : { ...user, email: opened.email };
  const { details, inputs, showsError, validate } = useContactFields(editable);
  const [answers, setAnswers] = useState(stored);
  const [consents, setConsents] = useState(NO_CONSENTS);
  const saving = useOneAtATime();

  const { keyboardSpace, scrollProps } = useScrollAboveKeyboard();

  const isComplete =
    [details.firstName, details.lastName, details.email].every(hasText) &&
    areDemographicsComplete(answers) &&
    consents.acceptedPrivacy &&
    consents.acceptedTerms &&
    !showsError;

  async function save() {
    if (!validate()) return showAppAlert(t('common.error'), t('profile.pleaseFixValidationErrors'));
    try {
      const updated = await completeProfile(editable, details, answers, consents);
      await storeUser(updated);
      // If the profile is complete now, the root navigator shows the app by itself.
      if (!getProfileGaps(updated).isComplete)
        navigation.navigate('Preferences', { user: updated });
    } catch (error) {
      showSaveFailure('[PersonalInfo]', error);
    }
  }

  return (
    <CardPage>
      <ScrollView
        {...scrollProps}
        style={styles['screen-personal-info-scroll']}
        contentContainerStyle={styles['screen-personal-info-scroll-content']}
        keyboardShouldPersistTaps="handled"
      >
        <CardTitle
          title={t('profile.personalInformation')}
          subtitle={t('profile.pleaseVerifyInformation')}
        />
        <View style={styles['screen-personal-info-form']}>
          <Input {...inputs.firstName} />
          <Input {...inputs.lastName} />
          <Input {...inputs.email} />
          <Input {...inputs.phone} editable={!hasVerifiedPhone(opened)} />
          <DemographicFields answers={answers} onChange={setAnswers} />
          <ConsentFields consents={consents} onChange={setConsents} />
        </View>
        <Button
          title={t(saving.isBusy ? 'common.submitting' : 'common.next')}
          onPress={() => void saving.run(save)}
          disabled={!isComplete}
          loading={saving.isBusy}
          style={styles['screen-personal-info-submit-button']}
        />
        {/* Whoever can't finish the form, perhaps because of an older account, has no other way out. */}
        {isFirst && (
          <TextAction
            title={t('auth.backToSignIn')}
            onPress={() => void leaveSignUp()}
            disabled={saving.isBusy}
            style={look.leave}
          />
        )}
        <View style={{ height: keyboardSpace }} />
      </ScrollView>
    </CardPage>
  );
}

const look = StyleSheet.create({ leave: { marginTop: 16, color: colors.text.medium } });
