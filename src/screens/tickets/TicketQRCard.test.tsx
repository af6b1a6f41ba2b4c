import { act, fireEvent, screen } from '@testing-library/react-native';
import { AppState, type AppStateStatus } from 'react-native';

import * as blur from '../../platform/blur';
import { mapEventToTicket, type WalletTicket } from '../../services/tickets/ticketRecord';
import { ticketsService } from '../../services/tickets/ticketsService';
import { renderScreen } from '../../testing/renderScreen';
import { TicketQRCard } from './TicketQRCard';

jest.mock('../../platform/blur', () => ({ __esModule: true, canBlur: true }));

const TICKET = mapEventToTicket({
  ticketGuid: 'guid',
  humanReadableId: 'SG-1',
  ticketType: 'Day 1',
  status: 'active',
  queueNumber: 7,
});

const refresh = jest.spyOn(ticketsService, 'refreshTicketQR');
const check = jest.spyOn(ticketsService, 'checkTicketStatus');
let changeAppState: (state: AppStateStatus) => void;

beforeEach(() => {
  jest.useFakeTimers();
  const listeners = new Set<(state: AppStateStatus) => void>();
  jest.spyOn(AppState, 'addEventListener').mockImplementation((_type, listener) => {
    listeners.add(listener);
    return { remove: () => void listeners.delete(listener) } as never;
  });
  changeAppState = (state) => listeners.forEach((listener) => listener(state));
  check.mockReset().mockResolvedValue('issued');
  refresh.mockReset().mockImplementation(async () => ({
    qrCode: `CODE ${refresh.mock.calls.length}`,
    qrExpiryDate: new Date(Date.now() + 300_000).toISOString(),
    queueNumber: '7',
  }));
});
afterEach(() => jest.useRealTimers());

const pass = (seconds: number) => act(() => jest.advanceTimersByTimeAsync(seconds * 1000));

async function openCard(ticket: WalletTicket = TICKET) {
  await renderScreen(<TicketQRCard ticket={ticket} />);
  await fireEvent.press(screen.getByRole('button'));
  await pass(0);
}

test('a code counts down and is renewed when it expires', async () => {
  await openCard();
  expect(screen.getByText('Mei Lam - #SG-1')).toBeTruthy();
  expect(screen.getByText('Reloads in 05:00')).toBeTruthy();
  await pass(61);
  expect(screen.getByText('Reloads in 03:59')).toBeTruthy();
  await pass(239);
  await pass(0);
  expect(refresh).toHaveBeenCalledTimes(2);
  expect(screen.getByText('Reloads in 05:00')).toBeTruthy();
});

test('the countdown continues while the phone sleeps', async () => {
  await openCard();
  changeAppState('background');
  jest.setSystemTime(Date.now() + 100_000);
  await act(() => changeAppState('active'));
  expect(screen.getByText('Reloads in 03:20')).toBeTruthy();

  jest.setSystemTime(Date.now() + 900_000);
  await act(() => changeAppState('active'));
  await pass(0);
  expect(refresh).toHaveBeenCalledTimes(2);
  expect(screen.getByText('Reloads in 05:00')).toBeTruthy();
});

test('a code is replaced at once when the phone’s clock was set back, even in a collapsed card', async () => {
  await openCard();
  jest.setSystemTime(Date.now() - 3600_000);
  await pass(1);
  await pass(0);
  expect(refresh).toHaveBeenCalledTimes(2);
  expect(screen.getByText('Reloads in 05:00')).toBeTruthy();

  await fireEvent.press(screen.getByTestId('ticket-qr-header'));
  jest.setSystemTime(Date.now() - 3600_000);
  await fireEvent.press(screen.getByTestId('ticket-qr-header'));
  await pass(0);
  expect(refresh).toHaveBeenCalledTimes(3);
  expect(screen.getByText('Reloads in 05:00')).toBeTruthy();
});

test('an expired code is hidden, however long the next one takes', async () => {
  await openCard();
  await fireEvent.press(screen.getByTestId('qr-code'));
  expect(screen.getAllByTestId('qr-code')).toHaveLength(2);
  refresh.mockReturnValueOnce(new Promise(() => undefined));
  await pass(301);
  expect(screen.getByText('Scan QR Code')).toBeTruthy();
  expect(screen.queryByTestId('qr-code')).toBeNull();
});

test.each([
  [new Error('Network Error'), 'Could not load QR code'],
  [{ response: { status: 401 } }, 'Session expired. Please log in again.'],
  [{ code: 'TOKEN_EXPIRED' }, 'Session expired. Please log in again.'],
])('after %p no code is shown until a tap loads a new one', async (failure, message) => {
  jest.spyOn(console, 'error').mockImplementation();
  await openCard();
  refresh.mockRejectedValueOnce(failure);
  await pass(301);
  expect(screen.queryByTestId('qr-code')).toBeNull();

  await fireEvent.press(screen.getByText(message));
  await pass(0);
  expect(screen.getByTestId('qr-code')).toBeTruthy();
});

test('the scan status is polled often at first, then less, and not after the app was in the background', async () => {
  await openCard();
  const calls: number[] = [];
  for (let second = 1; second <= 64; second += 1) {
    await pass(1);
    if (check.mock.calls.length > calls.length) calls.push(second);
  }
  expect(calls).toEqual([3, 8, 13, 18, 23, 28, 48, 63]);

  changeAppState('background');
  changeAppState('active');
  await pass(60);
  expect(check).toHaveBeenCalledTimes(calls.length);
});

test('a scanned code shows a check mark, and polling stops', async () => {
  await openCard();
  await fireEvent.press(screen.getByTestId('qr-code'));
  check.mockResolvedValue('REDEEMED');
  await pass(4);
  expect(screen.getByText('✓ Scanned')).toBeTruthy();
  await pass(60);
  expect(check).toHaveBeenCalledTimes(1);

  await screen.rerender(<TicketQRCard ticket={{ ...TICKET, status: 'used' }} />);
  expect(screen.getByText('✓ Scanned')).toBeTruthy();
});

test.each([true, false])(
  'a used ticket shows no valid code; the phone can blur: %s',
  async (canBlur) => {
    Object.assign(blur, { canBlur });
    await openCard({ ...TICKET, status: 'used' });
    await pass(10);
    expect(screen.getByText('USED')).toBeTruthy();
    expect(screen.queryByTestId('qr-code', { includeHiddenElements: true }) !== null).toBe(canBlur);
    expect(refresh).not.toHaveBeenCalled();
    expect(check).not.toHaveBeenCalled();
  },
);
