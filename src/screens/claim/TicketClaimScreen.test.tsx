import { act, fireEvent, screen } from '@testing-library/react-native';

import { queryClient } from '../../config/queryClient';
import { QUERY_KEYS } from '../../config/queryKeys';
import * as routing from '../../routing/navigationRef';
import { apiClient } from '../../services/api/apiClient';
import * as paymentFlow from '../../services/payments/paymentFlow';
import {
  answerWith,
  type FakeAnswer,
  heldAnswer,
  type SentRequest,
  UNKNOWN_OUTCOMES,
} from '../../testing/fakeBackEnd';
import { MEI, renderScreen } from '../../testing/renderScreen';
import { tapTwice } from '../../testing/tapTwice';
import { TicketClaimScreen } from './TicketClaimScreen';

jest.mock('../../routing/navigationRef', () => ({
  ...jest.requireActual('../../routing/navigationRef'),
  resetRoot: jest.fn(),
}));
jest.mock('../../services/payments/paymentFlow');

const data = (payload: unknown) => ({ body: { success: true, data: payload } });
const claim = (ticketGuid: string, fields: object = {}) => ({
  ticketGuid,
  humanReadableId: ticketGuid,
  status: 'issued',
  claim_token: 'ab12',
  ...fields,
});
const sentClaim = (ticketGuid: string, fields: object = {}) =>
  claim(ticketGuid, { status: 'claimed', intended_holder_sub: MEI.id, ...fields });
const offer = (ticketGuid: string, status = 'pending') => ({
  ticketGuid,
  ticketNumber: ticketGuid,
  status,
  sender: { firstName: 'Ken' },
});

/** The answers by a part of the path; the first match is used. */
let answers: Record<string, FakeAnswer | Promise<FakeAnswer>>;
let sent: SentRequest[];
const callsOf = (piece: string) => sent.filter(({ url }) => url.endsWith(piece));

