/*
 * Builds the Home tab's stack from the screen list of the `Home` group and puts one shared header
 * on some of its screens.
 */
import { createNativeStackNavigator } from '@react-navigation/native-stack';

import { HomeStackHeader } from '../components/header/HomeStackHeader';
import { homeScrollToTop } from '../routing/homeScrollToTop';
import { navigate } from '../routing/navigationRef';
import { useMenu } from '../stores/MenuStore';
import { screensOf } from './screens';

const Stack = createNativeStackNavigator();

/**
 * Route names that show the header; a screen that isn't listed has to offer its own way back.
 */
const BELOW_HEADER = ['HomeScreen', 'Media'];

function HomeHeader() {
  const { openMenu } = useMenu();
  return (
    <HomeStackHeader
      onScrollToTop={homeScrollToTop}
      onNotificationsPress={() => navigate('Notifications')}
      onMenuPress={openMenu}
    />
  );
}

/** The stack navigator inside the Home tab. */
export function HomeNavigator() {
  return (
    <Stack.Navigator
      initialRouteName="HomeScreen"
      screenOptions={({ route }) => ({
        headerShown: BELOW_HEADER.includes(route.name),
        // Rendered as a component, because `HomeHeader` calls a hook.
        header: () => <HomeHeader />,
      })}
    >
      {screensOf('Home').map((screen) => (
        <Stack.Screen key={screen.name} {...screen} />
      ))}
    </Stack.Navigator>
  );
}
