import { valibotResolver } from '@hookform/resolvers/valibot';
import { Controller, useForm, type Control } from 'react-hook-form';
import { check, object, pipe, rfcEmail, string, trim } from 'valibot';

import { Input } from '../../components/forms/Input';
import { VALIDATION_DELAY_MS } from '../../config/constants';
import { useTranslation } from '../../i18n/i18n';
import { formatPhoneInput, isValidEmail, isValidPhone } from '../../utils/authLinks';

/** What a visitor is known by. */
export type IdentifierMode = 'email' | 'phone';

const PROBLEMS = {
  email: 'auth.pleaseEnterValidEmail',
  phone: 'auth.pleaseEnterValidPhone',
} as const;

const SCHEMAS = {
  // The standard knows addresses without a dot; out here there are none.
  email: object({ identifier: pipe(string(), trim(), rfcEmail(), check(isValidEmail)) }),
  phone: object({
    identifier: pipe(
      string(),
      check((text) => isValidPhone(text)),
    ),
  }),
};

interface IdentifierValues {
  identifier: string;
}

export const useIdentifierForm = (mode: IdentifierMode) =>
  useForm<IdentifierValues>({
    mode: 'onChange',
    delayError: VALIDATION_DELAY_MS,
    resolver: valibotResolver(SCHEMAS[mode]),
    defaultValues: { identifier: '' },
  });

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
          // Another field, with another keyboard.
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
