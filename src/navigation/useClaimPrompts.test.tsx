/*
 * Runs the claim prompts together with the auto-claim notice under a simulated user and back end.
 * Navigation is mocked, so its recorded calls show which offers were opened. The fake clock covers
 * both the 700 ms that the hook waits before it asks for offers and the 100 ms that each answer
 * takes. Session, dismissed offers and mocks live outside the components and are therefore reset
 * before each test.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';

import * as routing from '../routing/navigationRef';
import { TicketAutoclaimSuccessModal } from '../screens/claim/TicketAutoclaimSuccessModal';
import { apiClient } from '../services/api/apiClient';
import {
  dismissPendingTransferOffer,
  isPendingTransferPresentationSettled,
  resetDismissedTransferOffers,
} from '../services/claim/pendingTransferPresentation';
import { sanityService } from '../services/content/sanityService';
import type { SessionUser } from '../services/session/sessionUser';
import { startNewSession } from '../services/session/storedSession';
import { answerWith, type SentRequest } from '../testing/fakeBackEnd';
import { MEI, TestProviders } from '../testing/renderScreen';
import { handleAutoclaimLink, handleClaimMessage } from './claimIntake';
import { useClaimPrompts } from './useClaimPrompts';

jest.mock('../routing/navigationRef', () => ({
  navigationRef: { isReady: () => true },
  getCurrentRouteName: jest.fn(),
  navigate: jest.fn(),
  openWallet: jest.fn(),
}));
const { navigate, openWallet, getCurrentRouteName } = jest.mocked(routing);

/**
 * The hook itself renders nothing, so the notice is mounted beside it to make auto-claims visible.
 */
function Root() {
  useClaimPrompts();
  return <TicketAutoclaimSuccessModal />;
}
const app = (user: SessionUser | null, intendedUrl: string | null = null) => (
  <TestProviders user={user} session={{ intendedUrl }}>
    <Root />
  </TestProviders>
);
async function changeUser(user: SessionUser | null) {
  startNewSession();
  await screen.rerender(app(user));
}

/**
 * The asynchronous variant also lets promises settle between timers, which a delayed answer needs
 * before the hook can act on it.
 */
const pass = (milliseconds: number) => act(() => jest.advanceTimersByTimeAsync(milliseconds));
const announce = (query: string) =>
  act(() => void handleAutoclaimLink(`roruvuveva://tickets/autoclaim?${query}`));
/**
 * The second argument of each `navigate` call is the route's parameters, here the ticket that was
 * offered.
 */
const openedOffers = () => navigate.mock.calls.map(([, params]) => params);

/**
 * The expired offer comes first, so a test would notice if the first offer were taken regardless
 * of its status.
 */
const OFFERS = [
  { ticketGuid: 'old', status: 'expired' },
  { ticketGuid: 'a', status: 'pending' },
  { ticketGuid: 'b', status: 'pending' },
];
let sent: SentRequest[];

beforeEach(() => {
  jest.useFakeTimers();
  jest.clearAllMocks();
  startNewSession();
  resetDismissedTransferOffers();
  // Set again each time, because `clearAllMocks` forgets calls but keeps the return value that an
  // earlier test chose.
  getCurrentRouteName.mockReturnValue('HomeScreen');
  jest
    .spyOn(sanityService, 'getSubEventByBookingId')
    .mockImplementation(async (id) => (id === '7' ? ({ title: 'Night Tide' } as never) : null));
  sent = answerWith(apiClient, async ({ url }) => {
    await new Promise((resolve) => setTimeout(resolve, 100));
    // Any request other than the one for offers receives the booking data, so the booking's id of
    // 7 leads to the title above.
    const data = url.endsWith('pending-offers') ? OFFERS : { id: 7, eventType: 'InviteOnly' };
    return { body: { success: true, data } };
  });
});
afterEach(() => jest.useRealTimers());

test('a dismissed offer is not shown again until the next sign-in', async () => {
  dismissPendingTransferOffer('a');
  await render(app(MEI));
  // Unsettled as soon as the hook has mounted, well before the request goes out.
  expect(isPendingTransferPresentationSettled()).toBe(false);
  // Covers the 700 ms delay and the 100 ms answer, with 100 ms to spare.
  await pass(900);
  expect(isPendingTransferPresentationSettled()).toBe(true);
  // Signing out clears the dismissals, so the next sign-in offers `a`, which comes before `b` in
  // the list.
  await changeUser(null);
  await changeUser(MEI);
  await pass(900);
  expect(openedOffers()).toEqual([{ ticketGuid: 'b' }, { ticketGuid: 'a' }]);
});

test.each([
  ['signed out', () => changeUser(null)],
  ['opened a claim', async () => void getCurrentRouteName.mockReturnValue('TicketClaim')],
])('no offer opens for a visitor who has %s while the request ran', async (_case, meanwhile) => {
  await render(app(MEI));
  // Stops between the request at 700 ms and its answer at 800 ms, so the change happens while the
  // request is under way.
  await pass(750);
  await meanwhile();
  await pass(900);
  // The one request was sent, yet its offer is dropped, and the state must still become settled.
  expect([sent.length, openedOffers(), isPendingTransferPresentationSettled()]).toEqual([
    1,
    [],
    true,
  ]);
});

test('a pending link takes precedence over offers', async () => {
  await render(app(MEI, '/pricing/session/1'));
  await pass(900);
  expect([sent, isPendingTransferPresentationSettled()]).toEqual([[], true]);
});

test('the newest auto-claim notice waits for the sign-in, and offers wait for the notice', async () => {
  await render(app(null));
  await announce('eventId=6');
  // Replaces the first notice. The name in the link must not be shown: the expected title is the
  // one looked up for event 7.
  await announce('eventName=Forged&eventId=7&inboxId=in&notificationId=push');
  expect(screen.queryByText('View Now')).toBeNull();

  await changeUser(MEI);
  await pass(900);
  expect(screen.getByText(/^Your Night Tide tickets/)).toBeTruthy();
  // While the notice is open, not even the request for offers is sent, and the state stays
  // unsettled.
  expect([sent, isPendingTransferPresentationSettled()]).toEqual([[], false]);

  await fireEvent.press(screen.getByText('View Now'));
  await pass(900);
  expect(openWallet.mock.calls).toEqual([['bookings']]);
  // The inbox id, not the notification id, names the message that is marked as read.
  expect(sent.filter(({ method }) => method === 'patch')).toMatchObject([
    { url: '/api/notifications/inbox/in/read' },
  ]);
  expect(openedOffers()).toEqual([{ ticketGuid: 'a' }]);
});

test('a sign-out removes an auto-claim notice', async () => {
  await render(app(MEI));
  await act(() => void handleClaimMessage({ notificationType: 'ticket-autoclaim' }, {}));
  expect(screen.getByText(/^Your tickets are now/)).toBeTruthy();
  await changeUser(null);
  // Signing in again must not bring the notice back, which shows that it was discarded rather than
  // just hidden.
  await changeUser(MEI);
  expect(screen.queryByText('View Now')).toBeNull();
});
