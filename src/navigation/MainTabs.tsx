import {
  type BottomTabNavigationOptions,
  createBottomTabNavigator,
} from '@react-navigation/bottom-tabs';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { FONT_FAMILIES } from '../config/fonts';
import { colors } from '../config/theme';
import { useTranslation } from '../i18n/i18n';
import type { MainTabRoutes } from '../routing/appRoutes';
import { CustomTabBar } from './CustomTabBar';
import { guardScreen } from './guardScreen';
import { HomeNavigator } from './HomeNavigator';
import { componentOf } from './screens';

const Tab = createBottomTabNavigator<MainTabRoutes>();

const scheduleHeader = (statusBarHeight: number): BottomTabNavigationOptions => ({
  headerStyle: {
    // The height includes the status bar. Under a tall one, 101 would cut off the title.
    height: Math.max(101, statusBarHeight + 12 + 40 + 16),
    backgroundColor: colors.background.header,
    borderBottomWidth: 1,
    borderBottomColor: colors.border.line,
  },
  headerStatusBarHeight: statusBarHeight + 12,
  headerTintColor: colors.text.inverse,
  headerTitleAlign: 'left',
  headerTitleAllowFontScaling: false,
  headerTitleStyle: { fontFamily: FONT_FAMILIES.tungsten.medium, fontSize: 35, lineHeight: 40 },
  headerTitleContainerStyle: {
    marginHorizontal: 0,
    paddingBottom: 16,
    paddingLeft: 20,
    justifyContent: 'flex-end',
  },
});

export function MainTabs() {
  const { t } = useTranslation();
  const { top } = useSafeAreaInsets();
  return (
    <Tab.Navigator screenLayout={guardScreen} tabBar={(props) => <CustomTabBar {...props} />}>
      <Tab.Screen
        name="Home"
        component={HomeNavigator}
        options={{ headerShown: false, tabBarLabel: t('navigation.home') }}
      />
      <Tab.Screen
        name="Wallet"
        getComponent={componentOf('Wallet')}
        options={{ headerShown: false, tabBarLabel: t('navigation.myWallet') }}
      />
      <Tab.Screen
        name="Actions"
        getComponent={componentOf('Actions')}
        options={{ title: 'Actions' }}
        listeners={{ tabPress: (event) => event.preventDefault() }}
      />
      <Tab.Screen
        name="Schedule"
        getComponent={componentOf('Schedule')}
        options={{ ...scheduleHeader(top), title: t('schedule.schedule') }}
      />
      <Tab.Screen
        name="Profile"
        getComponent={componentOf('Profile')}
        options={{ headerShown: false, title: t('navigation.profile') }}
      />
    </Tab.Navigator>
  );
}
