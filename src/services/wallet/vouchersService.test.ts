/** @jest-environment node */
import { STORAGE_KEYS } from '../../config/storageKeys';
import { cacheStorage, storage } from '../../platform/storage';
import { answerWith, type FakeAnswer, heldAnswer } from '../../testing/fakeBackEnd';
import { startAfresh } from '../../testing/fakeCms';
import { apiClient } from '../api/apiClient';
import { sanityService } from '../content/sanityService';
import { deviceKeyService } from '../device/deviceKeyService';
import { startNewSession } from '../session/storedSession';
import { clearOfflineCopies } from '../session/visitorData';
import { readStoredVouchers } from './voucherList';
import { vouchersService } from './vouchersService';
import { couponToVoucher } from './walletVoucher';

const SILENCE = new Promise<never>(() => undefined);
const TART = { voucher_id: 'a', template_id: 'T', status: 'UNUSED', voucherify_code: 'SECRET' };
const PAYLOAD = { v: 'v3', u: 1, pw: 2, vc: 'HELD' };

const answer = (reply: FakeAnswer | Promise<FakeAnswer>) => answerWith(apiClient, () => reply);
const send = (data: unknown) => answer({ body: { success: true, data } });
const cmsSays = (template: object | Promise<never>) =>
  jest
    .spyOn(sanityService, 'getVoucherTemplateById')
    .mockImplementation(async () => template as never);
const heldPayload = (id: string) => storage.getItemAsync(`v3_voucher_payload_${id}`);
const heldCode = (id: string) => storage.getItemAsync(`active_voucher_qr_presentation_${id}`);

/** The result of a call within this time, after its clean-up. */
async function within<T>(milliseconds: number, call: Promise<T>) {
  let result: T | Error | undefined;
  call.then(
    (value) => (result = value),
    (error: Error) => (result = error),
  );
  await jest.advanceTimersByTimeAsync(milliseconds);
  return result;
}
/** Lets started calls send their requests. */
const pass = () => jest.advanceTimersByTimeAsync(0);
const list = () => within(0, vouchersService.getMyVouchers());

startAfresh();
beforeEach(async () => {
  await clearOfflineCopies();
  await storage.setItemAsync(STORAGE_KEYS.USER_DATA, JSON.stringify({ id: 'mei' }));
  await storage.setItemAsync(STORAGE_KEYS.DATA_OWNER, 'mei');
  await deviceKeyService.initializeDeviceKey();
  cmsSays({ title: 'Egg tart' });
  jest.useFakeTimers();
});
afterEach(() => jest.useRealTimers());

describe('the list', () => {
  test('has only the vouchers, and is stored with their CMS content but without codes', async () => {
    send({
      vouchers: [TART, null, { voucher_id: 'card', initial_amount: 0 }, { voucher_id: 'b' }],
    });
    expect(await list()).toMatchObject([
      { id: 'a', title: 'Egg tart', code: 'SECRET' },
      { id: 'b', title: 'Voucher: UNKNOWN', description: 'Exclusive reward.' },
    ]);
    expect(await cacheStorage.getItemAsync('v3_voucher_list')).not.toContain('SECRET');
    cmsSays(SILENCE);
    expect(await readStoredVouchers()).toMatchObject([{ title: 'Egg tart' }, { id: 'b' }]);

    send([{ ...TART, status: 'REDEEMED' }]);
    expect(await within(3000, vouchersService.getMyVouchers())).toMatchObject([
      { title: 'Egg tart', isRedeemed: true },
    ]);
  });

  test.each<FakeAnswer>([
    undefined,
    { body: {} },
    { body: { success: false, data: [] } },
    { body: { success: true, data: [{ voucher_id: {} }] } },
  ])('answered with %j deletes nothing: the stored one is used', async (reply) => {
    send([TART]);
    await list();
    await vouchersService.saveV3Cache('a', PAYLOAD);
    answer(reply);
    expect(await list()).toMatchObject([{ id: 'a' }]);
    expect(await heldPayload('a')).not.toBeNull();

    await storage.setItemAsync(STORAGE_KEYS.DATA_OWNER, 'ken');
    expect(await list()).toBeInstanceOf(Error);
  });

  test('is given even if it can’t be stored, and deletes the payloads of other vouchers', async () => {
    await vouchersService.saveV3Cache('gone', PAYLOAD);
    jest.spyOn(cacheStorage, 'setItemAsync').mockRejectedValue(new Error('Full'));
    send([TART]);
    expect(await list()).toMatchObject([{ id: 'a' }]);
    expect(await heldPayload('gone')).toBeNull();
  });

  test('is not stored when it comes after a sign-out', async () => {
    answerWith(apiClient, () => ({ body: { data: [TART] } }));
    cmsSays({}).mockImplementation(async () => (startNewSession(), null));
    await list();
    expect(await readStoredVouchers()).toBeNull();
  });

  test('is not replaced by an older one that comes later', async () => {
    const { answer: older, give } = heldAnswer();
    answer(older);
    const first = vouchersService.getMyVouchers();
    send([{ voucher_id: 'new' }]);
    await vouchersService.saveV3Cache('new', PAYLOAD);
    await list();
    give({ body: { success: true, data: [TART] } });
    await within(0, first);
    expect(await readStoredVouchers()).toMatchObject([{ id: 'new' }]);
    expect(await heldPayload('new')).not.toBeNull();
  });

  test('of the next user is not given to somebody who has signed out', async () => {
    const { answer: failure, give } = heldAnswer();
    answer(failure);
    const first = vouchersService.getMyVouchers();
    startNewSession();
    send([TART]);
    await list();
    give(undefined);
    expect(await within(0, first)).toBeInstanceOf(Error);
  });
});

