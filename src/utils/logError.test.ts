/*
 * Checks what reaches `console.error`: errors shrink to a few facts, while secrets in texts and
 * messages are masked. The tests pass their values through `written`, which returns the arguments
 * of the first line logged. The cases cover both what must vanish and what must stay readable.
 */
import { AxiosError, AxiosHeaders } from 'axios';

import { logError } from './logError';

const written = (...parts: Parameters<typeof logError>) => {
  const channel = jest.spyOn(console, 'error').mockImplementation(() => undefined);
  logError(...parts);
  // The calls must be read before `mockRestore`, which wipes them.
  const line = channel.mock.calls[0];
  channel.mockRestore();
  return line;
};

describe('logError', () => {
  test('logs the failure of a request without what was sent', () => {
    const config = {
      method: 'post',
      url: '/api/auth/login/email?source=secret-query',
      headers: new AxiosHeaders({ Authorization: 'Bearer secret-token' }),
      data: '{"password":"secret-password"}',
    };
    const error = new AxiosError('Request failed', 'ERR_BAD_REQUEST', config, undefined, {
      status: 401,
      statusText: '',
      headers: {},
      config,
      data: { email: 'secret-address' },
    });

    const line = written('[AuthService]', 'Login failed', error);

    expect(line).toEqual([
      '[AuthService]',
      'Login failed',
      {
        name: 'AxiosError',
        message: 'Request failed',
        status: 401,
        code: 'ERR_BAD_REQUEST',
        method: 'POST',
        path: '/api/auth/login/email',
      },
    ]);
    // Each planted value contains this word, so a leak from the query, header, body or answer
    // would show.
    expect(JSON.stringify(line)).not.toContain('secret');
  });

  test.each([
    ['a bearer token', 'sent Bearer abc.def-1 twice', 'sent Bearer *** twice'],
    ['a signed token', 'got eyJhbGciOi.eyJzdWIi.c2ln here', 'got *** here'],
    ['an encrypted token', 'got eyJhbGci.a-1.b_2..c3 here', 'got *** here'],
    ['an e-mail address', 'mei.lee+1@festival.example left', '*** left'],
    ['a phone number', 'no code for +85291234567', 'no code for ***'],
    ['a claim link', 'open https://x.example/tickets/claim/0aF9?a=1', '/tickets/claim/***?a=1'],
    ['a token in a query', 'roruvuveva://auth/verify?token=1234&b=2', 'verify?token=***&b=2'],
    ['a token in an encoded link', 'url=x%3Ftoken%3D1234', 'url=x%3Ftoken%3D***'],
    ['a claim link within a link', 'to=%2Ftickets%2Fclaim%2F0aF9&b=2', '%2Fclaim%2F***&b=2'],
    ['a claim that is checked', 'GET /api/ticket-claim/validate/0aF9', '/validate/***'],
    ['a claim token in a body', '{"claim_token":"0aF9"}', '{"claim_token":"***"}'],
    ['a named token', '?access_token=12.34', '?access_token=***'],
  ])('masks %s, in a text and in the message of an error', (_, text, expected) => {
    // A text is masked directly, an error's message by way of `errorFacts`.
    expect(written('[Links]', text)?.[1]).toContain(expected);
    expect(written('[Links]', new Error(text))?.[1]).toMatchObject({
      message: expect.stringContaining(expected),
    });
  });

  test('a long text takes no time', () => {
    // Without an "@" to find, a scan from every letter would take about 100,000² / 2, or 5
    // billion, steps; the look-behind lets only the first letter start one.
    const start = performance.now();
    written('[Any]', 'a'.repeat(100_000));
    expect(performance.now() - start).toBeLessThan(1000);
  });

  // The version stays because no letter follows a dot after its "@", and the build because its "+"
  // comes right after a digit, which the pattern for phone numbers rules out. An object without
  // `config`, `response` or `stack` passes unchanged.
  test.each([
    ['a thrown text', 'no network', 'no network'],
    ['a version', 'react-native@0.88.2', 'react-native@0.88.2'],
    ['a build', '1.0.0+20260321', '1.0.0+20260321'],
    ['nothing', undefined, undefined],
    ['an object that is no error', { reason: 'late' }, { reason: 'late' }],
  ])('takes %s', (_, error, expected) => {
    expect(written('[Any]', error)).toEqual(['[Any]', expected]);
  });
});
