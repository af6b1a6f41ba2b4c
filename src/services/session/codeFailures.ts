import type { TextKey } from '../../i18n/textKeys';
import { getApiErrorMessage, getApiErrorStatus, isRefusal } from '../api/errors';

/** Why a code wasn't accepted, as the text to show. */
export type ExplainFailure = (error: unknown) => TextKey;

const words = (error: unknown) => getApiErrorMessage(error, '').toLowerCase();
const hasOne = (text: string, parts: string[]) => parts.some((part) => text.includes(part));

/** Some faults of the server are about the code all the same, and say so in one of these words. */
function isOutage(error: unknown, aboutCode: string[] = []): boolean {
  const mayBeAboutCode = [500, 503].includes(getApiErrorStatus(error) ?? 0);
  return !isRefusal(error) && !(mayBeAboutCode && hasOne(words(error), aboutCode));
}

/** Nobody has looked at the code: it may well be right. */
export const leavesCodeOpen = (reason: TextKey): boolean =>
  reason === 'auth.errorMessages.connectionIssue' || reason === 'auth.errorMessages.serverError';

export const explainEmailFailure: ExplainFailure = (error) => {
  const status = getApiErrorStatus(error);
  if (status === undefined) return 'auth.errorMessages.connectionIssue';
  if (status === 429) return 'auth.errorMessages.tooManyAttempts';
  if (isOutage(error, ['invalid', 'expire', 'incorrect', 'token', 'code'])) {
    return 'auth.errorMessages.serverError';
  }
  return status === 404
    ? 'auth.errorMessages.accountNotFound'
    : 'auth.errorMessages.wrongOrExpired';
};

export const explainSmsFailure: ExplainFailure = (error) => {
  const status = getApiErrorStatus(error);
  const text = words(error);
  if (status === undefined) return 'auth.errorMessages.connectionIssue';
  if (status === 429) return 'auth.errorMessages.tooManyAttempts';
  if (isOutage(error, ['invalid', 'incorrect', 'token', 'code'])) {
    return 'auth.errorMessages.serverError';
  }
  if (status === 404) return 'auth.errorMessages.accountNotFound';
  if ([200, 400, 401].includes(status)) {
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
  return isOutage(error) ? 'auth.errorMessages.serverError' : otherwise;
}
