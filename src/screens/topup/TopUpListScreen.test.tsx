/*
 * Tests the upgrade list and the shortcut that leads to it, with the services and the navigation
 * replaced by spies. The list tests render the whole screen with a real cart and act through its
 * buttons, so they cover the card check, the cart and the checkout together. The shortcut tests
 * run only the hook, inside the same cart provider, and look at the route it opens and the ticket
 * it leaves in the cart.
 */
import { act, fireEvent, renderHook, screen } from '@testing-library/react-native';
import type { PropsWithChildren } from 'react';

import { useOpenUpgrades } from '../../components/commerce/useOpenUpgrades';
import type { ScreenProps } from '../../routing/appRoutes';
import * as routing from '../../routing/navigationRef';
import { sanityService } from '../../services/content/sanityService';
import { ticketsService } from '../../services/tickets/ticketsService';
import type { TopUp } from '../../services/topup/topUpRecord';
import { topUpService } from '../../services/topup/topUpService';
import { TopUpCartProvider, useTopUpCart } from '../../stores/TopUpCartStore';
import { renderScreen, TestProviders } from '../../testing/renderScreen';
import { upgrade } from '../../testing/sampleTopUps';
import { TopUpListScreen } from './TopUpListScreen';

/**
 * An active day ticket by default; `fields` comes last and can override any of the values.
 */
const ticket = (ticketGuid: string, fields: object = {}) => ({
  ticketGuid,
  ticketTypeId: 'DAY',
  status: 'active',
  visibleSubTicketTypeIds: [],
  ...fields,
});
/**
 * Makes an upgrade eligible for exactly one ticket, which is what the automatic assignment depends
 * on.
 */
const forDayTicket = { eligible_origin_tickets: [{ ticket_guid: 'day', tickettype_id: 'DAY' }] };

/**
 * Sets the user's tickets. The cast lets the mock return just the part of the response that the
 * tests need.
 */
const hold = (items: object[]) =>
  jest.spyOn(ticketsService, 'getMyTickets').mockResolvedValue({ data: { items } } as never);

/**
 * The spies must be in place before the screen renders and starts loading. The route has no
 * params, so the screen lists upgrades and gets no selected ticket.
 */
async function openList(topUps: TopUp[], tickets: object[] = []) {
  jest.spyOn(topUpService, 'fetchTopUps').mockResolvedValue(topUps);
  jest.spyOn(sanityService, 'getHiddenTopUpIds').mockResolvedValue(new Set());
  hold(tickets);
  const props = { route: {} } as ScreenProps<'TopUpList'>;
  await renderScreen(<TopUpListScreen {...props} />, { providers: [TopUpCartProvider] });
}

/**
 * Waits until the button exists, since the list and the card dialog appear only after asynchronous
 * work.
 */
const press = async (name: string | RegExp) =>
  fireEvent.press(await screen.findByRole('button', { name }, { timeout: 10_000 }));

let navigate: jest.SpyInstance;
// The mock stops real navigation and records the calls. It is set again for each test because the
// mocks are restored after each one.
beforeEach(() => {
  navigate = jest.spyOn(routing, 'navigate').mockImplementation();
});
afterEach(() => jest.restoreAllMocks());

// The quantity goes from 1 to 2, a second increase waits for its check, and a decrease brings the
// quantity to 1. The late pass of the check must not raise it again.
test('a decrease cancels an increase whose card check is running', async () => {
  const precheck = jest.spyOn(topUpService, 'precheckTopUp').mockResolvedValue();
  const conditions = [{ conditionId: 'card', type: 'card_bin', checkpoints: ['precheck'] }];
  await openList([upgrade('owl', { conditions })]);
  await press(/^Add to Cart/);
  await fireEvent.changeText(await screen.findByTestId('card-prefix-input'), '41111111');
  await press('Confirm');
  await press('Increase quantity');
  expect(screen.getByTestId('quantity-value')).toHaveTextContent('2');

  // The promise below runs its callback at once and stores its `resolve` here, so the test decides
  // when the check passes.
  let pass = () => {};
  precheck.mockReturnValue(new Promise((resolve) => (pass = resolve)));
  await press('Increase quantity');
  await press('Decrease quantity');
  await act(async () => pass());
  expect(precheck).toHaveBeenCalledTimes(3);
  expect(screen.getByTestId('quantity-value')).toHaveTextContent('1');
}, 30_000);

// The user's ticket list is empty here, so the guid at the checkout can only come from the
// upgrade's own eligible tickets.
test('an upgrade that fits only one ticket is assigned to it automatically', async () => {
  await openList([upgrade('front', forDayTicket)]);
  await press(/^Add to Cart/);
  await press('Checkout');
  expect(navigate).toHaveBeenCalledWith('TopUpCheckout', { originTicketGuid: 'day' });
});

// The upgrade fits only the ticket that is leaving, so the rules drop it and the list is empty
// because of the transfer.
test('the empty list is explained to a visitor whose only ticket is being transferred', async () => {
  await openList([upgrade('front', forDayTicket)], [ticket('day', { intendedHolderSub: 'ken' })]);
  expect(await screen.findByText('No ticket to upgrade')).toBeOnTheScreen();
});

const wrapper = (props: PropsWithChildren) => (
  <TestProviders providers={[TopUpCartProvider]} {...props} />
);

// Each row has the tickets, the route to open and the ticket that the cart should then hold. A
// used ticket doesn't count as a choice, so the second row still goes straight to the list.
test.each<[string, object[], string, string | null]>([
  ['no ticket', [], 'TopUpList', null],
  ['one active ticket', [ticket('old', { status: 'used' }), ticket('day')], 'TopUpList', 'day'],
  ['two', [ticket('day'), ticket('pass')], 'TopUpTicketSelect', null],
])('with %s the shortcut opens the right screen', async (_case, tickets, route, chosen) => {
  hold(tickets);
  // Both hooks run in one component under one provider, so the test reads the same cart that the
  // shortcut changes.
  const { result } = await renderHook(() => ({ open: useOpenUpgrades(), cart: useTopUpCart() }), {
    wrapper,
  });
  await act(() => result.current.open());
  // Comparing the whole list of routes also fails the test if the shortcut navigates twice.
  expect(navigate.mock.calls.map(([name]) => name)).toEqual([route]);
  expect(result.current.cart.originTicketGuid).toBe(chosen);
});

// The first read of the route gives one screen and later reads another, as if the visitor had
// moved on while the tickets were loading.
test('the shortcut opens nothing if the visitor has left the screen meanwhile', async () => {
  hold([ticket('day')]);
  jest
    .spyOn(routing, 'getCurrentRouteName')
    .mockReturnValueOnce('HomeScreen')
    .mockReturnValue('Wallet');
  const { result } = await renderHook(useOpenUpgrades, { wrapper });
  await act(() => result.current());
  expect(navigate).not.toHaveBeenCalled();
});
