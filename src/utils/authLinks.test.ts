import {
  formatPhoneInput,
  formatPhoneNumber,
  handleEmailVerificationDeepLink,
  handleMagicLinkDeepLink,
  handleMagicLinkVerifyDeepLink,
  isValidEmail,
  isValidPhone,
  safeDecodeUriComponent,
  sanitizeRedirectUrl,
} from './authLinks';

beforeEach(() => jest.spyOn(console, 'warn').mockImplementation(() => undefined));

const QUERY = 'token=t%2B1&email=ann%40fair.example&redirectURI=roruvuveva%3A%2F%2F';
const PARTS = { token: 't+1', email: 'ann@fair.example' };

it.each<[link: string, opened: [route: string, params?: object] | undefined]>([
  [`roruvuveva://auth/verify?${QUERY}`, ['VerifyEmail', PARTS]],
  [`RORUVUVEVA://auth/verify?${QUERY}`, ['VerifyEmail', PARTS]],
  [`roruvuveva://auth/callback?${QUERY}`, ['MagicLinkLogin', PARTS]],
  ['roruvuveva://auth/email-verify', ['EmailLinkLoading']],
  ['rezodovido://auth/email-verify', ['EmailLinkLoading']],
  [`rezodovido://auth/callback?${QUERY}`, undefined],
  ['roruvuveva://auth/verify?token=1&email=ann%40fair.example', undefined],
  [`https://auth/verify?${QUERY}`, undefined],
  [`roruvuveva://auth/verify/more?${QUERY}`, undefined],
  ['no link at all', undefined],
])('leads %s to its screen', (link, opened) => {
  const navigate = jest.fn();
  const handlers = [
    handleMagicLinkVerifyDeepLink,
    handleMagicLinkDeepLink,
    handleEmailVerificationDeepLink,
  ];
  const handled = handlers.filter((handle) => handle(link, { navigate }));
  expect(handled).toHaveLength(opened ? 1 : 0);
  expect(navigate.mock.calls).toEqual(opened ? [opened] : []);
});

it.each([
  ['852 5123 4567', '+85251234567'],
  ['00852', '+00852'],
  ['+', '+'],
  ['abc', ''],
  ['12345678901234567890', '+123456789012345'],
])('shapes the typed number %s', (typed, shown) => expect(formatPhoneInput(typed)).toBe(shown));

it('tells phone numbers and addresses from what only looks like them', () => {
  const phones = ['+1234567', '+123456', '+0234567', '+123456789012345', '+1234567890123456'];
  expect(phones.filter(isValidPhone)).toEqual(['+1234567', '+123456789012345']);
  expect(isValidPhone('1234567')).toBe(false);
  const emails = ['a@b.c', 'a@b', 'a b@c.d', 'a@@b.c', 'a@b.'];
  expect(emails.filter(isValidEmail)).toEqual(['a@b.c']);
});

it('writes ten digits as a local number, and leaves others alone', () => {
  expect(formatPhoneNumber('212-555-0134')).toBe('(212) 555-0134');
  expect(formatPhoneNumber('+12125550134')).toBe('+12125550134');
});

it('decodes what can be decoded', () => {
  expect(['ann%40fair.example', 'a+b', '100%', ''].map(safeDecodeUriComponent)).toEqual([
    'ann@fair.example',
    'a+b',
    '100%',
    undefined,
  ]);
});

it('redirects nowhere but into the app', () => {
  expect(sanitizeRedirectUrl('roruvuveva://tickets')).toBe('roruvuveva://tickets');
  for (const url of ['https://fair.example/tickets', 'tickets']) {
    expect(sanitizeRedirectUrl(url)).toBe('roruvuveva://auth/success');
  }
});
