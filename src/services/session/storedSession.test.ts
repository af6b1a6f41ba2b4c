/** @jest-environment node */
import { storage } from '../../platform/storage';
import { writeTokens } from './storedSession';

test('stores the refresh token first, in case the app is killed between the writes', async () => {
  const write = jest
    .spyOn(storage, 'setItemAsync')
    .mockResolvedValueOnce()
    .mockRejectedValue(new Error('The app was ended'));
  await expect(
    writeTokens({ accessToken: 'a', idToken: 'i', refreshToken: 'r' }),
  ).rejects.toThrow();
  expect(write.mock.calls[0]).toEqual(['refresh_token', 'r']);
});
