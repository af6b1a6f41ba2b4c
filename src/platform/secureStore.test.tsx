import * as SecureStore from 'expo-secure-store';

jest.unmock('./secureStore');
jest.mock('expo-secure-store');
const phone = jest.mocked(SecureStore);

const { secureStore } = jest.requireActual<typeof import('./secureStore')>('./secureStore');

test('an entry is decrypted once, and the last write counts', async () => {
  phone.getItemAsync.mockResolvedValue('old');
  expect(await Promise.all([secureStore.getItemAsync('a'), secureStore.getItemAsync('a')])).toEqual(
    ['old', 'old'],
  );
  await secureStore.setItemAsync('a', 'new');
  expect(await secureStore.getItemAsync('a')).toBe('new');
  await secureStore.deleteItemAsync('a');
  expect(await secureStore.getItemAsync('a')).toBeNull();
  expect(phone.getItemAsync).toHaveBeenCalledTimes(1);
});

test('after a failure, the phone is asked again', async () => {
  phone.getItemAsync.mockRejectedValueOnce(new Error('busy')).mockResolvedValue('old');
  await expect(secureStore.getItemAsync('b')).rejects.toThrow('busy');
  expect(await secureStore.getItemAsync('b')).toBe('old');

  phone.setItemAsync.mockRejectedValueOnce(new Error('full'));
  await expect(secureStore.setItemAsync('b', 'new')).rejects.toThrow('full');
  expect(await secureStore.getItemAsync('b')).toBe('old');
});

test('a read after two writes gives the second, even while that is running', async () => {
  const ends: (() => void)[] = [];
  phone.setItemAsync.mockImplementation(() => new Promise((end) => ends.push(end)));
  const first = secureStore.setItemAsync('c', 'one');
  void secureStore.setItemAsync('c', 'two');
  ends[0]?.();
  await first;
  const read = secureStore.getItemAsync('c');
  ends[1]?.();
  expect(await read).toBe('two');
});