describe('the code', () => {
  const show = (wait = 0) => within(wait, vouchersService.getVoucherQr('a', 'T'));
  const PARTNER = { voucher_type: 'external', code: 'FERRY' };

  test.each([
    [PARTNER, 'partner_qr', { qrCode: 'FERRY', displayType: 'qr_code', showCode: false }],
    [PARTNER, 'partner_qr_text', { qrCode: 'FERRY', displayType: 'qr_code', showCode: true }],
    [PARTNER, undefined, { code: 'FERRY', displayType: 'plain_text' }],
    [PAYLOAD, 'plain_text', { qrCode: '', code: 'HELD', displayType: 'plain_text' }],
    [PAYLOAD, undefined, { code: 'HELD', displayType: 'qr_code' }],
  ])('of %j shown as %s', async (payload, displayAs, expected) => {
    cmsSays({ displayAs });
    send(payload);
    expect(await show()).toMatchObject(expected);
  });

  test('stays while more than five seconds are left, unless the clock was set back', async () => {
    send(PAYLOAD);
    const first = await show(114_999);
    expect(await show(1)).toEqual(first);
    const second = await show();
    expect(second).not.toEqual(first);
    jest.setSystemTime(Date.now() - 60_000);
    expect(await show()).not.toEqual(second);
  });

  test.each<[string, FakeAnswer | Promise<never>]>([
    ['silence', SILENCE],
    ['an empty payload', { body: { success: true, data: {} } }],
    ['a refusal', { body: { success: false, data: { code: 'NO' } } }],
  ])('is made of the stored payload within 700 ms of %s, without the CMS', async (_case, reply) => {
    cmsSays({ displayAs: 'plain_text' });
    send([TART]);
    await list();
    await vouchersService.saveV3Cache('a', PAYLOAD);
    cmsSays(SILENCE);
    answer(reply);
    expect(await show(700)).toMatchObject({ code: 'HELD', displayType: 'plain_text' });
  });

  test('is gone after a sign-out, also where no payload was stored with it', async () => {
    send({ v: 'v2', vc: 'SHOWN' });
    await show();
    expect(await heldPayload('a')).toBeNull();
    answer(undefined);
    expect(await show()).toMatchObject({ code: 'SHOWN' });
    await clearOfflineCopies();
    expect(await show()).toMatchObject({ message: 'Network Error' });
  });

  test.each([PAYLOAD, { v: 'v2', vc: 'SHOWN' }])('of %j is never another person’s', async (one) => {
    send(one);
    await show();
    answer(undefined);
    expect(await show()).toHaveProperty('qrCode');
    await storage.setItemAsync(STORAGE_KEYS.DATA_OWNER, 'ken');
    expect(await show()).toMatchObject({ message: 'Network Error' });
  });

  test('is neither shown nor stored if the answer comes after a sign-out', async () => {
    const { answer: late, give } = heldAnswer();
    answer(late);
    const code = vouchersService.getVoucherQr('a', 'T');
    await pass();
    await clearOfflineCopies();
    give({ body: { data: PAYLOAD } });
    expect(await within(0, code)).toBeInstanceOf(Error);
    expect([await heldPayload('a'), await heldCode('a')]).toEqual([null, null]);
  });

  test('is asked for with its id as one segment', async () => {
    const sent = send(PAYLOAD);
    await vouchersService.getVoucherQr('../my');
    expect(sent[0]?.url).toBe('/api/vouchers/..%2Fmy/qr');
  });
});

test('payloads are fetched ahead for own unused coupons whose stored one ends soon', async () => {
  const now = Date.now() / 1000;
  await vouchersService.saveV3Cache('soon', { ...PAYLOAD, u: now + 36_000 });
  await vouchersService.saveV3Cache('later', { ...PAYLOAD, u: now + 86_400 });
  const sent = send({
    results: [
      { voucherId: 'soon', success: false },
      { voucherId: 'new', success: true, data: PAYLOAD },
    ],
  });
  const entries = [
    ...['soon', 'later', 'new'].map((voucher_id) => ({ voucher_id, status: 'UNUSED' })),
    { voucher_id: 'used', status: 'REDEEMED' },
    { voucher_id: 'ferry', status: 'UNUSED', voucher_type: 'external' },
  ];
  await vouchersService.syncOfflinePayloads(entries.map((entry) => couponToVoucher(entry)));
  expect(sent).toMatchObject([{ body: { voucherIds: ['soon', 'new'] } }]);
  expect(await heldPayload('new')).toBe(JSON.stringify(PAYLOAD));
});

test('payloads that were fetched ahead are not stored after a sign-out', async () => {
  const { answer: late, give } = heldAnswer();
  const sent = answer(late);
  const vouchers = [couponToVoucher({ voucher_id: 'a', status: 'UNUSED' })];
  const syncs = [1, 2].map(() => vouchersService.syncOfflinePayloads(vouchers));
  await pass();
  await clearOfflineCopies();
  give({ body: { results: [{ voucherId: 'a', success: true, data: PAYLOAD }] } });
  await within(0, Promise.all(syncs));
  expect([await heldPayload('a'), sent.length]).toEqual([null, 1]);
});
