import type { NavigatorScreenParams } from '@react-navigation/native';
import type { NativeStackScreenProps } from '@react-navigation/native-stack';

import type { NavigatorName, ROUTE_NAVIGATORS } from './routeNavigators';
import type { AuthRoutes } from './routes/auth';
import type { BookingsRoutes } from './routes/bookings';
import type { ClaimRoutes } from './routes/claim';
import type { ContentRoutes } from './routes/content';
import type { DiscoverRoutes } from './routes/discover';
import type { HomeRoutes } from './routes/home';
import type { InboxRoutes } from './routes/inbox';
import type { OnboardingRoutes } from './routes/onboarding';
import type { PricingRoutes } from './routes/pricing';
import type { ProfileRoutes } from './routes/profile';
import type { ShopRoutes } from './routes/shop';
import type { TopUpRoutes } from './routes/topup';
import type { WalletRoutes } from './routes/wallet';

/** Every screen of the app with its parameters. Links, push messages and screens share the names. */
export type ScreenRoutes = AuthRoutes &
  OnboardingRoutes &
  HomeRoutes &
  InboxRoutes &
  WalletRoutes &
  DiscoverRoutes &
  ClaimRoutes &
  TopUpRoutes &
  BookingsRoutes &
  PricingRoutes &
  ShopRoutes &
  ContentRoutes &
  ProfileRoutes;

type NamesIn<Navigator extends NavigatorName> = {
  [Name in keyof typeof ROUTE_NAVIGATORS]: (typeof ROUTE_NAVIGATORS)[Name] extends Navigator
    ? Name
    : never;
}[keyof ScreenRoutes];
type ScreensIn<Navigator extends NavigatorName> = Pick<ScreenRoutes, NamesIn<Navigator>>;
type Nested<Routes extends object> = NavigatorScreenParams<Routes> | undefined;

export type AuthStackRoutes = ScreensIn<'Auth'>;
export type HomeStackRoutes = ScreensIn<'Home'>;
export type ShopStackRoutes = ScreensIn<'Shop'>;
export type MainTabRoutes = ScreensIn<'MainTabs'> & { Home: Nested<HomeStackRoutes> };
export type MainStackRoutes = ScreensIn<'Main'> & {
  MainTabs: Nested<MainTabRoutes>;
  Shop: Nested<ShopStackRoutes>;
};
export type RootStackRoutes = ScreensIn<'Root'> & {
  Auth: Nested<AuthStackRoutes>;
  Main: Nested<MainStackRoutes>;
};

/** All that `navigate` can reach by name: the screens, and the navigators that hold them. */
export type AppRoutes = RootStackRoutes &
  AuthStackRoutes &
  MainStackRoutes &
  MainTabRoutes &
  HomeStackRoutes &
  ShopStackRoutes;

export type RouteName = keyof AppRoutes;

/** The props of a screen: `function FAQScreen({ route, navigation }: ScreenProps<'FAQ'>)`. */
export type ScreenProps<Name extends RouteName> = NativeStackScreenProps<AppRoutes, Name>;
