import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { AppState } from 'react-native';

import { queryClient } from '../../config/queryClient';
import { QUERY_KEYS } from '../../config/queryKeys';
import { cacheStorage } from '../../platform/storage';
import { apiClient } from '../../services/api/apiClient';
import { mapEventToTicket } from '../../services/tickets/ticketRecord';
import { ticketsService } from '../../services/tickets/ticketsService';
import { answerWith } from '../../testing/fakeBackEnd';
import { renderScreen } from '../../testing/renderScreen';
import { TicketsScreen } from './TicketsScreen';

const item = (ticketGuid: string, status = 'active') => ({
  ticketGuid,
  status,
  eventTitle: `Ticket ${ticketGuid}`,
});

async function answerList(...upcoming: object[]) {
  answerWith(apiClient, () => ({ body: { upcoming, results: [] } }));
  await act(() => queryClient.invalidateQueries({ queryKey: QUERY_KEYS.ticketsRoot }));
}

beforeEach(async () => {
  await cacheStorage.deleteItemAsync('v3_user_ticket_list');
  jest.spyOn(ticketsService, 'refreshTicketQR').mockResolvedValue({
    qrCode: 'CODE',
    qrExpiryDate: new Date(Date.now() + 300_000).toISOString(),
    queueNumber: '7',
  });
});

test('the stored list is shown while the request runs', async () => {
  await cacheStorage.setItemAsync(
    'v3_user_ticket_list',
    JSON.stringify([mapEventToTicket(item('held'))]),
  );
  jest.spyOn(ticketsService, 'getMyTickets').mockReturnValueOnce(new Promise(() => undefined));
  await renderScreen(<TicketsScreen />);
  expect(await screen.findByText('Ticket held')).toBeTruthy();
});

test('the details follow the list, and the enlarged code of a used ticket closes', async () => {
  await answerList(item('a'));
  await renderScreen(<TicketsScreen />);
  await fireEvent.press(await screen.findByTestId('ticket-item'));
  await fireEvent.press(screen.getByTestId('ticket-qr-header'));
  await fireEvent.press(await screen.findByTestId('qr-code'));
  expect(screen.getByText('Scan QR Code')).toBeTruthy();

  await answerList(item('a', 'used'));
  await waitFor(() => expect(screen.queryByText('Scan QR Code')).toBeNull());
  expect(screen.queryByText(/^active$/i)).toBeNull();
});

test('a ticket that was bought elsewhere appears on the return to the app', async () => {
  const watch = jest.spyOn(AppState, 'addEventListener');
  await answerList();
  await renderScreen(<TicketsScreen />);
  expect(await screen.findByText('No tickets yet')).toBeTruthy();

  answerWith(apiClient, () => ({ body: { upcoming: [item('new')], results: [] } }));
  await act(() => watch.mock.calls.forEach(([, report]) => report('active')));
  expect(await screen.findByText('Ticket new')).toBeTruthy();
});

test('a network failure shows the app’s own message, not the HTTP client’s', async () => {
  jest.spyOn(console, 'error').mockImplementation();
  answerWith(apiClient, () => undefined);
  await renderScreen(<TicketsScreen />);
  expect(await screen.findByText(/^Connection issue/)).toBeTruthy();
});
