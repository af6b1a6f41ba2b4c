import { Controller, useForm, type Control } from 'react-hook-form';

import { Input } from '../../components/forms/Input';
import { resolveWith } from '../../components/forms/resolveWith';
import { VALIDATION_DELAY_MS } from '../../config/constants';
import { useTranslation } from '../../i18n/i18n';
import type { TextKey } from '../../i18n/textKeys';
import { formatPhoneInput, isValidPhone } from '../../utils/authLinks';

/** Users sign in by e-mail address or phone number. */
export type IdentifierMode = 'email' | 'phone';

/** Valid characters, and a domain with a dot. */
const EMAIL =
  /^[\w.!#$%&'*+/=?^`{|}~-]+@([a-z\d]([a-z\d-]{0,61}[a-z\d])?\.)+[a-z\d]([a-z\d-]{0,61}[a-z\d])?$/i;

/**
 * A Hong Kong number without its country code, which would send the code to somebody abroad. With
 * theirs, only the numbers of a few islands are as short.
 */
const LOCAL_PHONE = /^\+\d{8}$/;

function findProblem(mode: IdentifierMode, text: string): TextKey | undefined {
  if (mode === 'email') return EMAIL.test(text) ? undefined : 'auth.pleaseEnterValidEmail';
  if (LOCAL_PHONE.test(text)) return 'auth.pleaseEnterValidPhoneWithCountryCode';
  return isValidPhone(text) ? undefined : 'auth.pleaseEnterValidPhone';
}

interface IdentifierValues {
  identifier: string;
}

export function useIdentifierForm(mode: IdentifierMode) {
  const check = resolveWith<IdentifierValues>(({ identifier }) => ({
    identifier: findProblem(mode, identifier),
  }));
  return useForm<IdentifierValues>({
    mode: 'onChange',
    delayError: VALIDATION_DELAY_MS,
    resolver: ({ identifier }, ...rest) => check({ identifier: identifier.trim() }, ...rest),
    defaultValues: { identifier: '' },
  });
}

interface IdentifierFieldProps {
  mode: IdentifierMode;
  control: Control<IdentifierValues>;
  editable?: boolean;
  onEdit?: () => void;
  onSubmit: () => void;
}

export function IdentifierField({
  mode,
  control,
  editable,
  onEdit,
  onSubmit,
}: IdentifierFieldProps) {
  const { t } = useTranslation();
  const label = t(mode === 'email' ? 'auth.email' : 'auth.phoneNumber');
  return (
    <Controller
      name="identifier"
      control={control}
      render={({ field, fieldState }) => (
        <Input
          // Remounted, so that the keyboard changes with the mode.
          key={mode}
          variant="dark"
          showFloatingLabel
          label={label}
          placeholder={label}
          value={field.value}
          onChangeText={(text) => {
            field.onChange(mode === 'phone' ? formatPhoneInput(text) : text);
            onEdit?.();
          }}
          onBlur={field.onBlur}
          onSubmitEditing={onSubmit}
          error={fieldState.error && t(fieldState.error.message as TextKey)}
          editable={editable}
          inputMode={mode === 'email' ? 'email' : 'tel'}
          autoComplete={mode === 'email' ? 'email' : 'tel'}
          autoCapitalize="none"
          autoCorrect={false}
          returnKeyType="next"
          containerStyle={{ marginVertical: 0 }}
          testID={`auth-${mode}-input`}
        />
      )}
    />
  );
}
