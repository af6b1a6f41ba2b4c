import { answerWith, type FakeAnswer } from '../../testing/fakeBackEnd';
import { handleError, TicketsServiceError } from '../tickets/ticketErrors';
import { ApiClient } from './apiClient';
import { unwrapOrThrow } from './envelope';
import { classifyAuthError, getApiErrorStatus, getRefusalCode, isRefusal } from './errors';

const JSON_TYPE = 'application/json; charset=utf-8';
const PAGE = '<!doctype html><title>Hall Wi-Fi</title>';

function call(answer: FakeAnswer): Promise<unknown> {
  const client = new ApiClient();
  answerWith(client, () => answer);
  return client.get('/api/things');
}

/** The error as the client throws it, and as a service throws it again. */
async function failuresOf(answer: FakeAnswer): Promise<unknown[]> {
  const failure = await call(answer)
    .then(unwrapOrThrow)
    .then(
      () => 'no failure',
      (error: unknown) => error,
    );
  expect(failure).toBeInstanceOf(Error);
  return [failure, handleError(failure)];
}

test.each<[string, FakeAnswer, unknown]>([
  ['an empty body', { body: '', contentType: JSON_TYPE }, ''],
  ['plain text, even when called HTML', { body: 'OK', contentType: 'text/html' }, 'OK'],
  ['a JSON text', { body: '"done"', contentType: JSON_TYPE }, 'done'],
  ['JSON that quotes a page', { body: '{"a":"<html>"}' }, { a: '<html>' }],
])('%s is a success', async (_case, answer, body) => {
  await expect(call(answer)).resolves.toEqual(body);
});

test.each<[string, FakeAnswer]>([
  ['a page', { body: PAGE }],
  ['a scrap of a page', { body: '<h1>Log in</h1>', contentType: 'text/html' }],
  ['JSON that breaks off', { body: '{"data":[{"id"', contentType: JSON_TYPE }],
])('%s with status 200 fails as an outage', async (_case, answer) => {
  expect(await call(answer).catch(classifyAuthError)).toBe('server_unavailable');
});

test.each<[unknown, unknown]>([
  [{ success: true, data: { id: 1 } }, { id: 1 }],
  [{ success: true, data: {} }, {}],
  [{ data: [] }, []],
  [{ id: 1 }, { id: 1 }],
  [[], []],
])('%j holds %j', (body, payload) => {
  expect(unwrapOrThrow(body)).toEqual(payload);
});

test.each<[string, FakeAnswer]>([
  ['a dead network', undefined],
  ['a page', { body: PAGE }],
  ['a page of a proxy', { status: 403, body: PAGE }],
  ['a gateway that gave up', { status: 504 }],
  ['{}', { body: {} }],
  ['an empty envelope', { body: { success: true, data: null, message: 'OK' } }],
  ['a text', { body: 'OK' }],
])('%s in place of a record is no refusal', async (_case, answer) => {
  for (const failure of await failuresOf(answer)) {
    expect([isRefusal(failure), getRefusalCode(failure)]).toEqual([false, undefined]);
  }
});

test.each<[number, object, string | undefined]>([
  [400, { error: 'CONDITION_FAILED' }, 'CONDITION_FAILED'],
  [409, { code: 'SOLD_OUT', error: 'CONFLICT' }, 'SOLD_OUT'],
  [404, { error: { errorCode: 'GONE' } }, 'GONE'],
  [400, { error: 'Not today' }, undefined],
  [200, { success: false, error: { code: 'LOCKED' }, data: { id: 1 } }, 'LOCKED'],
])('%d with %j is a refusal', async (status, body, code) => {
  for (const failure of await failuresOf({ status, body })) {
    expect(isRefusal(failure)).toBe(true);
    expect([getApiErrorStatus(failure), getRefusalCode(failure)]).toEqual([status, code]);
  }
});

test('a service converts the failure into its own error', () => {
  const refusal = { success: false, message: 'Frozen' };
  expect(() => unwrapOrThrow(refusal, handleError)).toThrow('Frozen');
  expect(() => unwrapOrThrow({}, handleError)).toThrow(TicketsServiceError);
});
