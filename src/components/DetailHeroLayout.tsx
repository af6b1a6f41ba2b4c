import { LinearGradient, type LinearGradientPoint } from 'expo-linear-gradient';
import { useCallback, useEffect, useRef, type ComponentRef, type ReactNode } from 'react';
import {
  Keyboard,
  ScrollView,
  StatusBar,
  StyleSheet,
  useWindowDimensions,
  View,
  type ImageSourcePropType,
  type ScaledSize,
  type ScrollViewProps,
  type StyleProp,
  type ViewStyle,
} from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { colors, gradients, spacing } from '../config/theme';
import { isFilled } from '../utils/text';
import { BackButton } from './BackButton';
import { useFieldAboveKeyboard } from './forms/useFieldAboveKeyboard';
import { Icon, type IconName } from './icons';
import { PullToRefresh } from './PullToRefresh';
import { RemoteImage } from './RemoteImage';

/** Limited by the window's height, so that the content stays in view on a tablet that is turned. */
const heroHeight = ({ width, height }: ScaledSize) =>
  Math.round(Math.min(width * (14 / 15), height * 0.6));

export const DETAIL_HERO_OVERLAP = 20;
export const DETAIL_HERO_BORDER_RADIUS = 24;
/** Measured from the top of the safe area. */
export const DETAIL_HERO_BACK_TOP_OFFSET = 12;
export const DETAIL_HERO_BACK_LEFT = 15;

const BACK_BUTTON_HEIGHT = 40;

/** Scrolls until the view is `offset` below the top of the visible area. */
export type ScrollToView = (view: ComponentRef<typeof View> | null, offset?: number) => void;

interface DetailHeroLayoutProps {
  children?: ReactNode;

  imageUrl?: string | null;
  /** Shown without an `imageUrl`, and not covered by the sheet, which would cut a logo. */
  fallbackImage?: ImageSourcePropType;
  /** Shows a placeholder when there is no image; without it, the hero area is left out. */
  showHeroPlaceholder?: boolean;
  placeholderIcon?: IconName;
  imageContentFit?: 'cover' | 'contain';

  /** Without it, the button goes back one screen. */
  onBack?: () => void;
  showBackButton?: boolean;
  topRightAccessory?: ReactNode;

  backgroundColor?: string;
  /** The gradient of the content sheet. */
  gradientColors?: readonly [string, string, ...string[]];
  gradientStart?: LinearGradientPoint;
  gradientEnd?: LinearGradientPoint;
  contentSheetStyle?: StyleProp<ViewStyle>;
  contentInnerStyle?: StyleProp<ViewStyle>;

  /** Fixed below the scrolling content. */
  footer?: ReactNode;
  /** The empty space after the content; it counts only above a footer. */
  scrollPaddingBottom?: number;
  bounces?: boolean;
  refreshing?: boolean;
  onRefresh?: () => void;
  keyboardShouldPersistTaps?: ScrollViewProps['keyboardShouldPersistTaps'];
  /** Keeps the focused field above the keyboard. */
  avoidKeyboard?: boolean;
  onScrollReady?: (controls: { scrollToView: ScrollToView }) => void;
}

