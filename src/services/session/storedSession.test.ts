/** @jest-environment node */
import { storage } from '../../platform/storage';
import { writeTokens } from './storedSession';

test('a renewal that is cut short after one write has kept the refresh token', async () => {
  const write = jest
    .spyOn(storage, 'setItemAsync')
    .mockResolvedValueOnce()
    .mockRejectedValue(new Error('The app was ended'));
  await expect(
    writeTokens({ accessToken: 'a', idToken: 'i', refreshToken: 'r' }),
  ).rejects.toThrow();
  expect(write.mock.calls[0]).toEqual(['refresh_token', 'r']);
});
