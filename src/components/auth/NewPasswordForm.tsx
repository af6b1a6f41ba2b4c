import { useNavigation, useRoute } from '@react-navigation/native';
import { useForm, useWatch } from 'react-hook-form';

import { VALIDATION_DELAY_MS } from '../../config/constants';
import { useTranslation } from '../../i18n/i18n';
import { SessionNotStoredError } from '../../services/session/authErrors';
import { describeResetFailure, describeSetupFailure } from '../../services/session/newPassword';
import { logError } from '../../utils/logError';
import { createPasswordSchema } from '../../utils/passwordRules';
import { Button } from '../Button';
import { showAppAlert } from '../dialogs/AppAlert';
import { PasswordValidator } from '../forms/PasswordValidator';
import { resolveWith } from '../forms/resolveWith';
import { useOneAtATime } from '../useOneAtATime';
import { AuthFrame } from './AuthFrame';
import { AuthWords } from './AuthWords';
import { PasswordField } from './PasswordField';

const RESET_TEXTS = {
  title: 'auth.setUpNewPassword',
  confirmation: 'auth.reEnterPassword',
  tooShort: 'auth.passwordRequirements',
  submit: 'auth.confirm',
  submitting: 'auth.confirm',
  failed: 'auth.errorMessages.couldNotUpdatePassword',
  describeFailure: describeResetFailure,
} as const;

/** The form's texts, for an account's first password and for a password reset. */
const TEXTS = {
  first: {
    title: 'auth.setUpPassword',
    confirmation: 'auth.confirmPassword',
    tooShort: 'auth.minimumCharacters',
    submit: 'common.next',
    submitting: 'auth.settingUp',
    failed: 'common.error',
    describeFailure: describeSetupFailure,
  },
  reset: RESET_TEXTS,
  profileReset: {
    ...RESET_TEXTS,
    describeFailure: (error: unknown) =>
      describeResetFailure(error) ?? 'Could not update your password. Please try again.',
  },
} as const;

interface NewPasswordFormProps {
  kind: keyof typeof TEXTS;
  /** Rejects when the password couldn't be set; the form then shows the error. */
  onSubmit: (password: string) => Promise<void>;
  /** Without it, the back button goes back one screen. */
  onBack?: () => void;
}

/** The screen on which a new password is typed twice. */
export function NewPasswordForm({ kind, onSubmit, onBack }: NewPasswordFormProps) {
  const { t } = useTranslation();
  const navigation = useNavigation();
  const { name } = useRoute();
  const { isBusy, run } = useOneAtATime();
  const texts = TEXTS[kind];

  const { control, formState, getValues, handleSubmit, trigger } = useForm({
    mode: 'onChange',
    delayError: VALIDATION_DELAY_MS,
    resolver: resolveWith(createPasswordSchema(texts.tooShort)),
    defaultValues: { password: '', confirmPassword: '' },
  });
  /** Validates the confirmation again when the first password changes. */
  const revalidateConfirmation = () => {
    if (getValues('confirmPassword') !== '') void trigger('confirmPassword');
  };

  const submit = handleSubmit(({ password }) =>
    run(async () => {
      try {
        await onSubmit(password);
      } catch (error) {
        // Shown even if the user has left this screen: their old password no longer works.
        if (error instanceof SessionNotStoredError)
          return showAppAlert(t('common.error'), error.message);
        logError(`[${name}]`, 'The password was not set', error);
        if (navigation.isFocused()) showAppAlert(t(texts.failed), texts.describeFailure(error));
      }
    }),
  );

  return (
    <AuthFrame onBack={onBack}>
      <AuthWords title={t(texts.title)} text={t('auth.enterYourPasswordDescription')} />
      <PasswordField
        name="password"
        control={control}
        label={t('auth.password')}
        placeholder={t('auth.enterYourPassword')}
        autoComplete="new-password"
        onEdit={revalidateConfirmation}
      />
      <PasswordField
        name="confirmPassword"
        control={control}
        label={t(texts.confirmation)}
        placeholder={t('auth.reEnterPassword')}
        autoComplete="new-password"
        onSubmit={() => void submit()}
      />
      <PasswordValidator password={useWatch({ control, name: 'password' })} />
      <Button
        variant="light"
        title={t(isBusy ? texts.submitting : texts.submit)}
        loading={isBusy}
        disabled={!formState.isValid}
        onPress={() => void submit()}
      />
    </AuthFrame>
  );
}
