import type { TextKey } from '../../i18n/textKeys';
import { getApiErrorMessage, getApiErrorStatus, isRefusal } from '../api/errors';

/** Returns the text key for why a code wasn't accepted. */
export type ExplainFailure = (error: unknown) => TextKey;

const errorText = (error: unknown) => getApiErrorMessage(error, '').toLowerCase();
const includesAny = (text: string, parts: string[]) => parts.some((part) => text.includes(part));

/**
 * True if the call failed for a reason that has nothing to do with the code. Some errors with
 * status 500 or 503 are about the code, which their message shows.
 */
function isOutage(error: unknown, aboutCode: string[] = []): boolean {
  const mayBeAboutCode = [500, 503].includes(getApiErrorStatus(error) ?? 0);
  return !isRefusal(error) && !(mayBeAboutCode && includesAny(errorText(error), aboutCode));
}

/** True if the code wasn't checked at all, so it may be right. */
export const wasCodeUnchecked = (reason: TextKey): boolean =>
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
  const text = errorText(error);
  if (status === undefined) return 'auth.errorMessages.connectionIssue';
  if (status === 429) return 'auth.errorMessages.tooManyAttempts';
  if (isOutage(error, ['invalid', 'incorrect', 'token', 'code'])) {
    return 'auth.errorMessages.serverError';
  }
  if (status === 404) return 'auth.errorMessages.accountNotFound';
  if ([200, 400, 401].includes(status)) {
    if (text.includes('expire')) return 'auth.errorMessages.codeExpired';
    const isWrong = includesAny(text, ['invalid', 'incorrect', 'wrong']);
    if (!isWrong && text.includes('used')) return 'auth.errorMessages.codeAlreadyUsed';
  }
  return 'auth.errorMessages.wrongCode';
};

/**
 * Returns the text key for why a code or link wasn't sent; `otherwise` if the reason is unknown.
 */
export function explainSendFailure(error: unknown, otherwise: TextKey): TextKey {
  const status = getApiErrorStatus(error);
  if (status === undefined) return 'auth.errorMessages.connectionIssue';
  if (status === 429) return 'auth.errorMessages.tooManyRequests';
  return isOutage(error) ? 'auth.errorMessages.serverError' : otherwise;
}
