import { Children, Fragment, type ReactNode } from 'react';
import { Keyboard, ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';

import { spacing } from '../../config/theme';
import { BaseScreen } from '../BaseScreen';
import { styles } from '../styles/styles';
import { useScrollAboveKeyboard } from '../forms/useScrollAboveKeyboard';
import { AuthBackButton } from './AuthBackButton';
import { AuthFooter } from './AuthFooter';
import { AuthHeaderLogo } from './AuthHeaderLogo';
import { LanguageSwitcher } from './LanguageSwitcher';

/** A column also on a tablet and in a wide browser window. */
export const COLUMN_WIDTH = 480;

function spaceBelowHeader(windowWidth: number) {
  if (windowWidth < 375) return styles['auth-header-bottom-xs'];
  if (windowWidth < 414) return styles['auth-header-bottom-md'];
  return styles[windowWidth < 600 ? 'auth-header-bottom-lg' : 'auth-header-bottom-xl'];
}

interface AuthFrameProps {
  children?: ReactNode;
  /** What leads on, where the thumb is. */
  bottom?: ReactNode;
  hasBack?: boolean;
  /** Without it, the back button goes back one screen. */
  onBack?: () => void;
  hasLogo?: boolean;
  /** For a few words alone: they stand in the middle. */
  isCentred?: boolean;
  /** What lies over the end of the screen. */
  coveredSpace?: number;
  testID?: string;
}

/**
 * What all signed-out screens share: header, logo, a column of content, and the footer. On a short
 * window the children move together before anything has to be scrolled.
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
        {isCentred && <View style={look.toTheEnd} />}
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
        <View style={look.toTheEnd} />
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
  // The gaps take what they need first, and the space before the footer takes the rest.
  gap: { flexGrow: 100, minHeight: spacing.sm, maxHeight: spacing.lg },
  toTheEnd: { flexGrow: 1 },
});
