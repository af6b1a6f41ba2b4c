import { i18n } from '../../i18n/i18n';
import { logError } from '../../utils/logError';
import { isRecord } from '../../utils/record';
import { ApiError, type ApiResponse, getApiErrorMessage } from '../api/errors';

/** The visitor has signed in otherwise, signed out or gone on as a guest in the meantime. */
export const OVERTAKEN = 'The sign-in was overtaken';

function messageOfBody(body: unknown): string | undefined {
  if (!isRecord(body)) return undefined;
  const inner = isRecord(body.error) ? body.error.message : undefined;
  return [body.error, inner, body.message].find(
    (text): text is string => typeof text === 'string' && text !== '',
  );
}

/**
 * The error of a sign-in, session or password call. Unlike the other services' it takes no plain
 * text of a body for a message, and only the code at the top of the body for its own.
 */
export function handleError(error: unknown): ApiError {
  const { message, code, response } = (isRecord(error) ? error : {}) as {
    message?: string;
    code?: string;
    response?: ApiResponse;
  };
  const ownMessage = getApiErrorMessage({ message });
  // Every missing answer reads the same: only the code tells a time-out from a dropped request.
  if (!response) return Object.assign(new ApiError(ownMessage), code !== undefined && { code });

  const result = new ApiError(messageOfBody(response.data) ?? ownMessage);
  result.response = response;
  result.status = response.status;
  if (isRecord(response.data) && typeof response.data.code === 'string') {
    result.code = response.data.code;
  }
  return result;
}

/** The new password counts, but the phone holds no session for it. The message is for the visitor. */
export class SessionNotStoredError extends Error {
  constructor() {
    super(i18n.t('auth.errorMessages.newSessionNotStored'));
  }
}

/** Runs what follows a password that the back end has accepted: no failure there takes it back. */
export async function afterNewPassword<T>(step: () => Promise<T>): Promise<T> {
  try {
    return await step();
  } catch (error) {
    // The session was replaced while the request ran, so there is nothing to tell.
    if (error instanceof Error && error.message === OVERTAKEN) throw error;
    logError('[AuthService] The session of the new password was not stored:', error);
    throw new SessionNotStoredError();
  }
}
