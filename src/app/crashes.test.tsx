import AsyncStorage from '@react-native-async-storage/async-storage';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';

import { queryClient } from '../config/queryClient';
import { STORAGE_KEYS } from '../config/storageKeys';
import { storage } from '../platform/storage';
import type { RouteName, ScreenProps } from '../routing/appRoutes';
import { getCurrentRouteName, navigate } from '../routing/navigationRef';
import { apiClient } from '../services/api/apiClient';
import { answerWith, makeRefreshToken, makeToken } from '../testing/fakeBackEnd';
import { MEI } from '../testing/renderScreen';
import { App } from './App';

jest.mock('./initializeApp', () => ({ initializeApp: async () => undefined }));

/** The screens and menus that crash. */
const mockBroken = new Set<string>();
const MockScreen = ({ route: { name } }: Pick<ScreenProps<RouteName>, 'route'>) => {
  if (mockBroken.has(name)) throw new Error(`${name} is broken`);
  return <Text>{`This is ${name}`}</Text>;
};
jest.mock('../navigation/menus/SideMenu', () => ({
  SideMenu: () => MockScreen({ route: { name: 'SideMenu' } as never }),
}));
jest.mock('../navigation/screens', () => {
  const { ROUTE_NAVIGATORS } = jest.requireActual('../routing/routeNavigators');
  const { guardScreen } = jest.requireActual('../navigation/guardScreen');
  const navigators = Object.values(ROUTE_NAVIGATORS);
  return {
    componentOf: () => () => MockScreen,
    screensOf: (navigator: string) =>
      Object.keys(ROUTE_NAVIGATORS)
        .filter((name) => ROUTE_NAVIGATORS[name] === navigator && !navigators.includes(name))
        .map((name) => ({ name, getComponent: () => MockScreen, layout: guardScreen })),
  };
});

const isSignedIn = async () => (await storage.getItemAsync(STORAGE_KEYS.USER_DATA)) !== null;
const tryAgain = () => fireEvent.press(screen.getByRole('button', { name: 'Try Again' }));

async function start(user: object = MEI) {
  await storage.setItemAsync(STORAGE_KEYS.ACCESS_TOKEN, makeToken(3600));
  await storage.setItemAsync(STORAGE_KEYS.REFRESH_TOKEN, makeRefreshToken());
  await storage.setItemAsync(STORAGE_KEYS.USER_DATA, JSON.stringify(user));
  await render(<App />);
}

beforeEach(async () => {
  for (const method of ['log', 'warn', 'error'] as const)
    jest.spyOn(console, method).mockReturnValue();
  answerWith(apiClient, () => undefined);
  mockBroken.clear();
  await AsyncStorage.setItem(STORAGE_KEYS.IS_FIRST_LAUNCH, 'false');
});
afterEach(() => queryClient.clear());

test('broken tabs leave the others and the session', async () => {
  mockBroken.add('HomeScreen').add('Schedule');
  await start();
  await screen.findByText('Oops! Something went wrong');
  await fireEvent.press(screen.getByTestId('tab-schedule'));
  expect(screen.getByText('Oops! Something went wrong')).toBeTruthy();
  expect(screen.queryByRole('button', { name: 'Back' })).toBeNull();

  await fireEvent.press(screen.getByTestId('tab-wallet'));
  expect(screen.getByText('This is Wallet')).toBeTruthy();
  expect(await isSignedIn()).toBe(true);
});

test('a broken screen has its way back, and a retry loads its content anew', async () => {
  mockBroken.add('DiscoverEvents');
  await start();
  await screen.findByText('This is HomeScreen');
  queryClient.setQueryData(['discover'], 'a broken record');
  await act(async () => navigate('DiscoverEvents'));
  await tryAgain();
  expect(queryClient.getQueryData(['discover'])).toBeUndefined();
  await fireEvent.press(screen.getByRole('button', { name: 'Back' }));
  expect(getCurrentRouteName()).toBe('HomeScreen');

  await act(async () => navigate('DiscoverEvents'));
  mockBroken.clear();
  await tryAgain();
  expect(await screen.findByText('This is DiscoverEvents')).toBeTruthy();
  expect(await isSignedIn()).toBe(true);
});

test.each([
  ['a menu', 'SideMenu', MEI],
  ['the first screen of an incomplete profile', 'CompleteProfile', { ...MEI, lastName: 'N/A' }],
])('if %s is broken, a retry leads to the sign-in', async (_, name, user) => {
  mockBroken.add(name);
  await start(user);
  await screen.findByText('Oops! Something went wrong');
  await tryAgain();
  expect(await screen.findByText('This is SplashLogo')).toBeTruthy();
  expect(await isSignedIn()).toBe(false);
});
