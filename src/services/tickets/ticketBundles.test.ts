/*
 * Checks which tickets get a card, what the card counts, and which tickets a bundle lists in which
 * order. Tickets are built from the defaults of `mapEventToTicket` plus the fields a case needs,
 * and are compared by their guid, which doubles as a readable label.
 */
import { listBundle, listCards } from './ticketBundles';
import { mapEventToTicket, type WalletTicket } from './ticketRecord';

type Fields = Partial<WalletTicket>;

const ticket = (ticketGuid: string, fields: Fields = {}): WalletTicket => ({
  ...mapEventToTicket({ ticketGuid, ticketType: 'DAY', status: 'active' }),
  ...fields,
});
/** A ticket of the same bundle as "main". */
const other = (ticketGuid: string, fields: Fields = {}) =>
  ticket(ticketGuid, { originTicketGuid: 'main', ...fields });

const used: Fields = { status: 'used' };

// The expected text is the guid, the tickets that can be scanned, and all tickets of the bundle.
// In "a bundle", `main` and `a` are active and `b` is used, which gives 2/3. Where only "CUP" is
// shown, `b` has the type "DAY" and isn't counted at all, hence 2/2.
test.each<[string, WalletTicket[], string[]]>([
  ['a ticket alone', [ticket('main')], ['main 1/1']],
  ['a used one', [ticket('main', used)], ['main 0/1']],
  ['a bundle', [ticket('main'), other('a'), other('b', used)], ['main 2/3']],
  [
    'one whose main ticket is used',
    [other('a'), ticket('main', used), other('b', used)],
    ['main 1/3'],
  ],
  [
    'only the types that the bundle shows',
    [
      ticket('main', { visibleSubTicketTypeIds: ['CUP'] }),
      other('a', { ticketTypeId: 'CUP' }),
      other('b'),
    ],
    ['main 2/2'],
  ],
  [
    'no card for bookings, invitations and what came with a ticket that is gone',
    [
      ticket('slot', { requiresReservation: true }),
      ticket('invitation', { isRSVPEvent: true }),
      ticket('stray', { originTicketGuid: 'gone' }),
      ticket('reserved for a guest', { requiresReservation: true, fromInvitation: true }),
    ],
    ['reserved for a guest 1/1'],
  ],
])('cards: %s', (_name, tickets, expected) => {
  const cards = listCards(tickets).map(
    ({ ticketGuid, scannableCount, bundleCount }) =>
      `${ticketGuid} ${scannableCount}/${bundleCount}`,
  );
  expect(cards).toEqual(expected);
});

describe('the tickets of a bundle', () => {
  // Fractions work too: `day(-0.5)` is twelve hours ago.
  const day = (offset: number) => new Date(Date.now() + offset * 24 * 3600_000).toISOString();
  // The main ticket is passed after the others, so its place in the result comes from the sorting.
  // The unrelated ticket "another" must never appear.
  const bundleOf = (main: WalletTicket, ...others: WalletTicket[]) =>
    listBundle(main, [...others, main, ticket('another')]).map(({ ticketGuid }) => ticketGuid);

  test('stand in the order in which they can be used', () => {
    const others = [
      other('used tomorrow', { ...used, eventDate: day(1) }),
      other('without a date', { eventDate: '' }),
      other('in two days', { eventDate: day(2) }),
      other('over', { eventDate: day(-1), slotEndDate: day(-0.5) }),
      other('tomorrow', { eventDate: day(1) }),
      other('open now', { eventDate: day(-0.5), slotEndDate: day(0.5) }),
    ];
    // "open now" began in the past but ends later, so it isn't over and has the earliest start. A
    // ticket without a date gets the start 0, so it counts as over too, and 0 puts it before
    // "over".
    const next = ['open now', 'tomorrow', 'in two days', 'without a date', 'over'];
    expect(bundleOf(ticket('main', { eventDate: day(9) }), ...others)).toEqual([
      'main',
      ...next,
      'used tomorrow',
    ]);
    // Once used, the main ticket loses its first place. It then stands behind the other used
    // ticket because it starts in nine days, not tomorrow.
    expect(bundleOf(ticket('main', { ...used, eventDate: day(9) }), ...others)).toEqual([
      ...next,
      'used tomorrow',
      'main',
    ]);
  });

  test('are those of the types that it shows, however they are written, and no invitations', () => {
    // Trimmed and in capitals, " cup" and "Cup " are both "CUP". The invitation has that type as
    // well, so only its `rsvpBooking` keeps it out.
    const main = ticket('main', { visibleSubTicketTypeIds: [' cup'] });
    const others = [
      other('cup', { ticketTypeId: 'Cup ' }),
      other('day'),
      other('invitation', { ticketTypeId: 'CUP', rsvpBooking: true }),
    ];
    expect(bundleOf(main, ...others)).toEqual(['main', 'cup']);
  });
});
