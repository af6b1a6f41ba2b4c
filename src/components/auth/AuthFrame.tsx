import { Children, Fragment, type ReactNode } from 'react';
import { Keyboard, ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';

import { spacing } from '../../config/theme';
import { BaseScreen } from '../BaseScreen';
import { useScrollAboveKeyboard } from '../forms/useScrollAboveKeyboard';
import { styles } from '../styles/styles';
import { AuthBackButton } from './AuthBackButton';
import { AuthFooter } from './AuthFooter';
import { AuthHeaderLogo } from './AuthHeaderLogo';
import { LanguageSwitcher } from './LanguageSwitcher';

/** The content's greatest width, for tablets and wide browser windows. */
export const COLUMN_WIDTH = 480;

function spaceBelowHeader(windowWidth: number) {
  if (windowWidth < 375) return styles['auth-header-bottom-xs'];
  if (windowWidth < 414) return styles['auth-header-bottom-md'];
  return styles[windowWidth < 600 ? 'auth-header-bottom-lg' : 'auth-header-bottom-xl'];
}

interface AuthFrameProps {
  children?: ReactNode;
  /** The main buttons, pinned to the bottom of the screen within reach of the thumb. */
  bottom?: ReactNode;
  hasBack?: boolean;
  /** Without it, the back button goes back one screen. */
  onBack?: () => void;
  hasLogo?: boolean;
  /** Centres the content vertically, for screens with little text. */
  isCentred?: boolean;
  /** The height of what covers the bottom of the screen, such as the tab bar. */
  coveredSpace?: number;
  testID?: string;
}

/**
 * The layout of all signed-out screens: header, logo, a column of content, and the footer. In a
 * short window, the gaps between the children shrink before the content has to scroll.
 */
export function AuthFrame({
  children,
  bottom,
  hasBack = true,
  onBack,
  hasLogo = true,
  isCentred = false,
  coveredSpace = 0,
  testID,
}: AuthFrameProps) {
  const window = useWindowDimensions();
  const { keyboardSpace, scrollProps } = useScrollAboveKeyboard();

  return (
    <BaseScreen withPadding={false} testID={testID} accessibilityLabel={testID}>
      <View
        style={[
          styles['row-space-between'],
          styles['auth-header-base'],
          spaceBelowHeader(window.width),
        ]}
      >
        {hasBack ? <AuthBackButton onPress={onBack} /> : <View />}
        <LanguageSwitcher />
      </View>
      <ScrollView
        {...scrollProps}
        style={styles['flex-1']}
        contentContainerStyle={[look.content, { paddingBottom: keyboardSpace + coveredSpace }]}
        showsVerticalScrollIndicator={false}
        keyboardShouldPersistTaps="handled"
        onScrollBeginDrag={Keyboard.dismiss}
      >
        {isCentred && <View style={look.spacer} />}
        {hasLogo && (
          <>
            <View style={styles.center}>
              <AuthHeaderLogo />
            </View>
            <View style={look.gap} />
          </>
        )}
        {Children.toArray(children).map((child, index) => (
          <Fragment key={index}>
            {index > 0 && <View style={look.gap} />}
            {child}
          </Fragment>
        ))}
        <View style={look.spacer} />
        {bottom}
        <AuthFooter />
      </ScrollView>
    </BaseScreen>
  );
}

const look = StyleSheet.create({
  content: {
    flexGrow: 1,
    alignSelf: 'center',
    width: '100%',
    maxWidth: COLUMN_WIDTH,
    paddingHorizontal: 20,
  },
  // The gaps grow to their full height first; the spacers share what is left.
  gap: { flexGrow: 100, minHeight: spacing.sm, maxHeight: spacing.lg },
  spacer: { flexGrow: 1 },
});
