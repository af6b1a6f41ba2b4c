import { QueryClientProvider } from '@tanstack/react-query';
import * as SplashScreen from 'expo-splash-screen';
import { useEffect, useState } from 'react';
import { StatusBar, StyleSheet, View } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { SafeAreaProvider } from 'react-native-safe-area-context';

import { AppAlertProvider } from '../components/dialogs/AppAlert';
import { ErrorBoundary } from '../components/ErrorBoundary';
import { InactiveAccountModal } from '../components/dialogs/InactiveAccountModal';
import { queryClient } from '../config/queryClient';
import { RootNavigator } from '../navigation/RootNavigator';
import { useNavigationBar } from '../platform/navigationBar';
import { AuthProvider } from '../stores/AuthStore';
import { EventConfigProvider } from '../stores/EventConfigStore';
import { ThemeProvider } from '../stores/ThemeProvider';
import { ToastProvider } from '../stores/ToastStore';
import { UIProvider } from '../stores/UIStore';
import { initializeApp } from './initializeApp';

void SplashScreen.preventAutoHideAsync();

export function App() {
  return (
    <GestureHandlerRootView style={look.fill}>
      <SafeAreaProvider>
        <QueryClientProvider client={queryClient}>
          <AuthProvider>
            <EventConfigProvider>
              <UIProvider>
                <ToastProvider>
                  <AppAlertProvider>
                    <ThemeProvider>
                      <ErrorBoundary>
                        <AppContent />
                      </ErrorBoundary>
                    </ThemeProvider>
                  </AppAlertProvider>
                </ToastProvider>
              </UIProvider>
            </EventConfigProvider>
            <InactiveAccountModal />
          </AuthProvider>
        </QueryClientProvider>
      </SafeAreaProvider>
    </GestureHandlerRootView>
  );
}

/** Shows nothing, and leaves the splash screen up, until the start-up steps are through. */
export function AppContent() {
  const [isReady, setReady] = useState(false);
  useNavigationBar();

  useEffect(() => {
    void initializeApp().then(() => setReady(true));
  }, []);

  if (!isReady) return null;
  return (
    <View style={look.fill} onLayout={() => void SplashScreen.hideAsync()}>
      <RootNavigator />
      <StatusBar barStyle="light-content" />
    </View>
  );
}

const look = StyleSheet.create({ fill: { flex: 1 } });
