import { DarkTheme, NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { useEffect, useRef } from 'react';

import { showAppAlert } from '../components/dialogs/AppAlert';
import { Loading } from '../components/Loading';
import { colors } from '../config/theme';
import { i18n } from '../i18n/i18n';
import { useOnForeground } from '../platform/foreground';
import { appRootForSession } from '../routing/appRoot';
import { holdNavigation, resetRoot } from '../routing/navigationRef';
import { TicketAutoclaimSuccessModal } from '../screens/claim/TicketAutoclaimSuccessModal';
import { apiClient } from '../services/api/apiClient';
import { getProfileGaps } from '../services/session/sessionUser';
import { useAuthStore } from '../stores/AuthStore';
import { FavoritesProvider } from '../stores/FavoritesStore';
import { TabBarVisibilityProvider } from '../stores/TabBarVisibility';
import { AuthNavigator } from './AuthNavigator';
import { blockProtectedLinks, createLinkingConfig } from './linking';
import { useLinkIntake } from './linkIntake';
import { MainNavigator } from './MainNavigator';
import { screensOf } from './screens';
import { useClaimPrompts } from './useClaimPrompts';
import { useIntendedUrl } from './useIntendedUrl';
import { usePendingHandoffs } from './usePendingHandoffs';

const Stack = createNativeStackNavigator();

const navigationTheme = {
  ...DarkTheme,
  colors: { ...DarkTheme.colors, background: colors.background.primary },
};

/**
 * The favourites provider stays mounted while the session loads, so that it can clear the
 * favourites on a sign-in or sign-out.
 */
export const RootNavigator = () => (
  <FavoritesProvider>
    <RootStack />
  </FavoritesProvider>
);

function RootStack() {
  const { isAuthenticated, isGuest, isLoading, user, error, loadStoredAuth } = useAuthStore();
  const profileComplete = getProfileGaps(user).isComplete;
  const hasFullAccount = isAuthenticated && profileComplete;

  useEffect(() => {
    void loadStoredAuth();
  }, [loadStoredAuth]);
  // Renews an expiring token on return to the app, before the first request needs it.
  useOnForeground(() => void apiClient.refreshTokensIfNeeded());
  useLostSession(isAuthenticated, isLoading, error !== null);
  useLinkIntake();
  useIntendedUrl(hasFullAccount);
  usePendingHandoffs(hasFullAccount);
  useClaimPrompts();

  if (isLoading) return <Loading message="Loading..." />;

  const appRoot = appRootForSession({ isAuthenticated, isGuest, profileComplete });

  return (
    <TabBarVisibilityProvider>
      <NavigationContainer
        ref={holdNavigation}
        linking={createLinkingConfig(appRoot)}
        theme={navigationTheme}
      >
        <Stack.Navigator screenOptions={{ headerShown: false }}>
          {appRoot === 'Main' ? (
            <Stack.Screen name="Main" getComponent={() => MainNavigator} />
          ) : (
            <Stack.Screen name="Auth" getComponent={() => AuthNavigator} />
          )}
          {screensOf('Root').map((screen) => (
            <Stack.Screen key={screen.name} {...screen} />
          ))}
        </Stack.Navigator>
      </NavigationContainer>
      <TicketAutoclaimSuccessModal />
    </TabBarVisibilityProvider>
  );
}

/**
 * When a session expires, removes the signed-in user's screens from the stack. A sign-out needs
 * none of this: it unmounts the navigation while the store is loading.
 */
function useLostSession(isAuthenticated: boolean, isLoading: boolean, hasExpired: boolean) {
  const wasAuthenticated = useRef(isAuthenticated);
  useEffect(() => {
    const isLost = !isLoading && wasAuthenticated.current && !isAuthenticated;
    wasAuthenticated.current = isAuthenticated;
    if (!isLost) return;
    blockProtectedLinks();
    resetRoot('Auth');
    // Without an error, the user chose to continue as a guest and needs no explanation.
    if (hasExpired) showAppAlert(undefined, i18n.t('booking.sessionExpired'));
  }, [isAuthenticated, isLoading, hasExpired]);
}
