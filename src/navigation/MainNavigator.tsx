import { createNativeStackNavigator } from '@react-navigation/native-stack';

import { showAppAlert } from '../components/dialogs/AppAlert';
import { useNavigationBar } from '../platform/navigationBar';
import { TutorialOverlay } from '../screens/home/tutorial/TutorialOverlay';
import { ActionMenuProvider } from '../stores/ActionMenuStore';
import { MenuProvider } from '../stores/MenuStore';
import { type Provider, Providers } from '../stores/Providers';
import { TopUpCartProvider } from '../stores/TopUpCartStore';
import { WishlistProvider } from '../stores/WishlistStore';
import { MainTabs } from './MainTabs';
import { ActionMenuOverlay } from './menus/ActionMenuOverlay';
import { SideMenu } from './menus/SideMenu';
import { OfflineCodes } from './OfflineCodes';
import { screensOf } from './screens';
import { ShopNavigator } from './ShopNavigator';

const Stack = createNativeStackNavigator();

const Wishlist: Provider = ({ children }) => (
  <WishlistProvider onRefusal={showAppAlert}>{children}</WishlistProvider>
);

/** Outermost first. Their state is lost when the main navigator unmounts, as on a sign-out. */
const PROVIDERS: Provider[] = [MenuProvider, TopUpCartProvider, ActionMenuProvider, Wishlist];

/** The app's main part, for guests and for users with a complete profile. */
export function MainNavigator() {
  useNavigationBar();
  return (
    <Providers of={PROVIDERS}>
      <MainNavigatorContent />
      <ActionMenuOverlay />
      <SideMenu />
      <TutorialOverlay />
      <OfflineCodes />
    </Providers>
  );
}

export function MainNavigatorContent() {
  return (
    <Stack.Navigator screenOptions={{ headerShown: false }}>
      <Stack.Screen name="MainTabs" component={MainTabs} />
      <Stack.Screen name="Shop" getComponent={() => ShopNavigator} />
      {screensOf('Main').map((screen) => (
        <Stack.Screen key={screen.name} {...screen} />
      ))}
    </Stack.Navigator>
  );
}
