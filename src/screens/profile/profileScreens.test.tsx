import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { AppState, type AppStateStatus } from 'react-native';

import { ENV } from '../../config/env';
import { STORAGE_KEYS } from '../../config/storageKeys';
import * as links from '../../platform/links';
import { sharing } from '../../platform/sharing';
import { storage } from '../../platform/storage';
import { systemDialog } from '../../platform/systemDialog';
import type { ScreenProps } from '../../routing/appRoutes';
import * as navigation from '../../routing/navigationRef';
import { apiClient } from '../../services/api/apiClient';
import { diagnosticsService } from '../../services/diagnostics/diagnosticsService';
import { verifyResetToken } from '../../services/profile/passwordReset';
import { pushNotificationService as push } from '../../services/push/pushNotificationService';
import { MenuProvider } from '../../stores/MenuStore';
import {
  ACCEPTED,
  answerWith,
  type FakeAnswer,
  heldAnswer,
  makeRefreshToken,
  makeToken,
} from '../../testing/fakeBackEnd';
import { MEI, renderScreen } from '../../testing/renderScreen';
import { tapTwice } from '../../testing/tapTwice';
import { AccountInformationScreen } from './AccountInformationScreen';
import DebugDiagnosticsScreen from './debug/DebugDiagnosticsScreen';
import { exportDebugLogs } from './debug/exportDebugLogs';
import { DeleteAccountScreen } from './DeleteAccountScreen';
import { ProfileScreen } from './ProfileScreen';
import { ProfileResetEmailSentScreen } from './reset/ProfileResetEmailSentScreen';
import { ProfileResetSetPasswordScreen } from './reset/ProfileResetSetPasswordScreen';
import { ProfileResetVerifyScreen } from './reset/ProfileResetVerifyScreen';

// These tests need neither the CMS nor the wallet.
jest.mock('../../stores/EventConfigStore', () => ({
  EventConfigProvider: ({ children }: { children: unknown }) => children,
}));
jest.mock('../../components/cms/PoweredByLogo', () => ({
  PoweredByLogo: () => null,
  TZYFooter: () => null,
}));
jest.mock('../../components/auth/AuthHeaderLogo', () => ({ AuthHeaderLogo: () => null }));
jest.mock('../../components/points/PayByPointsHomeCard', () => ({
  PayByPointsHomeCard: () => null,
}));

const user = { ...MEI, _sfId: 'C', notificationOptIn: false };
const press = async (name: string | RegExp) =>
  fireEvent.press((await screen.findAllByRole('button', { name })).at(-1)!);
const showProfile = (session = {}) =>
  renderScreen(<ProfileScreen />, { user, session, providers: [MenuProvider] });

beforeEach(() => {
  for (const method of ['log', 'warn', 'error'] as const)
    jest.spyOn(console, method).mockImplementation();
  answerWith(apiClient, () => ({ status: 404 }));
});
afterEach(() => {
  Object.assign(ENV, { SHOW_DEBUG_INFO: false });
  jest.useRealTimers();
});

test('blocked push messages open the phone settings, and are turned on after the return', async () => {
  const listeners: ((state: AppStateStatus) => void)[] = [];
  jest.spyOn(AppState, 'addEventListener').mockImplementation((_event, listener) => {
    listeners.push(listener as (state: AppStateStatus) => void);
    return { remove: jest.fn() };
  });
  const openSettings = jest.spyOn(links, 'openAppSettings').mockResolvedValue();
  const permission = jest.spyOn(push, 'checkPermissionStatus').mockResolvedValue(false);
  const token = jest.spyOn(push, 'getFCMToken').mockResolvedValue(null);
  const sent = answerWith(apiClient, ({ method }) =>
    method === 'get' ? { status: 404 } : ACCEPTED,
  );
  const [setUser, storeUser] = [jest.fn(), jest.fn(async () => undefined)];
  await showProfile({ setUser, storeUser });
  expect(await screen.findByText(/blocked by your device/)).toBeTruthy();

  await fireEvent.press(screen.getByRole('switch'));
  await waitFor(() => expect(setUser).toHaveBeenLastCalledWith(user));
  expect(openSettings).not.toHaveBeenCalled();
  await fireEvent.press(screen.getByRole('switch'));
  await waitFor(() => expect(openSettings).toHaveBeenCalled());

  permission.mockResolvedValue(true);
  token.mockResolvedValue('this-phone');
  await act(() => listeners.forEach((listener) => listener('active')));
  await waitFor(() => expect(storeUser).toHaveBeenCalledWith({ ...user, notificationOptIn: true }));
  expect(sent.filter(({ method }) => method !== 'get').map(({ body }) => body)).toEqual([
    { fcmToken: 'this-phone', platform: 'android' },
    { notificationOptIn: true },
  ]);
});

