import type { LanguageCode } from '../../i18n/i18n';
import { asRecord, isRecord, type UnknownRecord } from '../../utils/record';
import { textOf } from '../../utils/text';
import { formatSeat } from '../tickets/ticketSeat';

/** A seat, as the seat map and the seat endpoints describe it. */
export interface MapSeat {
  /** The seat's label on the map, which is also its id at the back end. */
  objectId: string;
  section?: string;
  row?: string;
  number?: string;
  categoryKey?: string;
  /** Only set on seats from the back end. */
  channelKey?: string;
}

export interface SeatMapCategory {
  key: string;
  label: string;
  color?: string;
}

/** The colours of the map and its legend. */
export const SEAT_MAP_COLORS = {
  selected: '#FFFFFF',
  /** The user's own seats. */
  mine: '#5DFF9E',
  unavailable: '#3A3A3A',
  /** For a category without a colour in the chart. */
  availableFallback: '#ECEAEA',
} as const;

/**
 * The chart calls this function for the colour of each object. It is passed to the chart's page as
 * source code; the labels of the user's seats are in `extraConfig`.
 */
export const MARK_MY_SEATS_OBJECT_COLOR = `function (object, defaultColor, extraConfig) {
  var mine = extraConfig && extraConfig.mine;
  return Array.isArray(mine) && mine.indexOf(object.label) >= 0
    ? extraConfig.mineColor
    : defaultColor;
}`;

/** The value of the first of these keys that is set, even if it is an empty string. */
export const firstPresent = (record: UnknownRecord, ...keys: string[]) =>
  keys.map((key) => record[key]).find((value) => value !== undefined && value !== null);

/** Makes a seat without its empty fields; null if it has no id. */
export function toMapSeat(texts: Record<keyof MapSeat, string>): MapSeat | null {
  const { objectId, ...parts } = texts;
  if (objectId === '') return null;
  const filled = Object.entries(parts).filter(([, text]) => text !== '');
  return { objectId, ...Object.fromEntries(filled) };
}

/** A label can be a string or an object with a `label`. */
const labelOf = (value: unknown) => textOf(isRecord(value) ? value.label : value);
const keyOf = (value: unknown) => textOf(isRecord(value) ? value.key : value);

/** Reads a seat from an object of the chart. */
export function readSeatsioObject(object: unknown): MapSeat | null {
  const { label, id, labels, category } = asRecord(object);
  const { section, parent, own } = asRecord(labels);
  return toMapSeat({
    objectId: textOf(label) === '' ? textOf(id) : textOf(label),
    section: labelOf(section),
    row: labelOf(parent),
    number: labelOf(own),
    categoryKey: keyOf(category),
    channelKey: '',
  });
}

/** The name of a seat on all seat screens. */
export function pickedSeatLabel(seat: MapSeat): string {
  const label = formatSeat(seat);
  return label === '' ? seat.objectId : label;
}

export function readSeatMapCategories(categories: unknown): SeatMapCategory[] {
  if (!Array.isArray(categories)) return [];
  return categories.filter(isRecord).flatMap((category) => {
    const key = keyOf(category);
    if (key === '') return [];
    const label = textOf(category.label);
    const color = textOf(category.color);
    return { key, label: label === '' ? key : label, ...(color !== '' && { color }) };
  });
}

export const seatMapLanguage = (language: string): LanguageCode =>
  language === 'zh-Hant' || language === 'zh-Hans' ? language : 'en';

/** Waits for an answer of the chart, with a time-out, since its page may never answer. */
export async function settleChartCall<T>(call: Promise<T>, milliseconds = 8000): Promise<T> {
  if (typeof (call as Partial<Promise<T>> | undefined)?.then !== 'function') {
    throw new Error('The seat map has no such call');
  }
  let timer: ReturnType<typeof setTimeout> | undefined;
  const timeOut = new Promise<never>((_resolve, reject) => {
    timer = setTimeout(() => reject(new Error('Seat map did not answer')), milliseconds);
  });
  try {
    return await Promise.race([call, timeOut]);
  } finally {
    clearTimeout(timer);
  }
}

const bodyOf = (error: unknown) => asRecord(asRecord(asRecord(error).response).data);

/** The error code of a refused seat request. */
export function readSeatingErrorCode(error: unknown): string | null {
  const body = bodyOf(error);
  const code = [body.code, asRecord(body.error).code].map(textOf).find((text) => text !== '');
  return code ?? null;
}

/** The labels of the seats that caused the refusal. */
export function readSeatingErrorLabels(error: unknown): string[] {
  const body = bodyOf(error);
  const labels = [body.labels, asRecord(body.details).labels].find(Array.isArray);
  return textsOf(labels);
}

export const textsOf = (list: unknown): string[] =>
  Array.isArray(list) ? list.map(textOf).filter((text) => text !== '') : [];
