/*
 * Draws the floating tab bar: a blurred pill with a row of buttons over it, one for each route of
 * the tab navigator. Ordinary tabs emit the navigator's events and then switch the route, while
 * the `Actions` button only opens the action menu. The visibility store can hide the whole bar,
 * and the window's height decides its distance from the bottom. Each button's test id also ties it
 * to the tutorial, which can point to it.
 */
import type { BottomTabBarProps } from '@react-navigation/bottom-tabs';
import { BlurView } from 'expo-blur';
import type { ReactNode } from 'react';
import {
  Pressable,
  StyleSheet,
  Text,
  useWindowDimensions,
  View,
  type PressableProps,
} from 'react-native';

import { ProfileIcon } from '../components/icons';
import { tabBarBottomOffset } from '../components/tabBar';
import {
  ActionTabGlyph,
  HomeTabIcon,
  OtherTabIcon,
  ScheduleTabIcon,
  WalletTabIcon,
} from '../components/tabIcons';
import { FONT_FAMILIES } from '../config/fonts';
import { colors } from '../config/theme';
import { TUTORIAL_STEPS } from '../services/home/tutorial';
import { useActionMenu } from '../stores/ActionMenuStore';
import { useTabBarVisibility } from '../stores/TabBarVisibility';
import { useTutorialTargetRef } from '../stores/TutorialStore';

/**
 * Also the width of the round centre button, which therefore stands 10 above and below the pill:
 * (85 - 65) / 2.
 */
const BAR_HEIGHT = 85;
const PILL_HEIGHT = 65;

/**
 * Keyed by route name. A route without an entry gets `OtherTabIcon`, so a renamed route loses its
 * own icon without an error.
 */
const ICONS: Partial<Record<string, ReactNode>> = {
  Home: <HomeTabIcon />,
  Wallet: <WalletTabIcon />,
  Schedule: <ScheduleTabIcon />,
  Profile: <ProfileIcon width={24} height={24} />,
};

/**
 * `Wallet` becomes `tab-wallet`. The tutorial looks its buttons up by this form, so a change here
 * must be made in the step names too.
 */
const testId = (routeName: string) => `tab-${routeName.toLowerCase()}`;

/** A tutorial step that points to a tab bar button has the button's test id as its name. */
function TabButton(props: PressableProps) {
  // The hook runs for every button, since hooks can't be called conditionally; a button that no
  // step names passes undefined.
  const target = useTutorialTargetRef(TUTORIAL_STEPS.find((step) => step === props.testID));
  return <Pressable {...props} {...target} />;
}

export function CustomTabBar({ state, descriptors, navigation }: BottomTabBarProps) {
  const { isTabBarVisible } = useTabBarVisibility();
  const { openMenu } = useActionMenu();
  const { height } = useWindowDimensions();
  // Returns only after all the hooks above, so that their order stays the same when the bar is
  // hidden or shown.
  if (!isTabBarVisible) return null;

  return (
    <View style={[look.container, { bottom: tabBarBottomOffset(height) }]}>
      <View style={look.pill}>
        <BlurView intensity={45} tint="dark" style={look.fill} />
        <View style={[look.fill, look.haze]} />
      </View>
      <View style={look.row}>
        {state.routes.map((route, index) => {
          const options = descriptors[route.key]?.options;
          // `tabBarLabel` may also be a render function, which can't serve as an accessibility
          // label. Then the title is used, and without one the route's name.
          const label =
            typeof options?.tabBarLabel === 'string'
              ? options.tabBarLabel
              : (options?.title ?? route.name);

          // This route keeps its place in the row, but a press neither emits `tabPress` nor
          // navigates, so the current tab stays selected behind the menu.
          if (route.name === 'Actions') {
            return (
              <TabButton
                key={route.key}
                role="button"
                accessibilityLabel={label}
                testID={testId(route.name)}
                style={look.centre}
                onPress={openMenu}
              >
                <ActionTabGlyph />
              </TabButton>
            );
          }

          const isSelected = state.index === index;
          const press = () => {
            // Emitted for the current tab as well, because listeners act on a repeated press: a
            // native stack inside the tab goes back to its first screen.
            const event = navigation.emit({
              type: 'tabPress',
              target: route.key,
              canPreventDefault: true,
            });
            // A listener that calls `preventDefault` keeps the tab from opening.
            if (!isSelected && !event.defaultPrevented) navigation.navigate(route.name);
          };
          return (
            <TabButton
              key={route.key}
              role="button"
              accessibilityState={{ selected: isSelected }}
              // In a browser, a button has no selected state, so the current tab is marked by
              // `aria-current`.
              {...(isSelected && { 'aria-current': 'page' })}
              accessibilityLabel={label}
              testID={testId(route.name)}
              style={look.tab}
              onPress={press}
              onLongPress={() => navigation.emit({ type: 'tabLongPress', target: route.key })}
            >
              {isSelected ? <View style={look.activeMark} /> : null}
              {ICONS[route.name] === undefined ? (
                <OtherTabIcon color={isSelected ? colors.text.inverse : colors.text.secondary} />
              ) : (
                <View style={isSelected ? null : look.dimmed}>{ICONS[route.name]}</View>
              )}
              <Text
                numberOfLines={1}
                maxFontSizeMultiplier={1.3}
                style={[look.label, isSelected ? look.labelSelected : null]}
              >
                {label}
              </Text>
            </TabButton>
          );
        })}
      </View>
    </View>
  );
}

/**
 * The container is positioned absolutely, so pages run on beneath the bar. On Android, elevation
 * decides which sibling is drawn on top, so `row` needs the same 8 as `pill`; with less, the pill
 * would cover the icons and labels. `overflow: 'hidden'` cuts the blur and the haze to the pill's
 * round ends, whose radius is 65 / 2 = 32.5.
 */
const look = StyleSheet.create({
  container: {
    position: 'absolute',
    left: 17.5,
    right: 17.5,
    marginBottom: 10,
    height: BAR_HEIGHT,
  },
  pill: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 10,
    height: PILL_HEIGHT,
    borderRadius: PILL_HEIGHT / 2,
    overflow: 'hidden',
    // Nearly opaque, because Android doesn't blur: the page's text would show through the labels.
    backgroundColor: 'rgba(11, 8, 9, 0.9)',
    elevation: 8,
  },
  fill: StyleSheet.absoluteFill,
  haze: { backgroundColor: 'rgba(255, 255, 255, 0.26)' },
  row: {
    height: BAR_HEIGHT,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-around',
    elevation: 8,
  },
  tab: { flex: 1, height: PILL_HEIGHT, alignItems: 'center', justifyContent: 'center' },
  activeMark: {
    position: 'absolute',
    top: 8,
    width: 8,
    height: 2,
    borderRadius: 1.5,
    backgroundColor: colors.background.card,
  },
  dimmed: { opacity: 0.5 },
  label: {
    marginTop: 4,
    fontFamily: FONT_FAMILIES.instrumentSans.regular,
    fontSize: 10,
    color: '#8A8A8D',
  },
  labelSelected: { color: colors.text.inverse },
  centre: {
    width: BAR_HEIGHT,
    height: BAR_HEIGHT,
    borderRadius: BAR_HEIGHT / 2,
    borderWidth: 2,
    borderColor: '#4E4E4E',
    backgroundColor: colors.background.header,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