test('an account can’t be saved without a name, which would lead back to the sign-up', async () => {
  const sent = answerWith(apiClient, () => ACCEPTED);
  await renderScreen(<AccountInformationScreen />, { user });
  await fireEvent.changeText(await screen.findByLabelText('Last Name*'), ' ');
  await press('Save');
  expect(await screen.findByText(/^Please fix validation errors/)).toBeTruthy();
  await fireEvent(screen.getByLabelText('Last Name*'), 'blur');
  expect(screen.getByText('Enter your last name')).toBeTruthy();
  expect(sent.filter(({ method }) => method !== 'get')).toEqual([]);
});

test('a last name that the form hides is kept', async () => {
  const sent = answerWith(apiClient, () => ACCEPTED);
  const storeUser = jest.fn();
  const lam = { ...MEI, email: 'lam@festival.example' };
  await renderScreen(<AccountInformationScreen />, { user: lam, session: { storeUser } });
  expect(await screen.findByLabelText('Last Name*')).toHaveDisplayValue('');
  await press('Save');
  expect(await screen.findByText(/saved successfully/)).toBeTruthy();
  expect(storeUser).toHaveBeenCalledWith(expect.objectContaining({ lastName: 'Lam' }));
  expect(sent.at(-1)?.body).toMatchObject({ lastName: 'Lam' });
});

describe('the deletion', () => {
  async function confirmDeletion(answer: FakeAnswer | Promise<FakeAnswer>) {
    answerWith(apiClient, () => answer);
    const logout = jest.fn();
    await renderScreen(<DeleteAccountScreen />, { session: { logout } });
    await press('Next');
    await tapTwice('Delete Account');
    return logout;
  }

  test.each<[FakeAnswer, string]>([
    [{ status: 500 }, 'Failed to delete account'],
    [{ body: {} }, 'Connection issue. Please check your internet and try again.'],
    [{ body: { success: false, message: 'You hold tickets' } }, 'You hold tickets'],
  ])('that fails keeps the visitor signed in (%j)', async (answer, reason) => {
    const tell = jest.spyOn(systemDialog, 'tell').mockImplementation();
    const logout = await confirmDeletion(answer);
    await waitFor(() => expect(tell).toHaveBeenCalledWith('', `Something went wrong: ${reason}`));
    await screen.unmount();
    expect(logout).not.toHaveBeenCalled();
  });

  test('that finds the session ended clears the phone, because an earlier one may have succeeded', async () => {
    await storage.setItemAsync(STORAGE_KEYS.ACCESS_TOKEN, makeToken(3600));
    await storage.setItemAsync(STORAGE_KEYS.REFRESH_TOKEN, makeRefreshToken());
    jest.spyOn(systemDialog, 'tell').mockImplementation();
    const logout = await confirmDeletion({ status: 401 });
    await waitFor(() => expect(logout).toHaveBeenCalledTimes(1));
  });

  test('doesn’t let other calls, which the back end refuses now, report an expired session', async () => {
    await storage.setItemAsync(STORAGE_KEYS.ACCESS_TOKEN, makeToken(3600));
    await storage.setItemAsync(STORAGE_KEYS.REFRESH_TOKEN, makeRefreshToken());
    const onExpired = jest.fn();
    apiClient.setSessionExpiredCallback(onExpired);
    const { answer, give } = heldAnswer();
    answerWith(apiClient, () => answer);
    const sentBefore = apiClient.get('/api/tickets/user-events').catch(() => undefined);
    await confirmDeletion(ACCEPTED);
    await screen.findByText('Account Deleted');
    answerWith(apiClient, () => ({ status: 401 }));
    give({ status: 401 });
    await sentBefore;
    await apiClient.get('/api/tickets/user-events').catch(() => undefined);
    expect(onExpired).not.toHaveBeenCalled();
  });

  test('clears the phone even if the screen closes before "Okay"', async () => {
    const logout = await confirmDeletion(ACCEPTED);
    await screen.findByText('Account Deleted');
    expect(logout).not.toHaveBeenCalled();
    await screen.unmount();
    expect(logout).toHaveBeenCalledTimes(1);
  });

  test('clears the phone even if the answer arrives after the screen has closed', async () => {
    let answer: (answer: FakeAnswer) => void = jest.fn();
    const logout = await confirmDeletion(new Promise((resolve) => (answer = resolve)));
    await screen.unmount();
    answer(ACCEPTED);
    await waitFor(() => expect(logout).toHaveBeenCalledTimes(1));
  });
});

