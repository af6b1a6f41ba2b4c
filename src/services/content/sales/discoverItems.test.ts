/*
 * Checks how discover items come out of the content service in three languages, and how tickets
 * are sorted under category headings. The first two tests go through the service with a fake CMS,
 * so that query, translation and clean-up run together. The last group calls the category
 * functions directly on hand-made tickets.
 */
import { fakeCms, startAfresh, to, translated } from '../../../testing/fakeCms';
import { SanityCMSService } from '../sanityService';
import { cleanTicketCategories, groupTicketsByCategory } from './ticketCategories';

startAfresh();

const item = (_id: string, more = {}) => ({ _id, _type: 'discoverItem', isActive: true, ...more });

/**
 * The item without an order sorts as 9999 and so comes after the one with order 1, although it is
 * listed earlier here. The inactive item must not come out at all.
 */
const documents = [
  ...translated({ _id: 'pier', _type: 'location', name: 'Pier' }, { 'zh-Hant': { name: '碼頭' } }),
  {
    _id: 'festival',
    _type: 'event',
    bookingId: 24,
    eventLocation: to('pier'),
    capabilities: { discoverVisibility: 'public' },
  },
  { _id: 'day', _type: 'ticketType', ticketTypeId: 'DAY' },
  { _id: 'blank', _type: 'ticketType' },
  { ...item('last'), language: 'en' },
  ...translated(
    item('first', {
      order: 1,
      title: 'Night Tide',
      subtitle: 'Three days',
      event: to('festival'),
      mode: 'soon',
      ticketTypes: [to('day'), to('blank'), to('day')],
      ticketCategories: [
        null,
        { _key: 'a', title: ' Entry ', ticketTypes: [to('day')] },
        { _key: 'b', title: 'Empty', ticketTypes: [to('blank')] },
        { _key: 'c', title: ' ', ticketTypes: [to('day')] },
      ],
    }),
    {
      'zh-Hant': { title: '夜潮', ticketCategories: [null, { _key: 'a', title: '入場' }] },
      'zh-Hans': { venueAddress: '码头道 1 号', ticketCategories: [{ _key: 'a', title: ' ' }] },
    },
  ),
  { ...item('off'), isActive: false, language: 'en' },
];

// In Simplified Chinese the title is missing and the category title is blank, so both stay
// English, while the translated address beats the pier's name. Traditional Chinese has no address
// and takes the translated name of the location.
test.each([
  ['en', { _id: 'first', title: 'Night Tide', venue: 'Pier' }, 'Entry'],
  ['zh-Hant', { _id: 'first-zh-Hant', title: '夜潮', venue: '碼頭' }, '入場'],
  ['zh-Hans', { _id: 'first-zh-Hans', title: 'Night Tide', venue: '码头道 1 号' }, 'Entry'],
] as const)('discover items in %s', async (language, texts, heading) => {
  fakeCms(documents);
  const [first, last, ...more] = await new SanityCMSService().getDiscoverItems(language);
  // The unknown mode 'soon' is read as sellable. DAY, a type without an id and DAY again leave one
  // id, and of the four category entries only 'a' has both a title and a ticket type.
  expect(first).toMatchObject({
    ...texts,
    subtitle: 'Three days',
    eventId: 24,
    discoverVisibility: 'public',
    mode: 'sellable',
    ticketTypeIds: ['DAY'],
    ticketCategories: [{ _key: 'a', title: heading, ticketTypeIds: ['DAY'] }],
  });
  expect(last).toMatchObject({ _id: 'last', ticketTypeIds: [], ticketCategories: [] });
  expect(more).toEqual([]);
});

test('nothing to discover is no failure of the screen', async () => {
  fakeCms(documents).offline = true;
  expect(await new SanityCMSService().getDiscoverItems()).toEqual([]);
  expect(console.error).toHaveBeenCalled();
});

describe('tickets under the headings of their categories', () => {
  const ticket = (id: number, code?: string | number) => ({ id, code });
  const category = (title: string, ...ticketTypeIds: string[]) => ({ title, ticketTypeIds });
  // Ticket 2 has the number 7 as its code and is still found by the id '7'. Ticket 4 repeats the
  // code of ticket 1, which is found first, so ticket 4 stays in the group without a title.
  const tickets = [ticket(1, 'DAY'), ticket(2, 7), ticket(3), ticket(4, 'DAY'), ticket(5, 'VIP')];

  test.each([
    ['no categories', [], [[null, 1, 2, 3, 4, 5]]],
    ['none that matches', [category('Gone', 'GONE')], [[null, 1, 2, 3, 4, 5]]],
    [
      'a ticket in two of them',
      [category('Best', 'VIP', 'DAY'), category('Entry', 'DAY', '7')],
      [
        ['Best', 5, 1],
        ['Entry', 2],
        [null, 3, 4],
      ],
    ],
  ])('%s', (_, categories, expected) => {
    const groups = groupTicketsByCategory(tickets, categories);
    expect(groups.map((group) => [group.title, ...group.tickets.map(({ id }) => id)])).toEqual(
      expected,
    );
  });

  test('without tickets there is one empty group, without a list no category', () => {
    expect(groupTicketsByCategory(null, null)).toEqual([{ title: null, tickets: [] }]);
    expect(cleanTicketCategories(null)).toEqual([]);
  });
});
