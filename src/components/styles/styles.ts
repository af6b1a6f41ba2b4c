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
export const styles = StyleSheet.create(rawStyles);

export const getStyle = <Name extends StyleName>(name: Name): (typeof styles)[Name] => styles[name];

export const combineStyles = <Name extends StyleName>(...names: Name[]): (typeof styles)[Name][] =>
  names.map(getStyle);
