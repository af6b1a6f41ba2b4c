import type { TextKey } from '../../i18n/textKeys';
import { getApiErrorMessage, getApiErrorStatus } from '../../services/api/errors';

/** Why a code wasn't accepted, as the text to show. */
export type ExplainFailure = (error: unknown) => TextKey;

const words = (error: unknown) => getApiErrorMessage(error, '').toLowerCase();
const hasOne = (text: string, parts: string[]) => parts.some((part) => text.includes(part));

/** Some back-end errors are about the code, and come as faults of the server all the same. */
const isOutage = (status: number | undefined) => status === 500 || status === 503;

export const explainEmailFailure: ExplainFailure = (error) => {
  const status = getApiErrorStatus(error);
  if (status === undefined) return 'auth.errorMessages.connectionIssue';
  if (status === 404) return 'auth.errorMessages.accountNotFound';
  if (status === 429) return 'auth.errorMessages.tooManyAttempts';
  const isAboutCode = hasOne(words(error), ['invalid', 'expire', 'incorrect', 'token', 'code']);
  return isOutage(status) && !isAboutCode
    ? 'auth.errorMessages.serverError'
    : 'auth.errorMessages.wrongOrExpired';
};

export const explainSmsFailure: ExplainFailure = (error) => {
  const status = getApiErrorStatus(error);
  const text = words(error);
  if (status === undefined) return 'auth.errorMessages.connectionIssue';
  if (status === 404) return 'auth.errorMessages.accountNotFound';
  if (status === 429) return 'auth.errorMessages.tooManyAttempts';
  if (isOutage(status) && !hasOne(text, ['invalid', 'incorrect', 'token', 'code'])) {
    return 'auth.errorMessages.serverError';
  }
  if (status === 400 || status === 401) {
    if (text.includes('expire')) return 'auth.errorMessages.codeExpired';
    const isWrong = hasOne(text, ['invalid', 'incorrect', 'wrong']);
    if (!isWrong && text.includes('used')) return 'auth.errorMessages.codeAlreadyUsed';
  }
  return 'auth.errorMessages.wrongCode';
};

/** Why a code or a link wasn't sent; `otherwise` when there is no more to say than that. */
export function explainSendFailure(error: unknown, otherwise: TextKey): TextKey {
  const status = getApiErrorStatus(error);
  if (status === undefined) return 'auth.errorMessages.connectionIssue';
  if (status === 429) return 'auth.errorMessages.tooManyRequests';
  return isOutage(status) ? 'auth.errorMessages.serverError' : otherwise;
}
