/*
 * Loads the user's stored demographic answers and then mounts a form that edits local copies of
 * them and of the contact details. Nothing is stored until the save button is pressed: the form
 * validates, sends the changes with `saveAccount`, passes the result to `storeChange` and then
 * shows a success dialog. Confirming that dialog leads back to the previous screen. The selfie has
 * its own button and isn't part of this save.
 */
import { useNavigation } from '@react-navigation/native';
import { useQuery } from '@tanstack/react-query';
import { type ComponentProps, useState } from 'react';
import { ScrollView, StyleSheet, Text, useWindowDimensions, View } from 'react-native';

import { BaseScreen } from '../../components/BaseScreen';
import { Button } from '../../components/Button';
import { TZYFooter } from '../../components/cms/PoweredByLogo';
import { showAppAlert } from '../../components/dialogs/AppAlert';
import { ConfirmationModal } from '../../components/dialogs/ConfirmationModal';
import { DemographicFields } from '../../components/forms/DemographicFields';
import { Input } from '../../components/forms/Input';
import { showSaveFailure } from '../../components/forms/showSaveFailure';
import { useContactFields } from '../../components/forms/useContactFields';
import { useScrollAboveKeyboard } from '../../components/forms/useScrollAboveKeyboard';
import { Icon } from '../../components/icons';
import { Loading } from '../../components/Loading';
import { ScreenHeader } from '../../components/ScreenHeader';
import { circle, faintWhite } from '../../components/styles/shared';
import { styles } from '../../components/styles/styles';
import { useOneAtATime } from '../../components/useOneAtATime';
import { colors } from '../../config/theme';
import { useTranslation } from '../../i18n/i18n';
import {
  type Demographics,
  readDemographics,
  storedDemographics,
} from '../../services/onboarding/demographics';
import { saveAccount } from '../../services/profile/saveAccount';
import type { SessionUser } from '../../services/session/sessionUser';
import { useAuthStore } from '../../stores/AuthStore';
import { hasText } from '../../utils/text';
import { SelfieButton } from './SelfieButton';
import { useChangeUser } from './useChangeUser';
import { useSelfie } from './useSelfie';

/** Shows and edits the selfie, name, phone number and demographic answers. */
export function AccountInformationScreen() {
  const { t } = useTranslation();
  const { user } = useAuthStore();
  const stored = useQuery(storedDemographics(user?._sfId));

  // The form is mounted only after loading has ended, because it copies `loaded` into its state
  // once and would miss answers that arrive later. If the query ends without data, the form starts
  // from `readDemographics()` called without input. The `key` gives another user a fresh form, so
  // the entries of the previous one aren't carried over.
  return (
    <BaseScreen
      withPadding={false}
      style={styles['screen-account-info-container']}
      testID="account-screen"
    >
      <ScreenHeader title={t('profile.accountInformation')} />
      {stored.isLoading && (
        <Loading message={t('common.loading')} style={styles['screen-account-info-container']} />
      )}
      {!stored.isLoading && user && (
        <AccountForm key={user._sfId} user={user} loaded={stored.data ?? readDemographics()} />
      )}
    </BaseScreen>
  );
}

/**
 * `loaded` has two uses: it is the starting value of the answers, and it stays unchanged so that
 * `saveAccount` receives both the old and the new ones.
 */
