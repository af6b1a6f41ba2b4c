import { act, fireEvent, screen } from '@testing-library/react-native';

import { i18n } from '../../i18n/i18n';
import { apiClient } from '../../services/api/apiClient';
import * as seatMapConfig from '../../services/seats/seatMapConfig';
import { mapEventToTicket } from '../../services/tickets/ticketRecord';
import { answerWith, type FakeAnswer } from '../../testing/fakeBackEnd';
import { renderChart, shownChart, tapSeat } from '../../testing/fakeSeatChart';
import { renderScreen } from '../../testing/renderScreen';
import { tapTwice } from '../../testing/tapTwice';
import { TicketDetailModal } from '../tickets/TicketDetailModal';
import { ChangeSeatModal } from './ChangeSeatModal';

jest.mock('../../platform/SeatChart', () => jest.requireActual('../../testing/fakeSeatChart'));

const ITEM = {
  ticketGuid: 'guid',
  status: 'active',
  seat: { objectId: '1-1' },
  seatChange: { enabled: true, changesLeft: 1 },
};
const options = (objectId = '1-1', fields?: object) => ({
  body: { data: { seatsioEventKey: 'supper', currentSeat: { objectId }, ...fields } },
});
const refusal = (code: string, status = 409) => ({ status, body: { error: { code } } });
const press = async (name: string) => fireEvent.press(await screen.findByRole('button', { name }));

/** The back end returns these answers in order. */
async function open(...answers: (FakeAnswer | Promise<FakeAnswer>)[]) {
  const sent = answerWith(apiClient, () => answers.shift());
  const events = { onClose: jest.fn(), onSeatChanged: jest.fn() };
  const config = { publicKey: 'key', region: 'oc' } as const;
  await renderScreen(
    <ChangeSeatModal visible ticket={mapEventToTicket(ITEM)} config={config} {...events} />,
  );
  return { sent, ...events };
}

async function moveTo(label: string) {
  await tapSeat(label);
  await press('Review Change');
  await tapTwice('Confirm Change');
}

beforeEach(() => void jest.spyOn(console, 'error').mockImplementation());
afterEach(() => {
  jest.restoreAllMocks();
  jest.useRealTimers();
});

test.each([
  [options('1-1', { freeSeats: 0, partnerName: 'Pier Box' }), /or Pier Box, who/, true],
  [options('1-1', { freeSeats: '0' }), /or the seller who/, true],
  [options('1-1', { freeSeats: 0, blockedReason: 'TICKET_SCANNED' }), /has been scanned/, false],
  [options('1-1', { seatsioEventKey: null }), /can't be changed right now/, false],
  [refusal('NOT_TICKET_HOLDER', 403), /Only the ticket holder/, false],
  [{ body: {} }, /can't be changed right now/, false],
])('the options %j show a message instead of the map', async (answer, text, offersSupport) => {
  const { onClose } = await open(answer);
  await screen.findByText(text);
  expect(screen.queryByTestId('seat-map')).toBeNull();
  expect(screen.queryByText('Contact Support') !== null).toBe(offersSupport);
  await press('Close');
  expect(onClose).toHaveBeenCalled();
});

test.each<[string, FakeAnswer[], RegExp | string, number]>([
  ['is refused for good', [refusal('SEAT_CHANGE_LIMIT_REACHED')], /already used/, 0],
  ['meets an outage', [refusal('SEATING_UNAVAILABLE', 503)], /aren't available right now/, 0],
  ['arrived unanswered', [{ status: 504 }, options('3-1')], /Your new seat is 3-1/, 1],
  ['never arrived', [{ body: {} }, options()], /couldn't change your seat/, 0],
  ['may have arrived', [undefined, { body: {} }], i18n.t('auth.errorMessages.connectionIssue'), 0],
])('a change that %s', async (_what, answers, text, changes) => {
  const { sent, onSeatChanged } = await open(options(), ...answers);
  await renderChart();
  await moveTo('3-1');
  await screen.findByText(text);
  expect(onSeatChanged).toHaveBeenCalledTimes(changes);
  expect(sent.filter(({ method }) => method === 'post')).toMatchObject([
    { url: '/api/tickets/guid/seat-change', body: { objectLabel: '3-1' } },
  ]);
});

test('a retry that is refused because the first request had succeeded counts as a change', async () => {
  await open(options(), undefined, undefined, refusal('SEAT_CHANGE_LIMIT_REACHED'), options('3-1'));
  await renderChart();
  await moveTo('3-1');
  await screen.findByText(i18n.t('auth.errorMessages.connectionIssue'));
  await moveTo('3-2');
  await screen.findByText(/Your new seat is 3-1/);
});

test('the back key does nothing during the request', async () => {
  let answer = (_answer: FakeAnswer) => {};
  const { onClose } = await open(options(), new Promise((resolve) => (answer = resolve)));
  await renderChart();
  await moveTo('3-1');
  for (const layer of ['Change Your Seat?', 'Change Seat']) {
    await fireEvent(screen.getByLabelText(layer), 'requestClose');
  }
  expect(screen.getByText('Change Your Seat?')).toBeTruthy();
  expect(onClose).not.toHaveBeenCalled();
  await act(async () => answer({ body: { changesLeft: 0 } }));
  await screen.findByText(/Your new seat is Row 3 · Seat 1/);
});

test('a chart that loads late is still shown, and one that crashes can be reloaded', async () => {
  jest.useFakeTimers();
  await open(options('1-1', { region: 'EU' }));
  await screen.findByText('Loading seat map…');
  expect(shownChart().settings.scriptUrl).toContain('/eu/');
  await act(() => jest.advanceTimersByTimeAsync(20_000));
  expect(screen.getByText("The seat map didn't load.")).toBeTruthy();
  await renderChart();
  expect(screen.queryByText('Try again')).toBeNull();
  await act(() => shownChart().onGone());
  await press('Try again');
  expect(screen.getByText('Loading seat map…')).toBeTruthy();
});

test.each([
  ['is offered on a seated ticket', true, {}, true],
  ['is not offered without a key', false, {}, false],
  ['is not offered during a transfer', true, { intendedHolderSub: 'joy' }, false],
])('the change %s', async (_what, hasKey, fields, isOffered) => {
  if (!hasKey) jest.spyOn(seatMapConfig, 'getSeatsioConfig').mockReturnValue(null);
  answerWith(apiClient, () => undefined);
  const ticket = mapEventToTicket({ ...ITEM, ...fields });
  const events = { onClose: jest.fn(), onCancelTransfer: jest.fn() };
  await renderScreen(
    <TicketDetailModal visible ticket={ticket} allTickets={[ticket]} {...events} />,
  );
  await fireEvent.press(screen.getByTestId('ticket-qr-header'));
  expect(screen.queryByTestId('seat-change-bar') !== null).toBe(isOffered);
});
