import { getApiErrorBody } from '../../services/api/errors';
import { asRecord } from '../../utils/record';
import { preferFilledText } from '../../utils/text';

/** The back end's error message. `message` is preferred, because `error` is often a code. */
export function refusalText(failure: unknown): string | undefined {
  const { message, error } = getApiErrorBody(failure);
  return preferFilledText(message, error, asRecord(error).message);
}
