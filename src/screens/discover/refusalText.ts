import { getApiErrorBody } from '../../services/api/errors';
import { asRecord } from '../../utils/record';
import { preferFilledText } from '../../utils/text';

/** The ticket office's own words. Its `error` is often a code, so `message` comes first. */
export function refusalText(failure: unknown): string | undefined {
  const { message, error } = getApiErrorBody(failure);
  return preferFilledText(message, error, asRecord(error).message);
}
