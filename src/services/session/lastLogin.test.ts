import { STORAGE_KEYS } from '../../config/storageKeys';
import { cacheStorage } from '../../platform/storage';
import {
  getLastLoginIdentifier,
  persistLastLoginIdentifier,
  resolveLastLoginIdentifier,
} from './lastLogin';

type Input = Parameters<typeof persistLastLoginIdentifier>[0];

beforeEach(() => cacheStorage.deleteItemAsync(STORAGE_KEYS.LAST_LOGIN_IDENTIFIER));

test.each<[string, Input, string | undefined]>([
  ['an e-mail address', { email: ' Mei@Festival.example ' }, 'mei@festival.example'],
  ['a number with dashes', { phone: '852-5123-4567' }, '+85251234567'],
  ['a number in the field for e-mail', { email: '85251234567' }, '+85251234567'],
  ['a number that no country has', { phone: '+0123456789' }, undefined],
  ['a number too short', { phone: '+85212' }, undefined],
  ['a number with a plus and blanks', { phone: '+852 5123 4567' }, undefined],
  ['only the user', { user: { email: 'a@b.c', phoneNumber: '+85251234567' } }, 'a@b.c'],
  ['a user known by phone', { user: { email: '', phone: '+85251234567' } }, '+85251234567'],
])('%s is offered at the next sign-in', async (_case, input, value) => {
  await persistLastLoginIdentifier(input);
  expect((await getLastLoginIdentifier())?.value).toBe(value);
});

test.each(['no JSON', 'null', '{"mode":"fax","value":"1"}', '{"mode":"email","value":"mei"}'])(
  'the stored %s counts as none',
  async (stored) => {
    jest.spyOn(console, 'warn').mockImplementation(() => undefined);
    await cacheStorage.setItemAsync(STORAGE_KEYS.LAST_LOGIN_IDENTIFIER, stored);
    expect(await getLastLoginIdentifier()).toBeNull();
  },
);

test('a number that the back end leaves null hides no other', () => {
  const user = { phoneNumber: null as never, phone: '+85251234567' };
  expect(resolveLastLoginIdentifier({ user })).toEqual({ mode: 'phone', value: '+85251234567' });
});
