import { fireEvent, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';

import { STORAGE_KEYS } from '../config/storageKeys';
import { storage } from '../platform/storage';
import { ErrorBoundary } from './ErrorBoundary';

let isBroken = true;
function Fragile() {
  if (isBroken) throw new Error('broken');
  return <Text>whole again</Text>;
}

const { ACCESS_TOKEN, ID_TOKEN, USER_DATA } = STORAGE_KEYS;

beforeEach(async () => {
  jest.spyOn(console, 'error').mockImplementation(() => {});
  isBroken = true;
  for (const key of [ACCESS_TOKEN, ID_TOKEN, USER_DATA]) await storage.setItemAsync(key, 'stored');
});

it.each([
  ['deletes the stored session', undefined, null],
  ['keeps the stored session with clearAuthOnRetry={false}', false, 'stored'],
])('a retry renders the children again and %s', async (_, clearAuthOnRetry, left) => {
  await render(
    <ErrorBoundary clearAuthOnRetry={clearAuthOnRetry}>
      <Fragile />
    </ErrorBoundary>,
  );
  expect(screen.queryByText('broken')).toBeNull();

  isBroken = false;
  await fireEvent.press(screen.getByRole('button', { name: 'Try Again' }));
  expect(await screen.findByText('whole again')).toBeTruthy();
  expect(await storage.getItemAsync(ACCESS_TOKEN)).toBe(left);
  expect(await storage.getItemAsync(USER_DATA)).toBe(left);
  expect(await storage.getItemAsync(ID_TOKEN)).toBe('stored');
});

it('logs the error before the long component stack', async () => {
  await render(
    <ErrorBoundary>
      <Fragile />
    </ErrorBoundary>,
  );
  expect(console.error).toHaveBeenCalledWith(
    'ErrorBoundary caught an error:',
    expect.objectContaining({ message: 'broken' }),
    expect.stringContaining('Fragile'),
  );
});
