/*
 * Puts the app together: the shared providers outside, then an error boundary, then the start-up
 * steps, and the navigator innermost. Loading this module already holds the splash screen.
 * `AppContent` renders nothing until `initializeApp` has resolved; then `ReadyApp` mounts, and its
 * first layout lets the splash screen go. An error thrown while rendering below the boundary ends
 * there, and its reset marks the auth store as loading.
 */
import { QueryClientProvider } from '@tanstack/react-query';
import * as SplashScreen from 'expo-splash-screen';
import { useEffect, useState } from 'react';
import { StatusBar, StyleSheet, View } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { SafeAreaProvider } from 'react-native-safe-area-context';

import { AppAlertProvider } from '../components/dialogs/AppAlert';
import { InactiveAccountModal } from '../components/dialogs/InactiveAccountModal';
import { ErrorBoundary } from '../components/ErrorBoundary';
import { FakePaymentSheet } from '../components/payments/FakePaymentSheet';
import { queryClient } from '../config/queryClient';
import { RootNavigator } from '../navigation/RootNavigator';
import { useNavigationBar } from '../platform/navigationBar';
import { AuthProvider, useAuthStore } from '../stores/AuthStore';
import { AutoclaimModalProvider } from '../stores/AutoclaimModalProvider';
import { EventConfigProvider } from '../stores/EventConfigStore';
import { NotificationProvider } from '../stores/NotificationStore';
import { type Provider, Providers } from '../stores/Providers';
import { ThemeProvider } from '../stores/ThemeProvider';
import { ToastProvider } from '../stores/ToastStore';
import { TutorialProvider } from '../stores/TutorialStore';
import { UIProvider } from '../stores/UIStore';
import { initializeApp } from './initializeApp';
import { usePendingCookieConsent } from './usePendingCookieConsent';
import { usePushReactions } from './usePushReactions';
import { useUnfinishedPayments } from './useUnfinishedPayments';

// Called as the module loads, since an effect could come too late: the splash screen may have
// hidden itself by then.
void SplashScreen.preventAutoHideAsync();

/**
 * Binds the client, because the entries of `PROVIDERS` are given no props of their own here.
 */
const QueryProvider: Provider = ({ children }) => (
  <QueryClientProvider client={queryClient}>{children}</QueryClientProvider>
);

/** The first one is the outermost. */
const PROVIDERS: Provider[] = [
  GestureHandlerRootView,
  SafeAreaProvider,
  QueryProvider,
  AuthProvider,
  EventConfigProvider,
  UIProvider,
  ToastProvider,
  AppAlertProvider,
  NotificationProvider,
  AutoclaimModalProvider,
  ThemeProvider,
  TutorialProvider,
];

/**
 * The payment sheet and the account modal are siblings of the guarded content: they can show
 * before start-up is done and stay mounted when a screen fails, but the boundary doesn't catch
 * their own errors.
 */
export function App() {
  return (
    <Providers of={PROVIDERS}>
      <GuardedContent />
      <FakePaymentSheet />
      <InactiveAccountModal />
    </Providers>
  );
}

/** Handles the errors outside of screens. After one, a retry signs out. */
function GuardedContent() {
  const { setLoading } = useAuthStore();
  return (
    // The store still holds the old user. While it is loading, nothing of that session is rendered.
    <ErrorBoundary onReset={() => setLoading(true)}>
      <AppContent />
    </ErrorBoundary>
  );
}

/** Keeps the splash screen up until the start-up steps are done. */
export function AppContent() {
  // Local state, so content that mounts anew after a failure starts at false and goes through the
  // start-up steps again.
  const [isReady, setReady] = useState(false);
  useNavigationBar();

  useEffect(() => {
    void initializeApp().then(() => setReady(true));
  }, []);

  return isReady ? <ReadyApp /> : null;
}

/**
 * A component of its own because hooks can't be called conditionally: mounted only when ready, its
 * three hooks never run before `initializeApp` has resolved.
 */
function ReadyApp() {
  usePushReactions();
  usePendingCookieConsent();
  useUnfinishedPayments();
  // Layout is the first moment when there is something to show in place of the splash screen;
  // hiding it earlier could flash an empty window.
  return (
    <View style={look.fill} onLayout={() => void SplashScreen.hideAsync()}>
      <RootNavigator />
      <StatusBar barStyle="light-content" />
    </View>
  );
}

const look = StyleSheet.create({ fill: { flex: 1 } });
