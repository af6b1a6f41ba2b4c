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

/** The plain style objects, for code that needs single values. */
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
 * The shared style table. An element combines rows by name, where later ones override earlier ones,
 * and adds its own few values after them.
 */
export const styles = {} as ReturnType<typeof StyleSheet.create<typeof rawStyles>>;

// Created on first use: in a browser, `StyleSheet.create` generates CSS rules, and doing so for all
// rows would slow down the start.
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
