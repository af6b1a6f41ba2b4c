import { LinearGradient } from 'expo-linear-gradient';
import { memo, type ReactElement, type ReactNode } from 'react';
import {
  ScrollView,
  StyleSheet,
  useWindowDimensions,
  View,
  type RefreshControlProps,
  type StyleProp,
  type ViewStyle,
} from 'react-native';
import { SafeAreaView, type Edge } from 'react-native-safe-area-context';

import { useTheme } from '../stores/ThemeProvider';
import { frameInset } from './frameInset';
import { styles } from './styles/styles';

const GRADIENTS = {
  solid: undefined,
  'onboarding-gradient': 'onboardingBackground',
  'tab-overlay-gradient': 'tabBarOverlay',
} as const;

interface BaseScreenProps {
  children: ReactNode;
  /** Overrides the frame's own style, its background colour too. */
  style?: StyleProp<ViewStyle>;
  scrollable?: boolean;
  /** False when the screen sets its own margins. */
  withPadding?: boolean;
  backgroundType?: keyof typeof GRADIENTS;
  backgroundColor?: string;
  /** The sides that stay clear of system bars and cut-outs. */
  edges?: readonly Edge[];
  testID?: string;
  accessibilityLabel?: string;
  /** Has no effect: screens with fields keep them above the keyboard themselves. */
  keyboardAvoiding?: boolean;

  // These have an effect only with `scrollable`.
  contentContainerStyle?: StyleProp<ViewStyle>;
  showsVerticalScrollIndicator?: boolean;
  refreshControl?: ReactElement<RefreshControlProps>;
}

/** The root of a full screen: safe area, background, margins and scrolling. */
export const BaseScreen = memo(function BaseScreen({
  children,
  style,
  scrollable = false,
  withPadding = true,
  backgroundType = 'solid',
  backgroundColor = '',
  edges,
  testID,
  accessibilityLabel,
  contentContainerStyle,
  showsVerticalScrollIndicator = false,
  refreshControl,
}: BaseScreenProps) {
  const { colors, gradients } = useTheme().theme;
  const gradientName = GRADIENTS[backgroundType];
  const gradient = gradientName === undefined ? undefined : gradients[gradientName];
  const window = useWindowDimensions();
  const colour = backgroundColor === '' ? colors.background.primary : backgroundColor;

  let content = (
    <View
      style={
        withPadding ? frameInset(window.width, window.height) : !scrollable && styles['flex-1']
      }
    >
      {children}
    </View>
  );
  if (gradient) {
    content = (
      <LinearGradient
        colors={gradient.colors}
        start={gradient.start}
        end={gradient.end}
        style={styles['flex-1']}
      >
        {content}
      </LinearGradient>
    );
  }
  if (scrollable) {
    const pulls = refreshControl !== undefined;
    content = (
      <ScrollView
        style={styles['flex-1']}
        contentContainerStyle={[gradient && look.grows, contentContainerStyle]}
        showsVerticalScrollIndicator={showsVerticalScrollIndicator}
        keyboardShouldPersistTaps="handled"
        refreshControl={refreshControl}
        // Pull to refresh must also work when the content is shorter than the screen.
        bounces={pulls}
        alwaysBounceVertical={pulls}
        overScrollMode={pulls ? 'always' : 'auto'}
      >
        {content}
      </ScrollView>
    );
  }

  return (
    <SafeAreaView
      style={[styles['flex-1'], !gradient && { backgroundColor: colour }, style]}
      edges={edges}
      testID={testID}
      accessibilityLabel={accessibilityLabel}
    >
      {content}
    </SafeAreaView>
  );
});

// With little content, the gradient still fills the whole screen.
const look = StyleSheet.create({ grows: { flexGrow: 1 } });
