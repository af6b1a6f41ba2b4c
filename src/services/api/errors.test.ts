import { i18n } from '../../i18n/i18n';
import { handleError } from '../session/authErrors';
import {
  createCall,
  getApiErrorCode,
  getApiErrorMessage,
  orApiError,
  resolveAuthErrorDisplay,
  toApiError,
} from './errors';

/** An error as axios throws it. */
const failure = (status: number, data?: unknown) =>
  Object.assign(new Error(`Request failed with status code ${status}`), {
    request: {},
    response: { status, data },
  });
const noAnswer = Object.assign(new Error('Network Error'), { code: 'ERR_NETWORK', request: {} });
const page = '<!DOCTYPE html><html><body>Bad gateway</body></html>';

test.each<[string, unknown, string, string]>([
  [
    'inactive, though rate limited',
    failure(429, { code: 'USER_ACCOUNT_INACTIVE' }),
    'account_inactive',
    'Your account may have been inactivated. Please contact the administrator.',
  ],
  [
    'rate limited',
    failure(429, { error: 'Slow down' }),
    'rate_limited',
    'Too many requests. Please wait a few minutes before trying again.',
  ],
  [
    'no network',
    noAnswer,
    'server_unavailable',
    'Connection issue. Please check your internet and try again.',
  ],
  [
    'outage',
    failure(503, { error: 'Maintenance' }),
    'server_unavailable',
    'Something went wrong. Please try again in a moment.',
  ],
  [
    'outage told as text',
    failure(400, 'We are OFFLINE'),
    'server_unavailable',
    'Something went wrong. Please try again in a moment.',
  ],
  [
    'page of a proxy',
    failure(400, page),
    'server_unavailable',
    'Something went wrong. Please try again in a moment.',
  ],
  ['a refusal', failure(400, { error: { message: 'Wrong code' } }), 'generic', 'Wrong code'],
  ['a refusal without words', failure(400), 'generic', 'Try later'],
])('%s is told to the visitor', (_case, error, kind, message) => {
  expect(resolveAuthErrorDisplay(error, i18n.t, 'Try later')).toEqual({
    kind,
    message,
    showInactiveModal: kind === 'account_inactive',
  });
});

/**
 * The second error is the one of the sign-in calls, which ignore a plain-text body and nested
 * codes.
 */
test.each<[string, unknown, object, object]>([
  [
    'text in `error`',
    failure(400, { error: ' Taken ', code: 'A' }),
    { message: 'Taken', status: 400, code: 'A' },
    { message: ' Taken ', status: 400, code: 'A' },
  ],
  [
    'object in `error`',
    failure(400, { error: { message: 'Gone', code: 'B' } }),
    { message: 'Gone', status: 400, code: 'B' },
    { message: 'Gone', status: 400, code: undefined },
  ],
  [
    'blank text before a message',
    failure(400, { error: { message: '  ' }, message: 'Old' }),
    { message: 'Old', status: 400 },
    { message: '  ', status: 400 },
  ],
  [
    'plain text',
    failure(400, 'Nope'),
    { message: 'Nope', status: 400 },
    { message: 'An unexpected error occurred', status: 400 },
  ],
  [
    'page of a proxy',
    failure(502, page),
    { message: 'Failed', status: 502 },
    { message: 'An unexpected error occurred', status: 502 },
  ],
  [
    'no answer',
    noAnswer,
    { message: 'Network Error', status: undefined, code: undefined },
    { message: 'Network Error', code: 'ERR_NETWORK' },
  ],
  ['nothing at all', null, { message: 'Failed' }, { message: 'An unexpected error occurred' }],
])('%s becomes an error of a service, and of the sign-in', (_case, error, service, signIn) => {
  const { message, status, code } = toApiError(error, 'Failed');
  expect({ message, status, code }).toEqual(service);
  const own = handleError(error);
  expect({ message: own.message, status: own.status, code: own.code }).toEqual(signIn);
});

test('an error of a service is read like the call that failed', () => {
  const error = toApiError(
    failure(400, { code: '   ', error: { code: ' C ', message: 'Gone' } }),
    '',
  );
  expect(getApiErrorCode(error)).toBe('C');
  expect(getApiErrorMessage(error)).toBe('Gone');
});

test('a failed call is thrown as an error of the service, and logged without its URL', async () => {
  const log = jest.spyOn(console, 'error').mockImplementation();
  const call = () =>
    Promise.reject(Object.assign(failure(409), { config: { url: '/api/exhibitors/5ec4e7' } }));
  const expected = { name: 'ApiError', message: 'Failed to pay', status: 409 };

  await expect(orApiError('Failed to pay', call)).rejects.toMatchObject(expected);
  expect(log).not.toHaveBeenCalled();
  await expect(createCall(toApiError, '[Shop]')('Failed to pay', call)).rejects.toMatchObject(
    expected,
  );
  expect(log.mock.calls).toEqual([['[Shop]', 'Failed to pay', expected]]);
});
