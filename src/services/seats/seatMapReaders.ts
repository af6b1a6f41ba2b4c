import type { LanguageCode } from '../../i18n/i18n';
import { asRecord, isRecord, type UnknownRecord } from '../../utils/record';
import { textOf } from '../../utils/text';
import { formatSeat } from '../tickets/ticketSeat';

/** One seat, as the seat map and the seat calls name it. */
export interface MapSeat {
  /** The seat's name on the map, by which the back end takes it. */
  objectId: string;
  section?: string;
  row?: string;
  number?: string;
  categoryKey?: string;
  /** Only on seats that the back end names. */
  channelKey?: string;
}

export interface SeatMapCategory {
  key: string;
  label: string;
  color?: string;
}

/** The colours that the map and its legends share. */
export const SEAT_MAP_COLORS = {
  selected: '#FFFFFF',
  /** The visitor's own seats. */
  mine: '#5DFF9E',
  unavailable: '#3A3A3A',
  /** Of a category for which the chart names no colour. */
  availableFallback: '#ECEAEA',
} as const;

/**
 * Runs in the page of the chart, which asks it for the colour of every object. The page gets it as
 * text, with the names of the visitor's seats beside it.
 */
export const MARK_MY_SEATS_OBJECT_COLOR = `function (object, defaultColor, extraConfig) {
  var mine = extraConfig && extraConfig.mine;
  return Array.isArray(mine) && mine.indexOf(object.label) >= 0
    ? extraConfig.mineColor
    : defaultColor;
}`;

/** The value of the first of these keys that is there, be it empty. */
export const firstPresent = (record: UnknownRecord, ...keys: string[]) =>
  keys.map((key) => record[key]).find((value) => value !== undefined && value !== null);

/** A seat of these texts, without the empty ones; null when it has no name. */
export function toMapSeat(texts: Record<keyof MapSeat, string>): MapSeat | null {
  const { objectId, ...parts } = texts;
  if (objectId === '') return null;
  const filled = Object.entries(parts).filter(([, text]) => text !== '');
  return { objectId, ...Object.fromEntries(filled) };
}

/** A label of the chart is a text, or a record with the text in it. */
const labelOf = (value: unknown) => textOf(isRecord(value) ? value.label : value);
const keyOf = (value: unknown) => textOf(isRecord(value) ? value.key : value);

/** A seat that the chart reports. */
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

/** How every seat screen names a seat. */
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

/** The language in which to draw the chart. */
export const seatMapLanguage = (language: string): LanguageCode =>
  language === 'zh-Hant' || language === 'zh-Hans' ? language : 'en';

/** Waits for the chart, which lives in a page of its own and may never answer. */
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

/** Why the back end refused a seat call. */
export function readSeatingErrorCode(error: unknown): string | null {
  const body = bodyOf(error);
  const code = [body.code, asRecord(body.error).code].map(textOf).find((text) => text !== '');
  return code ?? null;
}

/** The seats that a refusal is about. */
export function readSeatingErrorLabels(error: unknown): string[] {
  const body = bodyOf(error);
  const labels = [body.labels, asRecord(body.details).labels].find(Array.isArray);
  return textsOf(labels);
}

export const textsOf = (list: unknown): string[] =>
  Array.isArray(list) ? list.map(textOf).filter((text) => text !== '') : [];
