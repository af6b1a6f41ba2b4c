import { useController, type FieldValues, type UseControllerProps } from 'react-hook-form';

import { useTranslation } from '../../i18n/i18n';
import type { TextKey } from '../../i18n/textKeys';
import { Input } from '../forms/Input';

type PasswordFieldProps<Values extends FieldValues> = UseControllerProps<Values> & {
  label: string;
  placeholder: string;
  /** Tells the phone's password store whether to fill in a password or to offer a new one. */
  autoComplete: 'current-password' | 'new-password';
  onEdit?: () => void;
  onSubmit?: () => void;
  testID?: string;
};

/** A password in a form whose messages are keys of the text tables. */
export function PasswordField<Values extends FieldValues>({
  label,
  placeholder,
  autoComplete,
  onEdit,
  onSubmit,
  testID,
  ...controller
}: PasswordFieldProps<Values>) {
  const { t } = useTranslation();
  const { field, fieldState } = useController(controller);
  const problem = fieldState.error?.message as TextKey | undefined;

  return (
    <Input
      variant="dark"
      showFloatingLabel
      isPassword
      label={label}
      placeholder={placeholder}
      value={field.value}
      onChangeText={(text) => {
        field.onChange(text);
        onEdit?.();
      }}
      onBlur={field.onBlur}
      onSubmitEditing={onSubmit}
      error={problem === undefined ? undefined : t(problem)}
      autoComplete={autoComplete}
      autoCapitalize="none"
      autoCorrect={false}
      containerStyle={{ marginVertical: 0 }}
      testID={testID}
    />
  );
}
