import { isFilled } from '../../../utils/text';
import type { Maybe } from '../cms/cmsTypes';

/**
 * The CMS holds several editions of the festival. These rules select the documents of the one that
 * the app shows. The clauses are appended to a query's filter, and their values are always passed
 * as parameters.
 *
 * In the query language, a missing field equals a null parameter. So a comparison with a value that
 * can be null must also check that the field is defined.
 */

const PARENT_EVENT = 'parentEvent._ref';

export const isInActiveEventScope = (
  parentEventId: Maybe<string>,
  activeEventId: Maybe<string>,
): boolean =>
  !isFilled(activeEventId) || !isFilled(parentEventId) || parentEventId === activeEventId;

/** Selects documents of the active event, and those without an event. */
export const activeEventScopeClause = (
  activeEventId: Maybe<string>,
  field = PARENT_EVENT,
): string =>
  isFilled(activeEventId) ? ` && (${field} == $activeEventId || !defined(${field}))` : '';

/** Selects documents of the active event only. */
export const strictEventScopeClause = (
  activeEventId: Maybe<string>,
  field = PARENT_EVENT,
  parameter = 'activeEventId',
): string => (isFilled(activeEventId) ? ` && ${field} == $${parameter}` : '');

export const isActiveVisibilityClause = (field = 'isActive'): string =>
  ` && (!defined(${field}) || ${field} == true)`;

export const notCancelledStatusClause = (field = 'status'): string =>
  ` && !(${field} in ["cancelled", "completed"])`;

export const subeventListVisibilityClause = (): string =>
  notCancelledStatusClause() + isActiveVisibilityClause();

/** The edition in which a code is searched first. */
export interface CodeScope {
  /** CMS id of the event. */
  parentEventId?: Maybe<string>;
  /** The back end's id of the event. */
  bookingId?: Maybe<string | number>;
}

export interface CodeLookupOptions extends CodeScope {
  eventField?: string;
  activeEventId?: Maybe<string>;
}

/**
 * Several editions can use the same code. The lookup takes the first document that it finds in this
 * order: the caller's edition, the active edition, documents without an edition.
 */
export function codeLookupCoalesce(filter: string, options: CodeLookupOptions): string {
  const { eventField = 'parentEvent', parentEventId, bookingId, activeEventId } = options;
  const conditions = [
    isFilled(parentEventId) && `${eventField}._ref == $parentEventId`,
    (bookingId ?? '') !== '' && bookingIdCondition(`${eventField}->bookingId`),
    isFilled(activeEventId) && `${eventField}._ref == $activeEventId`,
    `!defined(${eventField}._ref)`,
  ].filter(isFilled);
  return `coalesce(${conditions.map((condition) => `*[${filter} && ${condition}][0]`).join(',\n')})`;
}

/** Matches booking ids that editors have entered as a number or as text. */
export const bookingIdCondition = (field: string): string =>
  `defined(${field}) && (${field} == $bookingIdNum || ${field} == $bookingIdStr)`;

/** True for ids of the event service, which are all digits. */
export const isEventServiceBookingId = (value: unknown): boolean =>
  (typeof value === 'string' || typeof value === 'number') && /^[0-9]+$/.test(String(value).trim());

export interface BookingIdParams {
  bookingIdNum: number | null;
  bookingIdStr: string | null;
}

export function normalizeBookingIdParams(value: Maybe<string | number>): BookingIdParams {
  if (value === null || value === undefined || value === '') {
    return { bookingIdNum: null, bookingIdStr: null };
  }
  const text = String(value).trim();
  const number = isEventServiceBookingId(text) ? Number(text) : NaN;
  return { bookingIdNum: Number.isFinite(number) ? number : null, bookingIdStr: text };
}

export const toWalletEventId = (value: Maybe<string | number>): number | undefined =>
  normalizeBookingIdParams(value).bookingIdNum ?? undefined;

/**
 * Legal documents that only apply to one edition. If it has none, that of another edition isn't
 * used.
 */
export const isEditionSpecificLegalType = (documentType: string): boolean =>
  ['merch', 'coralmereETickets', 'custom'].includes(documentType);

export const legalDocumentHasBody = (document: Maybe<{ content?: unknown }>): boolean =>
  Array.isArray(document?.content) && document.content.length > 0;

export const legalFallbackScopeClause = (
  flagshipEventId: Maybe<string>,
  field = PARENT_EVENT,
): string =>
  isFilled(flagshipEventId)
    ? ` && (${field} == $flagshipEventId || !defined(${field}))`
    : ` && !defined(${field})`;
