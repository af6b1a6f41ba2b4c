import { useRef, type ComponentRef, type ReactNode } from 'react';
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';

import { spacing } from '../../config/theme';
import { BaseScreen } from '../BaseScreen';
import { styles } from '../styles/styles';
import { useFieldAboveKeyboard } from '../useFieldAboveKeyboard';
import { AuthBackButton } from './AuthBackButton';
import { AuthFooter } from './AuthFooter';
import { AuthHeaderLogo } from './AuthHeaderLogo';
import { LanguageSwitcher } from './LanguageSwitcher';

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
  testID?: string;
}

/** What all signed-out screens share: header, logo, a column of content, and the footer. */
export function AuthFrame({
  children,
  bottom,
  hasBack = true,
  onBack,
  hasLogo = true,
  testID,
}: AuthFrameProps) {
  const window = useWindowDimensions();
  const scrollArea = useRef<ComponentRef<typeof ScrollView>>(null);
  const position = useRef(0);
  const keyboardSpace = useFieldAboveKeyboard(true, (hidden) =>
    scrollArea.current?.scrollTo({ y: position.current + hidden }),
  );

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
        ref={scrollArea}
        style={styles['flex-1']}
        contentContainerStyle={[
          look.content,
          window.height < SHORT && look.tight,
          { paddingBottom: keyboardSpace },
        ]}
        onScroll={({ nativeEvent }) => (position.current = nativeEvent.contentOffset.y)}
        scrollEventThrottle={16}
        showsVerticalScrollIndicator={false}
        keyboardShouldPersistTaps="handled"
        keyboardDismissMode="on-drag"
      >
        {hasLogo && (
          <View style={styles.center}>
            <AuthHeaderLogo />
          </View>
        )}
        {children}
        <View style={look.toTheEnd} />
        {bottom}
        <AuthFooter />
      </ScrollView>
    </BaseScreen>
  );
}

/** Below this window height the content moves together, so that less of it needs scrolling. */
const SHORT = 740;

const look = StyleSheet.create({
  content: { flexGrow: 1, gap: spacing.lg, paddingHorizontal: 20 },
  tight: { gap: spacing.md },
  toTheEnd: { flexGrow: 1 },
});
