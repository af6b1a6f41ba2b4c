import { useController, type FieldValues, type UseControllerProps } from 'react-hook-form';

import { useTranslation } from '../../i18n/i18n';
import type { TextKey } from '../../i18n/textKeys';
import { Input } from '../forms/Input';

type PasswordFieldProps<Values extends FieldValues> = UseControllerProps<Values> & {
  label: string;
  placeholder: string;
  /** Tells the password manager whether to fill in a saved password or to suggest a new one. */
  autoComplete: 'current-password' | 'new-password';
  onEdit?: () => void;
  onSubmit?: () => void;
  testID?: string;
};

/** A password field for `react-hook-form`, in forms whose error messages are text keys. */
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
