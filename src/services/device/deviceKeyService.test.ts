/** @jest-environment node */
import { createPublicKey, verify } from 'node:crypto';

import { DEVICE_KEY_CONFIG } from '../../config/constants';
import { STORAGE_KEYS } from '../../config/storageKeys';
import { deviceKeys } from '../../platform/deviceKey';
import { storage } from '../../platform/storage';
import { DeviceKeyService } from './deviceKeyService';

const { KEY_ALIAS } = DEVICE_KEY_CONFIG;
const { DEVICE_KEY_STATUS } = STORAGE_KEYS;

/**
 * Deletes the key but leaves its stored status, so the next start finds a record without a key.
 * loseStatus does the reverse.
 */
const loseKey = () => deviceKeys.deleteKey(KEY_ALIAS);
const loseStatus = () => storage.deleteItemAsync(DEVICE_KEY_STATUS);
const storedStatus = async () =>
  JSON.parse((await storage.getItemAsync(DEVICE_KEY_STATUS)) ?? 'null') as unknown;

/**
 * Expects the public key as base64 of its DER form (SPKI) and the signature as base64. With a null
 * key createPublicKey throws, so the test ends with an error and not with false.
 */
const isSigned = (publicKey: string | null, text: string, signature: string) =>
  verify(
    'sha256',
    Buffer.from(text),
    createPublicKey({ key: Buffer.from(publicKey ?? '', 'base64'), format: 'der', type: 'spki' }),
    Buffer.from(signature, 'base64'),
  );

/** A new service, as after a start of the app. */
function start() {
  const service = new DeviceKeyService();
  const onKeyChanged = jest.fn(() => Promise.resolve());
  service.onKeyChanged = onKeyChanged;
  return { service, onKeyChanged };
}

let generated: jest.SpyInstance;

beforeEach(async () => {
  // Must come before the new spies, as it would remove them too. Without it a mock of the test
  // before, such as a sign that rejects, would still be in force.
  jest.restoreAllMocks();
  for (const method of ['warn', 'error'] as const) {
    jest.spyOn(console, method).mockImplementation(() => undefined);
  }
  await loseKey();
  await loseStatus();
  // The spy has no implementation of its own, so pairs are still made. It counts the calls and can
  // be told to fail once.
  generated = jest.spyOn(deviceKeys, 'generateKeyPair');
});

describe('a start', () => {
  const spoilStatus = () => storage.setItemAsync(DEVICE_KEY_STATUS, '{"success":tr');
  // A separate service uses up the one rejection. mockClear then resets the count, so only the
  // attempt of the second start is counted.
  const failOnce = async () => {
    await loseKey();
    generated.mockRejectedValueOnce(new Error('busy'));
    await start().service.initializeDeviceKey();
    generated.mockClear();
  };
  const KEPT = { pairs: 0, keyChanged: false, calls: 0 };

  // In each row pairs is the number of new pairs that the second start makes, and calls is how
  // often it runs onKeyChanged. A replaced key is reported as changed if a record of it exists,
  // even a broken one. Without a record, or after a failed attempt, the new pair isn't reported as
  // a change.
  test.each<[string, () => Promise<unknown>, typeof KEPT]>([
    ['keeps a good key', async () => undefined, KEPT],
    ['replaces a lost key', loseKey, { pairs: 1, keyChanged: true, calls: 1 }],
    ['replaces a key it knows nothing of', loseStatus, { pairs: 1, keyChanged: false, calls: 0 }],
    ['replaces a key with a broken record', spoilStatus, { pairs: 1, keyChanged: true, calls: 1 }],
    ['tries again after a failure', failOnce, { pairs: 1, keyChanged: false, calls: 0 }],
  ])('%s', async (_case, happen, expected) => {
    const first = start();
    const { publicKey, ...result } = await first.service.initializeDeviceKey();
    expect(result).toEqual({ success: true, keyChanged: false });
    expect(first.onKeyChanged).not.toHaveBeenCalled();
    // Forgets the pair of the first start, so that the count below belongs to the second.
    generated.mockClear();

    await happen();
    const { service, onKeyChanged } = start();
    const second = await service.initializeDeviceKey();
    expect(second).toMatchObject({ success: true, keyChanged: expected.keyChanged });
    expect(second.publicKey === publicKey).toBe(expected.pairs === 0);
    expect(generated).toHaveBeenCalledTimes(expected.pairs);
    expect(onKeyChanged).toHaveBeenCalledTimes(expected.calls);
    expect(await storedStatus()).toMatchObject({ success: true, publicKey: second.publicKey });
  });

  test('on a phone without key hardware goes on without a key', async () => {
    jest.spyOn(deviceKeys, 'isSecureElementAvailable').mockResolvedValue(false);
    const { service, onKeyChanged } = start();
    const reason = 'DEVICE_TOO_OLD_NO_SECURE_ELEMENT';
    const result = { success: false, publicKey: null, keyChanged: false, reason };
    expect(await service.initializeDeviceKey()).toEqual(result);
    expect(await service.initializeDeviceKey()).toEqual(result);
    expect(await service.hasDeviceKey()).toBe(false);
    await expect(service.signData('a')).rejects.toThrow('No device key available');
    expect(onKeyChanged).not.toHaveBeenCalled();
  });

  test('that can’t read the key’s status keeps the key', async () => {
    const { publicKey } = await start().service.initializeDeviceKey();
    // Only the next read fails. The service after it reads the status normally and finds the same
    // public key, which shows that the failed start replaced nothing.
    jest.spyOn(storage, 'getItemAsync').mockRejectedValueOnce(new Error('locked'));
    expect(await start().service.initializeDeviceKey()).toMatchObject({ success: false });
    expect(await start().service.initializeDeviceKey()).toMatchObject({ success: true, publicKey });
  });
});

