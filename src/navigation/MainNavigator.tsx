import { createNativeStackNavigator } from '@react-navigation/native-stack';

import { useNavigationBar } from '../platform/navigationBar';
import { PlaceholderScreen } from '../screens/PlaceholderScreen';
import { MainTabs } from './MainTabs';
import type { MainStackRoutes } from '../routing/routes';
import {
  inbox,
  locked,
  riseLocked,
  sheet,
  sheetFade,
  slide,
  slideFull,
  topUpDetail,
} from './screenOptions';

const Stack = createNativeStackNavigator<MainStackRoutes>();

/** What a visitor with a complete profile, or a guest, sees. */
export function MainNavigator() {
  useNavigationBar();
  return <MainNavigatorContent />;
}

export function MainNavigatorContent() {
  return (
    <Stack.Navigator screenOptions={{ headerShown: false }}>
      <Stack.Screen name="MainTabs" component={MainTabs} />

      <Stack.Screen name="AccountInformation" component={PlaceholderScreen} />
      <Stack.Screen name="Language" component={PlaceholderScreen} />
      <Stack.Screen name="DeleteAccount" component={PlaceholderScreen} />
      <Stack.Screen name="ProfilePreferences" component={PlaceholderScreen} />
      <Stack.Screen name="SelfieManagement" component={PlaceholderScreen} />
      <Stack.Screen name="SelfieCapture" component={PlaceholderScreen} />
      <Stack.Screen name="SelfieConfirmation" component={PlaceholderScreen} />
      <Stack.Screen name="RSVPBookings" component={PlaceholderScreen} />
      <Stack.Screen name="MyFavourites" component={PlaceholderScreen} />
      <Stack.Screen name="ProfileResetEmailSent" component={PlaceholderScreen} />
      <Stack.Screen name="ProfileResetVerify" component={PlaceholderScreen} />
      <Stack.Screen name="ProfileResetSetPassword" component={PlaceholderScreen} />
      <Stack.Screen name="ProfileResetSuccess" component={PlaceholderScreen} />
      <Stack.Screen name="DebugDiagnostics" component={PlaceholderScreen} />

      <Stack.Screen name="VoucherDetail" component={PlaceholderScreen} options={slideFull} />
      <Stack.Screen
        name="MonetaryVoucherDetail"
        component={PlaceholderScreen}
        options={slideFull}
      />

      <Stack.Screen name="DiscoverEvents" component={PlaceholderScreen} options={slide} />
      <Stack.Screen name="DiscoverDetail" component={PlaceholderScreen} options={slide} />
      <Stack.Screen name="DiscoverCart" component={PlaceholderScreen} options={slide} />
      <Stack.Screen name="DiscoverSuccess" component={PlaceholderScreen} options={riseLocked} />

      <Stack.Screen name="TriggerCodeScan" component={PlaceholderScreen} />
      <Stack.Screen name="ScanVendorQr" component={PlaceholderScreen} />
      <Stack.Screen name="PayByPoints" component={PlaceholderScreen} />
      <Stack.Screen name="PayByPointsReceipt" component={PlaceholderScreen} options={riseLocked} />
      <Stack.Screen name="PointsHistory" component={PlaceholderScreen} />
      <Stack.Screen name="PointsHistoryDetail" component={PlaceholderScreen} />
      <Stack.Screen name="CharityVote" component={PlaceholderScreen} options={sheetFade} />
      <Stack.Screen name="CharityVoteRecord" component={PlaceholderScreen} options={locked} />

      <Stack.Screen name="SlotSelection" component={PlaceholderScreen} />
      <Stack.Screen name="BookingConfirmation" component={PlaceholderScreen} options={sheet} />
      <Stack.Screen name="BookingSuccess" component={PlaceholderScreen} options={sheet} />
      <Stack.Screen name="ReservationDetail" component={PlaceholderScreen} />

      <Stack.Screen name="TopUpTicketSelect" component={PlaceholderScreen} />
      <Stack.Screen name="TopUpList" component={PlaceholderScreen} />
      <Stack.Screen name="TopUpDetail" component={PlaceholderScreen} options={topUpDetail} />
      <Stack.Screen name="TopUpCheckout" component={PlaceholderScreen} />
      <Stack.Screen name="TopUpSuccess" component={PlaceholderScreen} options={locked} />

      <Stack.Screen name="WishlistLanding" component={PlaceholderScreen} />
      <Stack.Screen name="WishlistDetail" component={PlaceholderScreen} />
      <Stack.Screen name="Shop" component={PlaceholderScreen} />

      <Stack.Screen
        name="Notifications"
        component={PlaceholderScreen}
        options={inbox('Notifications')}
      />
      <Stack.Screen
        name="NotificationDetail"
        component={PlaceholderScreen}
        options={inbox('Notification')}
      />
    </Stack.Navigator>
  );
}
