import { CommonActions, DarkTheme, NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { useEffect, useRef, useState } from 'react';
import { AppState } from 'react-native';

import { showAppAlert } from '../components/dialogs/AppAlert';
import { Loading } from '../components/Loading';
import { colors } from '../config/theme';
import { i18n } from '../i18n/i18n';
import { PlaceholderScreen } from '../screens/PlaceholderScreen';
import { apiClient } from '../services/api/apiClient';
import { getProfileGaps } from '../services/session/sessionUser';
import { useAuthStore } from '../stores/AuthStore';
import { TabBarVisibilityProvider } from '../stores/TabBarVisibility';
import { AuthNavigator } from './AuthNavigator';
import { blockProtectedLinks, createLinkingConfig } from './linking';
import { MainNavigator } from './MainNavigator';
import { navigationRef } from '../routing/navigationRef';
import type { RootStackRoutes } from '../routing/routes';
import { locked, sheetFade } from './screenOptions';

const Stack = createNativeStackNavigator<RootStackRoutes>();

const navigationTheme = {
  ...DarkTheme,
  colors: { ...DarkTheme.colors, background: colors.background.primary },
};

export function RootNavigator() {
  const { isAuthenticated, isGuest, isLoading, user, error, loadStoredAuth } = useAuthStore();
  const [linking] = useState(createLinkingConfig);

  useEffect(() => {
    void loadStoredAuth();
  }, [loadStoredAuth]);
  useForegroundTokenRefresh();
  useLostSession(isAuthenticated, isLoading, error !== null);

  if (isLoading) return <Loading message="Loading..." />;

  const isComplete = getProfileGaps(user).isComplete;
  const showsMain = isGuest || (isAuthenticated && isComplete);

  return (
    <TabBarVisibilityProvider>
      <NavigationContainer ref={navigationRef} linking={linking} theme={navigationTheme}>
        <Stack.Navigator screenOptions={{ headerShown: false }}>
          {showsMain ? (
            <Stack.Screen name="Main" component={MainNavigator} />
          ) : (
            <Stack.Screen name="Auth" component={AuthNavigator} />
          )}

          <Stack.Screen name="TicketClaim" component={PlaceholderScreen} options={sheetFade} />
          <Stack.Screen name="TransferTicket" component={PlaceholderScreen} options={sheetFade} />
          <Stack.Screen name="TransferAccept" component={PlaceholderScreen} options={sheetFade} />

          <Stack.Screen name="RSVPInfo" component={PlaceholderScreen} />
          <Stack.Screen name="RSVPInvite" component={PlaceholderScreen} />
          <Stack.Screen name="RSVPSuccess" component={PlaceholderScreen} />

          <Stack.Screen name="TermsConditions" component={PlaceholderScreen} />
          <Stack.Screen name="PrivacyPolicy" component={PlaceholderScreen} />
          <Stack.Screen name="TavoTokensTerms" component={PlaceholderScreen} />
          <Stack.Screen name="CoralmereETickets" component={PlaceholderScreen} />

          <Stack.Screen name="PricingInvitation" component={PlaceholderScreen} />
          <Stack.Screen name="PricingUnderstanding" component={PlaceholderScreen} />
          <Stack.Screen name="PricingEnterPrice" component={PlaceholderScreen} />
          <Stack.Screen name="PricingSubmitted" component={PlaceholderScreen} />
          <Stack.Screen name="PricingPurchaseOrder" component={PlaceholderScreen} />
          <Stack.Screen name="PricingSuccess" component={PlaceholderScreen} options={locked} />
          <Stack.Screen name="PricingExpired" component={PlaceholderScreen} options={locked} />
          <Stack.Screen name="PricingNotOpen" component={PlaceholderScreen} />
          <Stack.Screen name="PricingSessionStatus" component={PlaceholderScreen} />
        </Stack.Navigator>
      </NavigationContainer>
    </TabBarVisibilityProvider>
  );
}

/** A return to the foreground renews a token that is about to expire, before anybody taps. */
function useForegroundTokenRefresh() {
  useEffect(() => {
    let last = AppState.currentState;
    const subscription = AppState.addEventListener('change', (next) => {
      if (next === 'active' && (last === 'inactive' || last === 'background')) {
        void apiClient.refreshTokensIfNeeded();
      }
      last = next;
    });
    return () => subscription.remove();
  }, []);
}

/**
 * A session that ends by itself leaves the visitor's screens on the stack; they go. A sign-out runs
 * while the store is loading, when there is no navigation to clear.
 */
function useLostSession(isAuthenticated: boolean, isLoading: boolean, hasExpired: boolean) {
  const wasAuthenticated = useRef(isAuthenticated);
  useEffect(() => {
    const isLost = !isLoading && wasAuthenticated.current && !isAuthenticated;
    wasAuthenticated.current = isAuthenticated;
    if (!isLost) return;
    blockProtectedLinks();
    if (navigationRef.isReady()) {
      navigationRef.dispatch(CommonActions.reset({ index: 0, routes: [{ name: 'Auth' }] }));
    }
    // Whoever goes on as a guest has chosen to; everybody else is told why the app wants a sign-in.
    if (hasExpired) showAppAlert(undefined, i18n.t('booking.sessionExpired'));
  }, [isAuthenticated, isLoading, hasExpired]);
}
