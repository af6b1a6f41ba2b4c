import { explainEmailFailure, explainSmsFailure } from './codeFailures';

const failure = (status: number | undefined, text = '') =>
  Object.assign(new Error('Request failed with status code 1'), {
    status,
    response:
      status === undefined
        ? undefined
        : { status, data: text.startsWith('<') ? text : { message: text } },
  });

it.each([
  [undefined, '', 'connectionIssue', 'connectionIssue'],
  [404, '', 'accountNotFound', 'accountNotFound'],
  [429, '', 'tooManyAttempts', 'tooManyAttempts'],
  [400, 'The token has EXPIRED or is invalid', 'wrongOrExpired', 'codeExpired'],
  [401, 'Incorrect: it was used', 'wrongOrExpired', 'wrongCode'],
  [401, 'Already used', 'wrongOrExpired', 'codeAlreadyUsed'],
  [403, 'expired', 'wrongOrExpired', 'wrongCode'],
  [500, 'Invalid code', 'wrongOrExpired', 'wrongCode'],
  [503, 'It expired', 'wrongOrExpired', 'serverError'],
  [503, 'Out of order', 'serverError', 'serverError'],
  [502, 'Invalid gateway', 'serverError', 'serverError'],
  [403, '<html>Blocked</html>', 'serverError', 'serverError'],
  [200, 'It expired', 'wrongOrExpired', 'codeExpired'],
])('%s "%s" reads "%s" for an e-mail code and "%s" for an SMS', (status, text, email, sms) => {
  expect(explainEmailFailure(failure(status, text))).toBe(`auth.errorMessages.${email}`);
  expect(explainSmsFailure(failure(status, text))).toBe(`auth.errorMessages.${sms}`);
});