describe('signing', () => {
  test('gives a one-line signature that matches the public key', async () => {
    const { service } = start();
    const { publicKey } = await service.initializeDeviceKey();
    // Taken before the spy is set. Inside the mock, deviceKeys.sign would be the mock itself,
    // which would call itself without end.
    const sign = deviceKeys.sign;
    // The mock puts a line break after each full 20 characters of the signature, which signData
    // has to take out again.
    jest.spyOn(deviceKeys, 'sign').mockImplementation(async (text, alias) => {
      const { signature } = await sign(text, alias);
      return { signature: signature.replace(/.{20}/g, '$&\r\n') };
    });
    // 潮 takes three bytes in UTF-8, so the check below also fails if the text is signed in another
    // encoding.
    const signature = await service.signData('潮');
    expect(signature).not.toMatch(/\s/);
    expect(isSigned(publicKey, '潮', signature)).toBe(true);
  });

  test('with a lost key makes one new pair for all callers, after the payloads of the old key are deleted', async () => {
    const { service, onKeyChanged } = start();
    await service.initializeDeviceKey();
    generated.mockClear();
    await loseKey();

    const texts = ['a', 'b', 'c'];
    // All three calls start before any has finished, so they meet the lost key together and one
    // new pair must serve them all.
    const signatures = await Promise.all(texts.map((text) => service.signData(text)));
    const publicKey = await service.getPublicKey();
    expect(
      signatures.map((signature, index) => isSigned(publicKey, texts[index]!, signature)),
    ).toEqual([true, true, true]);
    expect(generated).toHaveBeenCalledTimes(1);
    expect(onKeyChanged).toHaveBeenCalledTimes(1);
    // Jest numbers the calls of all mocks in one sequence, so the numbers of two mocks can be
    // compared.
    expect(onKeyChanged.mock.invocationCallOrder[0]).toBeLessThan(
      generated.mock.invocationCallOrder[0]!,
    );
  });

  test('fails with a key that is there but doesn’t work, and keeps it', async () => {
    const { service } = start();
    await service.initializeDeviceKey();
    jest.spyOn(deviceKeys, 'sign').mockRejectedValue(new Error('hardware busy'));
    await expect(service.signData('a')).rejects.toThrow('hardware busy');
    // The one call is from initializeDeviceKey, as the count isn't cleared here; signData added
    // none.
    expect(generated).toHaveBeenCalledTimes(1);
  });
});
