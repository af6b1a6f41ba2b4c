import type { SessionUser } from '../../services/session/sessionUser';
import { isTransferPending } from '../../services/tickets/ticketFilters';
import { mapEventToTicket, type WalletTicket } from '../../services/tickets/ticketRecord';
import {
  describeCard,
  describeEntryDate,
  describeHeading,
  describeQrHeader,
} from './ticketDescription';

const ticket = (fields: Partial<WalletTicket>): WalletTicket => ({
  ...mapEventToTicket({ ticketGuid: 'a', ticketTypeName: 'Day pass' }),
  displayDate: '',
  ...fields,
});

/** Friday evening in London, but Saturday morning in Hong Kong. */
const SATURDAY = '2026-03-20T23:00:00Z';

test.each<[Partial<WalletTicket>, string, string]>([
  [{ eventDate: SATURDAY }, '21/3 (SAT) Day pass', '21/03/2026'],
  [
    { displayDate: '20/03/2026 (Friday)', price: 180, eventLocation: ' Pier ' },
    '$180 - 20/03/2026 (Friday) Day pass',
    '20/03/2026 (Friday) • Pier',
  ],
  [
    { displayDate: 'Date TBD', price: 180, showPriceOnTicket: false },
    'Date TBD Day pass',
    'Date TBD',
  ],
  [{ eventDate: '' }, 'N/A Day pass', 'N/A'],
  [{ showDateOnTicket: false, price: 90 }, '$90 - Day pass', ''],
])('the lines of a card with %j', (fields, mainLine, placeLine) => {
  expect(describeCard(ticket(fields))).toEqual({ mainLine, placeLine });
});

test.each<[Partial<WalletTicket>, string[]]>([
  [{ eventDate: SATURDAY }, ['21/03 (SAT) Day pass', '(21/03) SAT', '21/03 Day pass']],
  [{ eventDate: 'soon' }, ['soon Day pass', '(soon)', 'Day pass']],
  [{ eventDate: SATURDAY, showDateOnTicket: false }, ['Day pass', '', 'Day pass']],
])('the dates in the sheet of a ticket with %j', (fields, expected) => {
  const shown = [describeHeading, describeEntryDate, describeQrHeader];
  expect(shown.map((describe) => describe(ticket(fields)))).toEqual(expected);
});

test('a ticket is in transfer only if the recipient is another visitor', () => {
  const mei: SessionUser = { id: 'mei', _sfId: '003', email: '' };
  const pending = [undefined, 'mei', '003', 'ken'].map((intendedHolderSub) =>
    isTransferPending({ intendedHolderSub }, mei),
  );
  expect(pending).toEqual([false, false, false, true]);
  expect(isTransferPending({ intendedHolderSub: 'ken' }, null)).toBe(false);
});
