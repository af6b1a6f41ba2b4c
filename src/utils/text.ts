/** Is there a text? Ids and addresses only have to be there; words for people must not be blank. */

/** True for text that is there, if only a blank. */
export const isFilled = (value: unknown): value is string =>
  typeof value === 'string' && value !== '';

/** The first of the texts that is there, as it stands; else the empty text. */
export const firstText = (...texts: (string | null | undefined)[]): string =>
  texts.find(isFilled) ?? '';

/** True for text with more than blanks in it. */
export const hasText = (value: unknown): value is string =>
  typeof value === 'string' && value.trim() !== '';

/** A text with more than blanks in it, as it stands; else nothing. */
export const asText = (value: unknown): string | undefined => (hasText(value) ? value : undefined);

/** The first text with more than blanks in it, without the blanks around; else nothing. */
export const preferFilledText = (...values: unknown[]): string | undefined =>
  values.find(hasText)?.trim();

/** A text without the blanks around it, or a number written out; else the empty text. */
export function textOf(value: unknown): string {
  if (typeof value === 'number' && Number.isFinite(value)) return String(value);
  return typeof value === 'string' ? value.trim() : '';
}