function AccountForm({ user, loaded }: { user: SessionUser; loaded: Demographics }) {
  const { t } = useTranslation();
  const navigation = useNavigation();
  const { storeChange } = useChangeUser();
  const { details, inputs, validate } = useContactFields(user);
  const [answers, setAnswers] = useState(loaded);
  const [isSaved, setSaved] = useState(false);
  // Presses go through `saving.run`, and `isBusy` switches the button to its loading state and its
  // other title.
  const saving = useOneAtATime();
  const { keyboardSpace, scrollProps } = useScrollAboveKeyboard();

  // The order matters: `storeChange` needs the result of `saveAccount`, and the success dialog may
  // open only after both have finished. An error in either one ends in the same catch block.
  async function save() {
    if (!validate()) return showAppAlert(t('common.error'), t('profile.pleaseFixValidationErrors'));
    try {
      await storeChange(await saveAccount(user, details, answers, loaded));
      setSaved(true);
    } catch (error) {
      // The form stays mounted with its entries, so the user can press save again without typing
      // them anew.
      showSaveFailure('[AccountInfo]', error);
    }
  }

  // With "handled", a tap on a button works while the keyboard is open, instead of only closing
  // the keyboard. The empty view at the end is as high as `keyboardSpace`, so the last fields can
  // be scrolled further up.
  return (
    <>
      <ScrollView
        {...scrollProps}
        style={styles['screen-account-info-scroll']}
        contentContainerStyle={styles['screen-account-info-scroll-content']}
        keyboardShouldPersistTaps="handled"
      >
        <Photo user={user} />
        <View style={styles['screen-account-info-form']}>
          <Field {...inputs.firstName} />
          <Field {...inputs.lastName} />
          <Field
            {...inputs.email}
            rightIcon={hasText(details.email) ? <FilledBadge /> : undefined}
          />
          <Field
            {...inputs.phone}
            rightIcon={hasText(details.phone) ? <FilledBadge /> : undefined}
          />
          <DemographicFields variant="dark" answers={answers} onChange={setAnswers} />
        </View>
        <Button
          variant="light"
          title={t(saving.isBusy ? 'common.submitting' : 'common.save')}
          onPress={() => void saving.run(save)}
          loading={saving.isBusy}
          style={styles['screen-account-info-submit-button']}
        />
        <TZYFooter style={styles['screen-account-info-footer']} />
        <View style={{ height: keyboardSpace }} />
      </ScrollView>
      <ConfirmationModal
        visible={isSaved}
        title={t('common.success')}
        message={t('profile.informationSavedSuccess')}
        confirmText={t('common.ok')}
        onConfirm={() => {
          setSaved(false);
          // If this screen no longer has the focus, going back would close a different one.
          if (navigation.isFocused()) navigation.goBack();
        }}
      />
    </>
  );
}

function Photo({ user }: { user: SessionUser }) {
  const { t } = useTranslation();
  const { selfieUrl, isLoading } = useSelfie(user._sfId, '256', user.pictureVersion);
  // About a third of the window's width, but at most 140: a width of 375 gives 120, and from 437.5
  // on the size stays at 140.
  const size = Math.min(0.32 * useWindowDimensions().width, 140);
  return (
    <View style={styles['screen-account-info-photo-container']}>
      <SelfieButton size={size} glyphSize={0.43 * size} uri={selfieUrl} isLoading={isLoading} />
      <Text style={styles['screen-account-info-photo-hint']}>
        {t('profile.photoVerifyIdentity')}
      </Text>
    </View>
  );
}

/**
 * The props come last, so a caller can replace each default. A `containerStyle` or `inputStyle`
 * passed in replaces the one from `look` and isn't merged with it.
 */
const Field = (props: ComponentProps<typeof Input>) => (
  <Input variant="dark" noBorder containerStyle={look.field} inputStyle={look.entry} {...props} />
);

/** Marks a filled field. It doesn't mean that the value was verified. */
function FilledBadge() {
  // Limited, because on a tablet it would be taller than its line.
  const size = Math.min(0.064 * useWindowDimensions().width, 28);
  // The icon scales with the circle: a window width of 375 gives a circle of 24 and a checkmark of
  // about 16.
  return (
    <View style={[styles.center, circle(size), look.badge]}>
      <Icon name="checkmark" size={0.67 * size} color={colors.text.inverse} />
    </View>
  );
}

const look = StyleSheet.create({
  field: { marginBottom: 8, borderBottomWidth: 1, borderBottomColor: faintWhite },
  entry: { minHeight: 40, backgroundColor: 'transparent' },
  badge: { backgroundColor: colors.success.border },
});
