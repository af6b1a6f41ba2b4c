import { StyleSheet } from 'react-native';

import { accountStyles } from './account';
import { cardStyles } from './cards';
import { controlStyles } from './controls';
import { dialogStyles } from './dialogs';
import { layoutStyles } from './layout';
import { profileStyles } from './profile';
import { screenStyles } from './screens';
import { selfieStyles } from './selfie';
import { signInStyles } from './signIn';
import { textStyles } from './texts';

/** The plain definitions, for code that needs the values themselves. */
export const rawStyles = {
  ...layoutStyles,
  ...textStyles,
  ...cardStyles,
  ...controlStyles,
  ...dialogStyles,
  ...signInStyles,
  ...selfieStyles,
  ...profileStyles,
  ...accountStyles,
  ...screenStyles,
};

export type StyleName = keyof typeof rawStyles;

/**
 * The look of the whole app by name. An element lists the names it is made of, later ones over
 * earlier ones, and adds the few values of its own after them.
 */
export const styles = {} as ReturnType<typeof StyleSheet.create<typeof rawStyles>>;

// A browser turns each row into CSS rules: only when it is first used, not all of them at the start.
for (const name of Object.keys(rawStyles) as StyleName[]) {
  let row: unknown;
  Object.defineProperty(styles, name, {
    enumerable: true,
    get: () => (row ??= StyleSheet.create({ row: rawStyles[name] }).row),
  });
}

export const getStyle = <Name extends StyleName>(name: Name): (typeof styles)[Name] => styles[name];

export const combineStyles = <Name extends StyleName>(...names: Name[]): (typeof styles)[Name][] =>
  names.map(getStyle);