describe('the reset', () => {
  test('allows three code resends, not counting a failure, and any number of links', async () => {
    jest.useFakeTimers();
    let status = 500;
    answerWith(apiClient, () => ({ status, body: { status: 'ok', mode: 'otp' } }));
    const props = {
      route: { params: { email: MEI.email } },
    } as ScreenProps<'ProfileResetEmailSent'>;
    await renderScreen(<ProfileResetEmailSentScreen {...props} />);
    const coolDown = async () => {
      await screen.findByText(/Resend Code|Maximum/);
      await act(() => jest.advanceTimersByTimeAsync(30_000));
    };

    await coolDown();
    await press("Didn't receive the email?");
    await screen.findByText(/Could not send/);
    status = 200;
    for (let resend = 0; resend < 3; resend += 1) {
      await press("Didn't receive the email?");
      await coolDown();
    }
    expect(screen.getByRole('button', { name: 'Maximum attempts reached' })).toBeDisabled();

    await press('Email me a link instead');
    await coolDown();
    expect(screen.getByRole('button', { name: "Didn't receive the email?" })).toBeEnabled();
    await press('Email me a code instead');
    await screen.findByText('Maximum attempts reached');
  });

  test('shows no success if a push message opened it without an address', async () => {
    const props = { route: { params: {} } } as ScreenProps<'ProfileResetEmailSent'>;
    await expect(renderScreen(<ProfileResetEmailSentScreen {...props} />)).rejects.toThrow(
      'no address',
    );
  });

  const showNewPassword = (verified = user) => {
    const props = {
      route: { params: { user: verified } },
    } as ScreenProps<'ProfileResetSetPassword'>;
    return renderScreen(<ProfileResetSetPasswordScreen {...props} />, { routeName: 'MainTabs' });
  };
  const openLink = (email: string, visitor: typeof user | null = user) => {
    const props = {
      route: { params: { token: email, email } },
    } as ScreenProps<'ProfileResetVerify'>;
    return renderScreen(<ProfileResetVerifyScreen {...props} />, { user: visitor });
  };

  test('takes a new password only from the user whom a code has verified', async () => {
    const navigate = jest.spyOn(navigation, 'navigate').mockImplementation();
    answerWith(apiClient, ({ body }) => ({ body: { user: body } }));
    await verifyResetToken('12345678', 'kai@festival.example');
    for (const verified of [user, { ...user, email: 'kai@festival.example' }]) {
      await showNewPassword(verified);
      expect(screen.queryByRole('button', { name: 'Confirm' })).toBeNull();
      expect(navigate).toHaveBeenLastCalledWith('Profile');
      await screen.unmount();
    }
    await verifyResetToken('12345678', user.email.toUpperCase());
    await showNewPassword();
    expect(screen.getByRole('button', { name: 'Confirm' })).toBeTruthy();
  });

  test('does not spend the link of another account', async () => {
    const sent = answerWith(apiClient, () => ({ status: 401 }));
    await openLink('kai@festival.example');
    expect(await screen.findByText('Wrong Account')).toBeTruthy();
    await screen.unmount();
    await openLink(user.email, null);
    expect(screen.getByRole('button', { name: 'Sign In or Sign Up' })).toBeTruthy();
    expect(sent).toEqual([]);
    await screen.unmount();

    await openLink(user.email.toUpperCase());
    await waitFor(() => expect(sent).toHaveLength(1), { timeout: 5000 });
  });

  test.each([
    ['the sign-in fails', { success: true }],
    ['the tokens cannot be stored', { tokens: { access_token: makeToken(3600) } }],
  ])('reports an accepted password as set although %s', async (_case, body) => {
    answerWith(apiClient, () => ({ body: { user } }));
    await verifyResetToken('12345678', user.email);
    answerWith(apiClient, ({ url }) =>
      url.includes('reset-password') ? { body } : { status: 500 },
    );
    const write = jest.spyOn(storage, 'setItemAsync').mockRejectedValue(new Error('Disk full'));
    await showNewPassword();
    for (const label of ['Password', 'Re-enter Password']) {
      await fireEvent.changeText(screen.getByLabelText(label), 'Harbour-99');
    }
    await waitFor(() => expect(screen.getByRole('button', { name: 'Confirm' })).toBeEnabled());
    await press('Confirm');
    expect(await screen.findByText(/Password was set but/)).toBeTruthy();
    expect(screen.getByText('Something went wrong')).toBeTruthy();
    write.mockRestore();
  });
});

