/**
 * Ids and URLs are checked with `isFilled`; texts that are shown with `hasText`, as they mustn't be
 * blank.
 */

/** True for a string that isn't empty. */
export const isFilled = (value: unknown): value is string =>
  typeof value === 'string' && value !== '';

/** The first string that isn't empty, else "". It isn't trimmed. */
export const firstText = (...texts: (string | null | undefined)[]): string =>
  texts.find(isFilled) ?? '';

/** True for a string with more than whitespace in it. */
export const hasText = (value: unknown): value is string =>
  typeof value === 'string' && value.trim() !== '';

/** The string if it holds more than whitespace, else undefined. It isn't trimmed. */
export const asText = (value: unknown): string | undefined => (hasText(value) ? value : undefined);

/** The first string with more than whitespace in it, trimmed; else undefined. */
export const preferFilledText = (...values: unknown[]): string | undefined =>
  values.find(hasText)?.trim();

/** The trimmed string, or a number as a string; else "". */
export function textOf(value: unknown): string {
  if (typeof value === 'number' && Number.isFinite(value)) return String(value);
  return typeof value === 'string' ? value.trim() : '';
}
