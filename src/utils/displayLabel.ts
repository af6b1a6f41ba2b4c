import { isRecord } from './record';
import { asText, textOf } from './text';

/** The fields that can hold the name of a record, in order of preference. */
const LABEL_KEYS = [
  'ticket_short_name',
  'ticket_description',
  'ticketTypeName',
  'name',
  'text',
  'title',
  'en',
];

function labelOf(value: unknown): string {
  if (!isRecord(value)) return textOf(value);
  return textOf(LABEL_KEYS.map((key) => asText(value[key])).find((text) => text !== undefined));
}

/** The first value with a label: a string, a number, or a record with a name. */
export const displayLabel = (...values: unknown[]): string =>
  // Older versions of the back end stored records as "[object Object]".
  values.map(labelOf).find((label) => label !== '' && label !== '[object Object]') ?? '';