describe('the debug tools', () => {
  const [accessToken, refreshToken] = [makeToken(-90), makeRefreshToken()];
  const SECRET = new RegExp(
    [...accessToken.split('.').slice(0, 2), 'refresh-', 'Lantern'].join('|'),
  );

  beforeEach(() => {
    diagnosticsService.clearLogs();
    diagnosticsService.addLog('warn', `Bearer ${accessToken}`, [
      { refreshToken, password: 'Lantern-88' },
    ]);
  });

  test('are not available in a release build, not even by a push message', async () => {
    await showProfile();
    await screen.findByText('Contact Support');
    expect(screen.queryByText(/Debug/)).toBeNull();
    await renderScreen(<DebugDiagnosticsScreen />);
    expect(screen.queryByText(/Diagnostics/)).toBeNull();
  });

  test('show the state of the tokens, but no part of them', async () => {
    Object.assign(ENV, { SHOW_DEBUG_INFO: true });
    await storage.setItemAsync(STORAGE_KEYS.ACCESS_TOKEN, accessToken);
    await storage.setItemAsync(STORAGE_KEYS.REFRESH_TOKEN, refreshToken);
    await storage.setItemAsync(STORAGE_KEYS.USER_DATA, JSON.stringify(user));
    await showProfile();
    await press(/Debug Tokens/);
    expect(
      await screen.findByText(/❌ Expired.*left: -\d min.*60 chars.*Mei Lam.*: VALID/),
    ).not.toHaveTextContent(SECRET);
    await press('Copy Info');
    expect(console.log).toHaveBeenLastCalledWith(
      '📋 Token Debug Info:',
      expect.not.stringMatching(/mei/i),
    );
  });

  test('share a report without secrets, and clear its log', async () => {
    Object.assign(ENV, { SHOW_DEBUG_INFO: true });
    const share = jest.spyOn(sharing, 'shareText').mockResolvedValue();
    await renderScreen(<DebugDiagnosticsScreen />);
    await press('Share');
    expect(share.mock.lastCall?.[1]).toContain('WARN: Bearer ***');
    expect(share.mock.lastCall?.[1]).not.toMatch(SECRET);
    await press('Clear');
    await press('Clear');
    expect(
      await screen.findByText(/^0 logs captured/, { includeHiddenElements: true }),
    ).toBeTruthy();
  });

  test('export the last five minutes without secrets, by mail where no file can be shared', async () => {
    diagnosticsService.logs.unshift({
      timestamp: '2020-01-01T00:00:00.000Z',
      level: 'info',
      message: 'Old',
    });
    jest.spyOn(sharing, 'canShareFiles').mockResolvedValue(false);
    jest.spyOn(links, 'canOpenLink').mockResolvedValue(true);
    const open = jest.spyOn(links, 'openLink').mockResolvedValue();
    await exportDebugLogs();
    const mail = decodeURIComponent(open.mock.lastCall?.[0] ?? '');
    expect(mail).toMatch(
      /Log Count: {4}1 \(of 2 total\)\n=+\n\[[\d:.]{12}\] WARN {2}Bearer \*\*\*\n {7}DATA: /,
    );
    expect(mail).not.toMatch(SECRET);
  });
});
