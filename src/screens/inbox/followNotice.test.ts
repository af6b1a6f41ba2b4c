import { navigate } from '../../routing/navigationRef';
import { eventsService } from '../../services/events/eventsService';
import { followNotice } from './followNotice';

jest.mock('../../routing/navigationRef');

const AUTOCLAIM = { screen: 'Wallet', notificationType: 'ticket-autoclaim' };
const wallet = (initialTab: string) => [['Wallet', expect.objectContaining({ initialTab })]];

test.each([
  [
    { screen: 'TransferAccept', params: '{"ticketGuid":"g"}' },
    [['TicketClaim', { ticketGuid: 'g' }]],
  ],
  [{ screen: 'FAQ', notificationType: 'ticket-transfer-offer' }, []],
  [
    { screen: 'DiscoverSuccess', params: { outcome: 'failed' } },
    [['DiscoverSuccess', { outcome: 'failed' }]],
  ],
  [
    { screen: 'PricingExpired', params: { declined: true } },
    [['PricingExpired', { declined: true }]],
  ],
  [{ ...AUTOCLAIM, params: { eventId: 7 } }, wallet('bookings')],
  [{ ...AUTOCLAIM, eventId: 'never answered' }, wallet('tickets')],
])('the notice %j leads to %j within three seconds', async (metadata, expected) => {
  jest.useFakeTimers();
  jest.mocked(navigate).mockClear();
  jest.spyOn(console, 'warn').mockImplementation();
  jest
    .spyOn(eventsService, 'getEventById')
    .mockImplementation(
      (id) => new Promise((answer) => id === '7' && answer({ eventType: 'InviteOnly' } as never)),
    );

  void followNotice(metadata, () => true);
  await jest.advanceTimersByTimeAsync(3000);
  expect(jest.mocked(navigate).mock.calls).toEqual(expected);
});
