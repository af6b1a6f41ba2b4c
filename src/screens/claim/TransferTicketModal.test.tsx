import { act, fireEvent, screen } from '@testing-library/react-native';
import { Keyboard } from 'react-native';

import { queryClient } from '../../config/queryClient';
import { QUERY_KEYS } from '../../config/queryKeys';
import { apiClient } from '../../services/api/apiClient';
import { mapEventToTicket } from '../../services/tickets/ticketRecord';
import { answerWith, type FakeAnswer, UNKNOWN_OUTCOMES } from '../../testing/fakeBackEnd';
import { renderScreen } from '../../testing/renderScreen';
import { tapTwice } from '../../testing/tapTwice';
import { TransferTicketModal } from './TransferTicketModal';

// 00:30 in Hong Kong, which is still the previous day in most time zones.
const TICKET = mapEventToTicket({
  ticketGuid: 'guid-0abc123',
  eventTitle: 'Night Tide',
  eventDate: '2026-03-04T16:30:00Z',
  is_b2b: true,
});
const form = (opening: number) => (
  <TransferTicketModal
    key={opening}
    ticket={TICKET}
    onClose={jest.fn()}
    onTransferComplete={jest.fn()}
  />
);

const FEE = { body: { data: { fee: '34.00', willChargeFee: true } } };
const SENT = { body: { success: true } };

function answering(fees: FakeAnswer[], transfers: (FakeAnswer | Promise<FakeAnswer>)[] = []) {
  return answerWith(apiClient, ({ url }) => {
    if (url.endsWith('transfer-fee')) return fees.shift();
    return url.endsWith('lookup') ? { status: 404 } : transfers.shift();
  });
}

const press = async (name: string) => fireEvent.press(await screen.findByRole('button', { name }));

async function submit() {
  await screen.findByRole('checkbox');
  const email = 'Tom@festival.example ';
  const typed = { 'First Name*': ' Tom', 'Last Name*': 'Yip', 'Email address*': email };
  for (const [label, text] of Object.entries({ ...typed, 'Re-enter Email address': email })) {
    await fireEvent.changeText(screen.getByLabelText(label), text);
  }
  await fireEvent.press(screen.getByRole('checkbox'));
  await tapTwice('Confirm Transfer');
}

beforeEach(() => jest.spyOn(console, 'error').mockImplementation());

test('an empty answer about the fee offers a retry; an empty form isn’t sent', async () => {
  const sent = answering([{ body: {} }, FEE]);
  await renderScreen(form(1));
  await press('Retry');
  await press('Confirm Transfer');
  expect(screen.getByText('HKD $34')).toBeTruthy();
  expect(screen.getByText('5/3 (THU) Night Tide')).toBeTruthy();
  expect(screen.getAllByText(/is required|must agree/)).toHaveLength(5);
  expect(sent).toHaveLength(2);
});

test('dragging the form hides the keyboard', async () => {
  const dismiss = jest.spyOn(Keyboard, 'dismiss');
  answering([FEE]);
  await renderScreen(form(1));
  await fireEvent(await screen.findByLabelText('First Name*'), 'scrollBeginDrag');
  expect(dismiss).toHaveBeenCalledTimes(1);
});

test('a retryable failure offers a retry', async () => {
  const sent = answering([FEE], [{ status: 503, body: { error: 'Busy', retryable: true } }, SENT]);
  await renderScreen(form(1));
  await submit();
  await press('Retry');
  expect(await screen.findByText('Ticket Transfer Sent')).toBeTruthy();
  expect(sent.at(-1)?.body).toEqual({
    ticketGuid: TICKET.ticketGuid,
    recipient: { firstName: 'Tom', lastName: 'Yip', email: 'tom@festival.example' },
  });
});

test.each(UNKNOWN_OUTCOMES)(
  'after %j there is no automatic retry, and the wallet refetches',
  async (answer) => {
    const sent = answering([FEE], [answer]);
    queryClient.setQueryData(QUERY_KEYS.ticketsRoot, []);
    await renderScreen(form(1));
    await submit();
    expect(await screen.findByText('Transfer failed')).toBeTruthy();
    expect(sent.filter(({ url }) => url.endsWith('/transfer'))).toHaveLength(1);
    expect(queryClient.getQueryState(QUERY_KEYS.ticketsRoot)?.isInvalidated).toBe(true);
  },
);

test.each([
  [SENT, []],
  [{ status: 503, body: { error: 'Busy', retryable: true } }, ['Transfer failed']],
])('the late answer %j doesn’t affect a form opened after it', async (late, titles) => {
  let answer = (_late: FakeAnswer) => {};
  answering([FEE, FEE], [new Promise((resolve) => (answer = resolve))]);
  await renderScreen(form(1));
  await submit();
  await screen.rerender(form(2));
  await screen.findByRole('checkbox');
  await act(async () => {
    answer(late);
    await new Promise((resolve) => setTimeout(resolve, 20));
  });
  const shown = screen.queryAllByText(/^(Ticket Transfer Sent|Transfer failed|Retry)$/);
  expect(shown.map(({ props }) => props.children)).toEqual(titles);
});
