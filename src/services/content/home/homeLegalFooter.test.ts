import { BRAND_LINKS } from '../../../config/constants';
import { resolveHomeLegalFooter, type LegalFooterTitles } from './homeLegalFooter';

const { festival } = BRAND_LINKS;
const address = festival.replace('https://', '');

const titles: LegalFooterTitles = {
  partners: 'Partners',
  termsGeneral: 'Terms',
  privacyGeneral: 'Privacy',
  cookies: 'Cookies',
  tavoTokens: 'Tokens',
  coralmereETickets: 'E-tickets',
  ticketing: 'Ticketing',
  merch: 'Merch',
  copyright: '© Saltgrove',
  trademarkSaltgrove: `Saltgrove is a trademark. ${address} and more`,
  trademarkVeltrim: '',
};

const body = [{ _type: 'block', children: [{ text: 'Notice' }] }];

test('the event’s own links, each with a title and somewhere to lead', () => {
  const footer = resolveHomeLegalFooter(
    {
      copyright: ' ',
      links: [
        { target: 'termsMerch' },
        { _key: 'k', target: 'termsCoralmere', title: ' Boat tickets ' },
        { target: 'privacyCookies', isEnabled: false },
        { target: 'external', title: 'Write', externalUrl: ' a@b.example ' },
        { target: 'external', externalUrl: 'https://untitled.example' },
        { target: 'termsDocument', title: 'Manners', termsDocument: { _id: 'drafts.manners' } },
        { target: 'termsDocument', title: 'Old', termsDocument: { _id: 'old', isActive: false } },
        { target: 'toString', title: 'Nowhere' },
        { title: 'Nowhere' },
      ],
      notices: [{ body: [] }, { body }, { _key: 'off', body, isEnabled: false }],
    },
    titles,
  );
  expect(footer).toEqual({
    useFallback: false,
    copyright: null,
    links: [
      { key: 'termsMerch-0', title: 'Merch', kind: 'terms', documentType: 'merch' },
      { key: 'k', title: 'Boat tickets', kind: 'terms', documentType: 'coralmereETickets' },
      { key: 'external-3', title: 'Write', kind: 'external', url: 'a@b.example' },
      { key: 'termsDocument-5', title: 'Manners', kind: 'termsDocument', documentId: 'manners' },
    ],
    notices: [{ key: 'notice-1', body }],
  });
});

test('an event without the section gets the built-in footer, one that switched it off gets none', () => {
  const footer = resolveHomeLegalFooter(null, titles);
  expect(footer).toMatchObject({ useFallback: true, copyright: titles.copyright });
  expect(footer.links.map(({ key }) => key)).toEqual([
    'partners',
    'terms',
    'privacy',
    'cookies',
    'tavo',
    'ticketing',
    'merch',
  ]);
  expect(footer.notices).toMatchObject([
    {
      key: 'noticeAsia',
      body: [
        {
          markDefs: [{ _type: 'link', _key: 'noticeAsiaHref', href: festival }],
          children: [
            { text: 'Saltgrove is a trademark. ', marks: [] },
            { text: address, marks: ['noticeAsiaHref'] },
          ],
        },
      ],
    },
  ]);
  expect(
    resolveHomeLegalFooter({ isEnabled: false, links: [{ target: 'partners' }] }, titles),
  ).toEqual({
    useFallback: false,
    links: [],
    copyright: null,
    notices: [],
  });
});

test('an entry that is null costs only itself', () => {
  const section = {
    links: [null as never, { target: 'partners', title: 'Friends' }],
    notices: [null as never],
  };
  expect(resolveHomeLegalFooter(section, titles)).toMatchObject({
    links: [{ title: 'Friends' }],
    notices: [],
  });
});
