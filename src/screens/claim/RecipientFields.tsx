import { useState } from 'react';
import { StyleSheet, type TextInputProps, View } from 'react-native';

import { Input } from '../../components/forms/Input';
import { useTranslation } from '../../i18n/i18n';
import type { RecipientField, RecipientValues } from './recipientRules';

interface RecipientFieldsProps {
  values: RecipientValues;
  onChange: (field: RecipientField, text: string) => void;
  errors?: Partial<Record<RecipientField, string>>;
  /** Shows labels above the fields. Otherwise the labels are placeholders. */
  labelled?: boolean;
  locked: boolean;
}

const NAME: TextInputProps = { autoCapitalize: 'words', autoCorrect: false, autoComplete: 'off' };
const EMAIL: TextInputProps = {
  keyboardType: 'email-address',
  autoCapitalize: 'none',
  autoCorrect: false,
  spellCheck: false,
};

const FIELDS = [
  ['firstName', 'wallet.firstName', NAME],
  ['lastName', 'wallet.lastName', NAME],
  ['email', 'wallet.emailAddress', { ...EMAIL, autoComplete: 'email' }],
  ['confirmEmail', 'wallet.reenterEmailAddress', { ...EMAIL, autoComplete: 'off' }],
] as const;

/** The form fields for the recipient of a ticket. */
export function RecipientFields({
  values,
  onChange,
  errors,
  labelled = false,
  locked,
}: RecipientFieldsProps) {
  const { t } = useTranslation();
  const [focused, setFocused] = useState<RecipientField>();
  return (
    <View style={look.fields}>
      {FIELDS.map(([field, name, keyboard]) => (
        <Input
          key={field}
          {...keyboard}
          label={labelled ? t(name) : undefined}
          showFloatingLabel={labelled}
          placeholder={labelled && field === focused ? undefined : t(name)}
          onFocus={() => setFocused(field)}
          onBlur={() => setFocused(undefined)}
          aria-label={t(name)}
          value={values[field]}
          onChangeText={(text) => onChange(field, keyboard === NAME ? text : text.toLowerCase())}
          error={errors?.[field]}
          editable={!locked}
          containerStyle={look.field}
        />
      ))}
    </View>
  );
}

const look = StyleSheet.create({
  fields: { gap: 6 },
  field: { marginTop: 0, marginBottom: 0 },
});
