import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { QueryClientProvider } from '@tanstack/react-query';
import { render } from '@testing-library/react-native';
import type { ComponentType, PropsWithChildren, ReactElement, ReactNode } from 'react';

import { AppAlertProvider } from '../components/dialogs/AppAlert';
import { queryClient } from '../config/queryClient';
import type { SessionUser } from '../services/session/sessionUser';
import { AuthContext, type AuthStore } from '../stores/AuthStore';
import { AutoclaimModalProvider } from '../stores/AutoclaimModalProvider';
import { EventConfigProvider } from '../stores/EventConfigStore';
import { NotificationProvider } from '../stores/NotificationStore';
import { createSessionActions } from '../stores/sessionActions';
import { INITIAL_SESSION } from '../stores/sessionState';
import { TabBarVisibilityProvider } from '../stores/TabBarVisibility';
import { ThemeProvider } from '../stores/ThemeProvider';
import { TutorialProvider } from '../stores/TutorialStore';
import { UIProvider } from '../stores/UIStore';

export const MEI: SessionUser = {
  id: 'mei',
  email: 'mei@festival.example',
  firstName: 'Mei',
  lastName: 'Lam',
};

type Provider = ComponentType<{ children: ReactNode }>;

export interface Surroundings {
  /** The signed-in user: `MEI` by default, nobody for null. */
  user?: SessionUser | null;
  /** Overrides parts of the session: `{ isGuest: true }`, or a spy in place of an action. */
  session?: Partial<AuthStore>;
  /** Additional providers, the outermost first. */
  providers?: Provider[];
}

interface ScreenOptions extends Surroundings {
  /** The parameters that `useRoute()` returns. */
  params?: object;
  routeName?: string;
}

const APP_PROVIDERS: Provider[] = [
  EventConfigProvider,
  UIProvider,
  AppAlertProvider,
  NotificationProvider,
  AutoclaimModalProvider,
  ThemeProvider,
  TutorialProvider,
  TabBarVisibilityProvider,
];

// The app's own query client, since services use it directly. Its timers would keep Jest running.
const { queries, mutations } = queryClient.getDefaultOptions();
queryClient.setDefaultOptions({
  queries: { ...queries, gcTime: Infinity, retry: false },
  mutations: { ...mutations, gcTime: Infinity },
});
afterEach(() => queryClient.clear());

const actions = createSessionActions(() => undefined);

/** The providers that the app has around every screen. */
export function TestProviders({
  user = MEI,
  session,
  providers = [],
  children,
}: PropsWithChildren<Surroundings>) {
  const isAuthenticated = user !== null && session?.isGuest !== true;
  const auth = { ...INITIAL_SESSION, ...actions, isLoading: false, user, isAuthenticated };
  return (
    <QueryClientProvider client={queryClient}>
      <AuthContext value={{ ...auth, ...session }}>
        {[...APP_PROVIDERS, ...providers].reduceRight(
          (inner, Outer) => (
            <Outer>{inner}</Outer>
          ),
          children,
        )}
      </AuthContext>
    </QueryClientProvider>
  );
}

const Stack = createNativeStackNavigator();

/**
 * Renders `ui` as the focused screen of a stack, inside the app's providers. `navigate` does
 * nothing here: spy on it.
 */
export function renderScreen(ui: ReactElement, options: ScreenOptions = {}) {
  const { params, routeName = 'Screen', ...surroundings } = options;
  const wrapper = ({ children }: PropsWithChildren) => (
    <TestProviders {...surroundings}>
      <NavigationContainer>
        <Stack.Navigator screenOptions={{ headerShown: false }}>
          <Stack.Screen name={routeName} initialParams={params}>
            {() => children}
          </Stack.Screen>
        </Stack.Navigator>
      </NavigationContainer>
    </TestProviders>
  );
  return render(ui, { wrapper });
}
