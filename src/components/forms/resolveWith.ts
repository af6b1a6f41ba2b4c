import type { FieldErrors, FieldValues, Resolver } from 'react-hook-form';

import type { TextKey } from '../../i18n/textKeys';

/** Returns the errors by field, as text keys, so that they follow a change of language. */
type FormRules<Values> = (values: Values) => Partial<Record<keyof Values, TextKey>>;

/** Validates a form by a plain function: `useForm({ resolver: resolveWith(rules) })`. */
export const resolveWith =
  <Values extends FieldValues>(rules: FormRules<Values>): Resolver<Values> =>
  (values) => {
    const errors = Object.entries(rules(values))
      .filter(([, message]) => message !== undefined)
      .map(([field, message]) => [field, { type: 'validate', message }]);
    return errors.length === 0
      ? { values, errors: {} }
      : { values: {}, errors: Object.fromEntries(errors) as FieldErrors<Values> };
  };