/** A detail page: a picture, partly covered by a sheet with the content. */
export function DetailHeroLayout({
  children,
  imageUrl = '',
  fallbackImage,
  showHeroPlaceholder = false,
  placeholderIcon = 'image-outline',
  imageContentFit = 'cover',
  onBack,
  showBackButton = true,
  topRightAccessory,
  backgroundColor = colors.background.primary,
  gradientColors,
  gradientStart = gradients.onboardingBackground.start,
  gradientEnd = gradients.onboardingBackground.end,
  contentSheetStyle,
  contentInnerStyle,
  footer,
  scrollPaddingBottom = 20,
  bounces = false,
  refreshing = false,
  onRefresh,
  keyboardShouldPersistTaps,
  avoidKeyboard = false,
  onScrollReady,
}: DetailHeroLayoutProps) {
  const insets = useSafeAreaInsets();
  const window = useWindowDimensions();
  const scrollArea = useRef<ComponentRef<typeof ScrollView>>(null);
  const scrolledContent = useRef<ComponentRef<typeof View>>(null);
  const scrollPosition = useRef(0);

  const scrollTo = useCallback(
    (y: number) => scrollArea.current?.scrollTo({ y: Math.max(0, y), animated: true }),
    [],
  );
  const keyboardSpace = useFieldAboveKeyboard(avoidKeyboard, (hidden) =>
    scrollTo(scrollPosition.current + hidden),
  );

  useEffect(() => {
    onScrollReady?.({
      scrollToView: (view, offset = 0) => {
        if (!scrolledContent.current) return;
        view?.measureLayout(scrolledContent.current, (_x, top) => scrollTo(top - offset));
      },
    });
  }, [onScrollReady, scrollTo]);

  const hasImage = isFilled(imageUrl) || fallbackImage !== undefined;
  const hasHero = hasImage || showHeroPlaceholder;
  const hasFooter = Boolean(footer);
  const backTop = insets.top + DETAIL_HERO_BACK_TOP_OFFSET;
  const canBounce = bounces || onRefresh !== undefined;

  const sheetStyle = [
    look.sheet,
    hasHero ? look.sheetOverHero : look.sheetAlone,
    contentSheetStyle,
  ];
  const inner = (
    <View
      style={[
        look.inner,
        // The content starts under the back button.
        !hasHero && { paddingTop: backTop + BACK_BUTTON_HEIGHT + spacing.md },
        contentInnerStyle,
        !hasFooter && { paddingBottom: Math.max(insets.bottom, spacing.md) },
      ]}
    >
      {children}
    </View>
  );

  return (
    <View style={[look.page, { backgroundColor }]}>
      <StatusBar barStyle="light-content" />
      {showBackButton && <BackButton onPress={onBack} style={[look.back, { top: backTop }]} />}
      {topRightAccessory !== undefined && (
        <View style={[look.accessory, { top: backTop }]}>{topRightAccessory}</View>
      )}

      <ScrollView
        ref={scrollArea}
        // Focusable, so that a page without controls can be scrolled by keyboard in a browser.
        tabIndex={0}
        style={look.page}
        contentContainerStyle={[
          look.scrolled,
          { paddingBottom: (hasFooter ? scrollPaddingBottom : 0) + keyboardSpace },
        ]}
        showsVerticalScrollIndicator={false}
        scrollEventThrottle={16}
        onScroll={(event) => {
          scrollPosition.current = event.nativeEvent.contentOffset.y;
        }}
        bounces={canBounce}
        overScrollMode={canBounce ? 'always' : 'never'}
        refreshControl={
          onRefresh && <PullToRefresh refreshing={refreshing} onRefresh={onRefresh} />
        }
        keyboardShouldPersistTaps={keyboardShouldPersistTaps}
        onScrollBeginDrag={avoidKeyboard ? Keyboard.dismiss : undefined}
      >
        <View ref={scrolledContent} style={look.grows} collapsable={false}>
          {hasHero && (
            <View style={[look.hero, { height: heroHeight(window) }]}>
              {!hasImage ? (
                <View style={look.placeholder}>
                  <Icon name={placeholderIcon} size={60} color="#666" />
                </View>
              ) : (
                <RemoteImage
                  uri={imageUrl}
                  fallback={fallbackImage}
                  style={isFilled(imageUrl) ? look.image : look.fallback}
                  contentFit={imageContentFit}
                />
              )}
            </View>
          )}
          {gradientColors ? (
            <LinearGradient
              colors={gradientColors}
              start={gradientStart}
              end={gradientEnd}
              style={sheetStyle}
            >
              {inner}
            </LinearGradient>
          ) : (
            <View style={sheetStyle}>{inner}</View>
          )}
        </View>
      </ScrollView>
      {footer}
    </View>
  );
}

const look = StyleSheet.create({
  page: { flex: 1 },
  back: {
    left: DETAIL_HERO_BACK_LEFT,
    zIndex: 1000,
    backgroundColor: 'rgba(0, 0, 0, 0.92)',
  },
  accessory: {
    position: 'absolute',
    right: 15,
    zIndex: 1000,
    minHeight: BACK_BUTTON_HEIGHT,
    justifyContent: 'center',
  },
  scrolled: { flexGrow: 1 },
  grows: { flexGrow: 1 },
  hero: {
    width: '100%',
    overflow: 'hidden',
    backgroundColor: colors.background.picture,
  },
  image: { width: '100%', height: '100%' },
  fallback: { flex: 1, marginBottom: DETAIL_HERO_OVERLAP },
  placeholder: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: '#1A1A1A',
  },
  sheet: {
    flexGrow: 1,
    minHeight: 400,
    overflow: 'hidden',
    borderColor: colors.border.dark,
  },
  sheetOverHero: {
    marginTop: -DETAIL_HERO_OVERLAP,
    borderTopLeftRadius: DETAIL_HERO_BORDER_RADIUS,
    borderTopRightRadius: DETAIL_HERO_BORDER_RADIUS,
    borderTopWidth: 1,
    backgroundColor: colors.background.primary,
  },
  sheetAlone: { marginTop: 0, borderTopWidth: 0 },
  inner: { flexGrow: 1, padding: spacing.md },
});