const pass = (milliseconds = 0) => act(() => jest.advanceTimersByTimeAsync(milliseconds));
async function press(name: string) {
  await fireEvent.press(screen.getAllByRole('button', { name }).at(-1)!);
  await pass();
}
const tick = () => fireEvent.press(screen.getByRole('checkbox'));
const shownTicket = () => String(screen.getByText(/^TICKET #/).props.children).slice(8);

async function open(params: object, given: typeof answers) {
  answers = given;
  await renderScreen(<TicketClaimScreen />, { params, user: { ...MEI, _sfId: 'sf-mei' } });
  await pass();
}

beforeEach(() => {
  jest.useFakeTimers();
  jest.clearAllMocks();
  jest.spyOn(console, 'error').mockImplementation();
  jest.spyOn(console, 'warn').mockImplementation();
  sent = answerWith(apiClient, ({ url }) => {
    const piece = Object.keys(answers).find((key) => url.includes(key));
    return piece === undefined ? data([]) : answers[piece];
  });
});
afterEach(() => jest.useRealTimers());

const LINK = { token: 'ab12' };

test.each([
  [{}, {}, 'No claim token provided.'],
  [{ mode: 'cancel-transfer' }, {}, /^Could not load ticket data/],
  [LINK, { validate: { body: { exists: false } } }, /^All tickets have already/],
  [LINK, { validate: { body: { status: 'activated' } } }, /^All tickets have already/],
  [LINK, { 'pending-claims': data([claim('A', { grant_key: 'g' })]) }, /^No claimable tickets/],
  [LINK, { 'pending-claims': { body: {} } }, /connect/i],
  [{ ticketGuid: 'A' }, { '/offer/': data(offer('A', 'expired')) }, /^The sender still has/],
  [{ ticketGuid: 'A' }, { '/offer/': data(offer('A', 'declined')) }, 'Transfer unavailable'],
])('%j with %j shows an error: %s', async (params, given, message) => {
  await open(params, given);
  expect(screen.getByText(message)).toBeTruthy();
});

test('the screen can be closed while it loads', async () => {
  await open({ ticketGuid: 'A' }, { 'pending-claims': new Promise(() => undefined) });
  await press('Close');
  expect(routing.resetRoot).toHaveBeenCalledWith('Home');
});

test('only tickets that the visitor can claim are in the queue, and accepted terms are for one only', async () => {
  const claims = [
    claim('A'),
    claim('B', { grant_key: 'g' }),
    claim('C', { origin_ticket_guid: 'A' }),
    claim('D', { requiresReservation: true }),
    claim('E', { isRSVPEvent: true }),
    claim('F', { intended_holder_sub: 'ken' }),
    claim('G', { intended_holder_sub: 'sf-mei' }),
    claim('H', { claim_token: '' }),
  ];
  await open(LINK, { validate: undefined, 'pending-claims': data(claims) });
  expect(screen.getByText('Ticket 1 out of  2')).toBeTruthy();
  await tick();
  await press('Next');
  expect(shownTicket()).toBe('G');
  expect(screen.getByRole('button', { name: 'Claim for Myself' })).toBeDisabled();
});

test('a link that a newer one has replaced shows what still waits', async () => {
  const given = { validate: { body: { exists: false } }, 'pending-claims': data([sentClaim('A')]) };
  await open(LINK, given);
  expect(shownTicket()).toBe('A');
});

test('a claimed ticket isn’t shown again while the back end still lists it', async () => {
  await open(LINK, { 'pending-claims': data([claim('A'), claim('B')]) });
  await tick();
  await press('Claim for Myself');
  expect(shownTicket()).toBe('B');
  expect(screen.queryByText(/out of/)).toBeNull();
});

test('an offer that isn’t in the list of claims stays first while it is pending', async () => {
  await open(
    { ticketGuid: 'X' },
    {
      'pending-claims': data([sentClaim('A')]),
      'pending-offers': data([offer('A'), offer('X')]),
      '/offer/': data(offer('X')),
    },
  );
  const turnAndReturn = async () => {
    await press('Next');
    await press('Previous');
  };
  expect([shownTicket(), screen.getByText('From Ken')]).toContain('X');

  answers['pending-offers'] = undefined;
  await turnAndReturn();
  expect(shownTicket()).toBe('X');
  expect(screen.getByRole('button', { name: 'Accept' })).toBeEnabled();

  answers['pending-offers'] = data([offer('A')]);
  await press('Next');
  expect(shownTicket()).toBe('A');
  expect(screen.queryByText(/out of/)).toBeNull();
});

const refusal = (status: number, message?: string) => ({ status, body: { message } });

test.each<readonly [FakeAnswer, string, string | RegExp]>([
  [refusal(404), 'claimed', 'Ticket added'],
  [refusal(400, 'No pending tickets found'), 'claimed', 'Ticket added'],
  [refusal(502, 'Upstream said 404.'), 'claimed', 'Ticket added'],
  [refusal(409, 'Ticket SG-14040 is blocked'), 'claimed', 'Ticket SG-14040 is blocked'],
  [{ status: 404, body: '<html>Not found</html>' }, 'claimed', 'Oops!'],
  [{ body: {} }, 'claimed', 'Oops!'],
  ...UNKNOWN_OUTCOMES.map((answer) => [answer, 'claimed', 'Oops!'] as const),
])('a claim answered with %j, of an offer that is %s: %s', async (confirm, status, shown) => {
  const given = { 'pending-claims': data([sentClaim('A')]), '/offer/': data(offer('A', status)) };
  await open({ ticketGuid: 'A' }, { ...given, confirm });
  await tapTwice('Accept');
  await pass();
  expect(screen.getByText(shown)).toBeTruthy();
  expect(callsOf('confirm')).toHaveLength(1);
});

test.each<readonly [FakeAnswer, string | RegExp]>([
  [data(offer('A', 'expired')), /^The sender still has the ticket/],
  [data(offer('A', 'withdrawn')), /^The sender cancelled it/],
  [data(offer('A', 'declined')), 'Transfer unavailable'],
  [data(offer('A', 'pending')), 'Transfer unavailable'],
  [refusal(404), /^The sender cancelled it/],
  [{ status: 404, body: '<html>Not found</html>' }, 'An unexpected error occurred'],
  [undefined, /connect/i],
  [refusal(403, 'Not your offer'), 'Not your offer'],
])(
  'a claim answered with 404, with the offer request answered by %j, adds no ticket',
  async (read, why) => {
    const refresh = jest.spyOn(queryClient, 'invalidateQueries');
    const given = { 'pending-claims': data([sentClaim('A')]), '/offer/': read };
    await open({ ticketGuid: 'A' }, { ...given, confirm: refusal(404) });
    await press('Accept');
    expect(screen.getByText(why)).toBeTruthy();
    expect(refresh).toHaveBeenCalledWith({ queryKey: QUERY_KEYS.ticketsRoot });
  },
);

test('the wallet opens only once after several presses', async () => {
  await open({ ticketGuid: 'A' }, { 'pending-claims': data([sentClaim('A')]) });
  await press('Accept');
  await press('View Now');
  await press('Close');
  await pass(300);
  expect(jest.mocked(routing.resetRoot).mock.calls).toEqual([['Wallet']]);
});

test('a failed decline keeps the card open', async () => {
  const decline = { body: { success: false, message: 'Too late' } };
  await open({ ticketGuid: 'A' }, { 'pending-claims': data([sentClaim('A')]), decline });
  await press('Decline');
  await press('Decline');
  expect(screen.getByText('Too late')).toBeTruthy();
  await press('OK');
  expect(screen.getByRole('button', { name: 'Accept' })).toBeEnabled();
});

describe('a handling fee', () => {
  const payment = { paymentId: 'p', paymentIntentId: 'i', clientSecret: 's' };
  const sheet = jest.mocked(paymentFlow.presentEntirePaymentFlow);

  const created = (fields: object) => data({ fee: { amountInCents: 5000 }, ...fields });

  async function payFirstOfTwo(status: string, creation: (typeof answers)[string]) {
    sheet.mockResolvedValue({ status: 'success', source: 'sdk' });
    await open(LINK, {
      'pending-claims': data(['A', 'B'].map((guid) => sentClaim(guid, { is_b2b: true }))),
      '/p/status': data({ status }),
      'transfer-fee-payment': creation,
      'transfer-fee': data({ fee: '50.00', willChargeFee: true, feeBps: 500 }),
    });
    expect(screen.queryByTestId('claim-card')).toBeNull();
    await tick();
    await press('Proceed');
    await tapTwice('Pay Now');
    await pass(60_000);
    expect(callsOf('transfer-fee-payment')).toHaveLength(1);
  }

  test('is paid for one ticket, and the next one has its own', async () => {
    await payFirstOfTwo('SUCCEEDED', created({ payment }));
    expect(sheet).toHaveBeenCalledWith(expect.objectContaining({ amount: 50, currency: 'HKD' }));
    await press('Accept');
    expect(screen.getByRole('button', { name: 'Proceed' })).toBeDisabled();
    expect(callsOf('confirm')).toMatchObject([{ body: { ticketGuid: 'A' } }]);
  });

  test('that is paid after the screen was closed still claims the ticket', async () => {
    const creation = heldAnswer();
    await payFirstOfTwo('SUCCEEDED', creation.answer);
    await screen.unmount();
    creation.give(created({ payment }));
    await pass(60_000);
    expect(callsOf('confirm')).toMatchObject([{ body: { ticketGuid: 'A' } }]);
    expect(routing.resetRoot).not.toHaveBeenCalled();
  });

  test('that is no longer due opens no payment sheet', async () => {
    await payFirstOfTwo('PENDING', created({ feeRequired: false }));
    expect([sheet.mock.calls.length, shownTicket()]).toEqual([0, 'B']);
  });

  test.each<readonly [string, FakeAnswer, string]>([
    ['FAILED', created({ payment }), 'Payment Cancelled'],
    ['PENDING', created({ payment }), 'Processing Timeout'],
    ['SUCCEEDED', created({}), 'Payment intent data missing from server response'],
    ...UNKNOWN_OUTCOMES.map((answer) => ['SUCCEEDED', answer, 'Payment Error'] as const),
  ])('that is %s with %j claims nothing: %s', async (status, creation, alert) => {
    await payFirstOfTwo(status, creation);
    expect(screen.getByText(alert)).toBeTruthy();
    expect(callsOf('confirm')).toEqual([]);
    await press('OK');
    expect(screen.getByRole('button', { name: 'Pay Now' })).toBeEnabled();
  });
});
