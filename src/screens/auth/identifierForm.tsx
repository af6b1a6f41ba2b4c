import { Controller, useForm, type Control } from 'react-hook-form';

import { Input } from '../../components/forms/Input';
import { resolveWith } from '../../components/forms/resolveWith';
import { VALIDATION_DELAY_MS } from '../../config/constants';
import { useTranslation } from '../../i18n/i18n';
import { formatPhoneInput, isValidPhone } from '../../utils/authLinks';

/** Users sign in by e-mail address or phone number. */
export type IdentifierMode = 'email' | 'phone';

const PROBLEMS = {
  email: 'auth.pleaseEnterValidEmail',
  phone: 'auth.pleaseEnterValidPhone',
} as const;

/** Valid characters, and a domain with a dot. */
const EMAIL =
  /^[\w.!#$%&'*+/=?^`{|}~-]+@([a-z\d]([a-z\d-]{0,61}[a-z\d])?\.)+[a-z\d]([a-z\d-]{0,61}[a-z\d])?$/i;

const IS_VALID = {
  email: (text: string) => EMAIL.test(text),
  phone: (text: string) => isValidPhone(text),
};

interface IdentifierValues {
  identifier: string;
}

export function useIdentifierForm(mode: IdentifierMode) {
  const check = resolveWith<IdentifierValues>(({ identifier }) =>
    IS_VALID[mode](identifier) ? {} : { identifier: PROBLEMS[mode] },
  );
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
          error={fieldState.error && t(PROBLEMS[mode])}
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
