import { i18n } from '../../i18n/i18n';
import { logError } from '../../utils/logError';
import { isRecord } from '../../utils/record';
import { ApiError, type ApiResponse, getApiErrorMessage } from '../api/errors';

/**
 * The message of a sign-in that is dropped because the user has signed in otherwise, signed out or
 * continued as a guest while it ran.
 */
export const OVERTAKEN = 'The sign-in was overtaken';

function messageOfBody(body: unknown): string | undefined {
  if (!isRecord(body)) return undefined;
  const inner = isRecord(body.error) ? body.error.message : undefined;
  return [body.error, inner, body.message].find(
    (text): text is string => typeof text === 'string' && text !== '',
  );
}

/**
 * Converts the error of a sign-in, session or password call. Unlike `toApiError` it ignores a
 * plain-text body, and codes that aren't at the top level of the body.
 */
export function handleError(error: unknown): ApiError {
  const { message, code, response } = (isRecord(error) ? error : {}) as {
    message?: string;
    code?: string;
    response?: ApiResponse;
  };
  const ownMessage = getApiErrorMessage({ message });
  // All errors without an answer have the same message: only the code tells a time-out from a
  // dropped request.
  if (!response) return Object.assign(new ApiError(ownMessage), code !== undefined && { code });

  const result = new ApiError(messageOfBody(response.data) ?? ownMessage);
  result.response = response;
  result.status = response.status;
  if (isRecord(response.data) && typeof response.data.code === 'string') {
    result.code = response.data.code;
  }
  return result;
}

/**
 * The back end has accepted the new password, but its session couldn't be stored. The message is
 * shown to the user.
 */
export class SessionNotStoredError extends Error {
  constructor() {
    super(i18n.t('auth.errorMessages.newSessionNotStored'));
  }
}

/**
 * Runs a step after the back end has accepted a new password. If the step fails, the user isn't
 * told that the password was refused.
 */
export async function afterNewPassword<T>(step: () => Promise<T>): Promise<T> {
  try {
    return await step();
  } catch (error) {
    // The user started another session while the request ran, so this one's failure isn't shown.
    if (error instanceof Error && error.message === OVERTAKEN) throw error;
    logError('[AuthService] The session of the new password was not stored:', error);
    throw new SessionNotStoredError();
  }
}
