/*
 * Reads ticket types from the CMS in two depths: all the content of a single type, looked up by
 * its back-end code, and slimmer records for the other readers. The lookup by code and the full
 * list lay a translation over the English document; the readers by document id and by event return
 * the stored texts as they are. No function here catches errors itself, unlike the readers of
 * discover items and shop content.
 */
import type { LanguageCode } from '../../../i18n/i18n';
import { preferFilledText } from '../../../utils/text';
import type { PortableTextBlock, RichTextValue } from '../cms/cmsText';
import type { CmsDocument, CmsImage, GalleryPhoto, Maybe, Translatable } from '../cms/cmsTypes';
import { CONTENT_CACHE_STRATEGY } from '../cms/contentConfig';
import type { ContentCore } from '../cms/contentCore';
import { LOCATION_DOCUMENT, NOT_A_DRAFT, withTranslation } from '../cms/groq';
import { readOverlayList } from '../cms/overlayList';
import { sortByText } from '../cms/reading';
import { localizeTagRows, mergeEnStructureWithTranslation } from '../cms/translation';
import { getMainEventId } from '../edition/activeEvent';
import { findByCode } from '../edition/codeLookup';
import {
  activeEventScopeClause,
  isActiveVisibilityClause,
  type CodeScope,
} from '../edition/eventScope';
import { OFFER_FIELDS, type CmsOffer } from './offers';

export interface CmsInfoSection {
  title?: Maybe<string>;
  items?: Maybe<(string | PortableTextBlock)[]>;
  style?: Maybe<'tick' | 'bullet'>;
  startsOpen?: Maybe<boolean>;
}

interface TicketTypeCode {
  ticketTypeId?: Maybe<string>;
}

/**
 * The row as the query returns it. Photos are unknown until galleryPhotos has read them, and the
 * area still arrives as locationName.
 */
interface StoredTicketType extends CmsOffer, TicketTypeCode {
  ticketTypeSubtitle?: Maybe<string>;
  showDateOnTicket?: Maybe<boolean>;
  showPriceOnTicket?: Maybe<boolean>;
  isBundle?: Maybe<boolean>;
  hideQueueNumber?: Maybe<boolean>;
  qrInstructionText?: Maybe<string>;
  bundleIcon?: Maybe<CmsImage>;
  infoSections?: Maybe<CmsInfoSection[]>;
  photos?: unknown;
  visibleSubTicketTypes?: Maybe<Maybe<TicketTypeCode>[]>;
  entryTimeGroups?: Maybe<
    Maybe<{
      _id?: string;
      groupName?: Maybe<string>;
      ticketTypeIds?: Maybe<Maybe<TicketTypeCode>[]>;
    }>[]
  >;
  ticketDesign?: Maybe<{
    backgroundImage?: Maybe<CmsImage>;
    logo?: Maybe<CmsImage>;
    template?: Maybe<string>;
  }>;
  parentEventId?: Maybe<string>;
  event?: Maybe<{
    _id: string;
    title?: Maybe<string>;
    startDate?: Maybe<string>;
    endDate?: Maybe<string>;
    location?: Maybe<Record<string, unknown>>;
  }>;
}

export interface CmsTicketType extends StoredTicketType {
  photos?: GalleryPhoto[];
  location?: { area: string };
}

/**
 * Which fields are filled depends on the query: only getTicketTypesByEvent asks for price options,
 * and it leaves out the event.
 */
export interface TicketTypeRecord extends CmsDocument {
  name?: Maybe<string>;
  description?: Maybe<RichTextValue>;
  ticketTypeId?: Maybe<string>;
  priceOptions?: unknown;
  isBundle?: Maybe<boolean>;
  hideQueueNumber?: Maybe<boolean>;
  parentEventId?: Maybe<string>;
  event?: StoredTicketType['event'];
}

const INFO_SECTIONS = 'infoSections[]{title, items, style, startsOpen}';

const TICKET_TYPE = `${OFFER_FIELDS},
  ticketTypeId, ticketTypeSubtitle, showDateOnTicket, showPriceOnTicket,
  isBundle, hideQueueNumber, qrInstructionText, bundleIcon, photos,
  ${INFO_SECTIONS},
  "visibleSubTicketTypes": visibleSubTicketTypes[]->{ticketTypeId},
  "entryTimeGroups": entryTimeGroups[]->{
    _id, groupName, "ticketTypeIds": ticketTypeIds[]->{ticketTypeId}
  },
  ticketDesign{backgroundImage, logo, template},
  "parentEventId": parentEvent._ref,
  "event": parentEvent->{
    _id, title, "startDate": date, endDate, "location": eventLocation->{${LOCATION_DOCUMENT}}
  }`;

/**
 * Photos and the area are fetched for the translation but aren't in the merge list below.
 * getTicketTypeByCode chooses them itself, because a blank area or a gallery without usable photos
 * must fall back to English.
 */
const TICKET_TYPE_COPY = `
  _id, language, name, ticketTypeSubtitle, description, termsConditions, qrInstructionText,
  bundleIcon, ${INFO_SECTIONS}, offerBadge, photos, "locationName": location.area`;

/**
 * A field listed here must also be in the copy projection above, or its translation isn't fetched.
 */
const TRANSLATED_FIELDS = [
  'name',
  'ticketTypeSubtitle',
  'description',
  'termsConditions',
  'qrInstructionText',
  'bundleIcon',
  'infoSections',
  'offerBadge',
] as const;

/**
 * Finds a ticket type by its code at the back end. Without a scope, it is searched in the active
 * event.
 */
export async function getTicketTypeByCode(
  core: ContentCore,
  code: string,
  language: LanguageCode = 'en',
  scope?: CodeScope,
): Promise<CmsTicketType | null> {
  const found = await findByCode<Translatable<StoredTicketType>>(
    core,
    {
      // Results can outlive a start of the app, so raise the version when the projection changes;
      // a stored entry would otherwise keep its old shape.
      key: (edition) => `ticketType:code:v10:${edition}:${code}:${language}`,
      filter: '_type == "ticketType" && ticketTypeId == $code',
      projection: withTranslation(language, TICKET_TYPE, TICKET_TYPE_COPY),
      params: { code, language },
      ttl: CONTENT_CACHE_STRATEGY.ticketType,
    },
    scope,
  );
  // An unknown code finds nothing, and null can't be destructured, hence the empty object.
  const { baseDoc, translatedDoc } = found ?? {};
  const ticketType = mergeEnStructureWithTranslation(baseDoc, translatedDoc, TRANSLATED_FIELDS);
  if (!baseDoc || !ticketType) return null;

  // An area of blanks counts as missing, so a translated ' ' over 'Gate A' gives 'Gate A'.
  const area = preferFilledText(translatedDoc?.locationName, baseDoc.locationName);
  // These fields follow the spread because they replace what the merge returned. A translated
  // gallery replaces the English one whole; the two are not mixed.
  return {
    ...ticketType,
    locationName: area,
    location: area === undefined ? undefined : { area },
    photos: core.galleryPhotos(translatedDoc?.photos) ?? core.galleryPhotos(baseDoc.photos),
    tags: localizeTagRows(baseDoc.tags, language),
  };
}

/** The ticket types of the active event, and those without an event. */
export async function getAllTicketTypes(
  core: ContentCore,
  language: LanguageCode = 'en',
): Promise<TicketTypeRecord[]> {
  const activeEventId = await getMainEventId(core);
  // Hides inactive types, while a type that says nothing about isActive is kept.
  const scope = isActiveVisibilityClause() + activeEventScopeClause(activeEventId);
  // English rows and translations can fail separately: without the translations the list stays
  // English, without the English rows the call is rejected.
  const ticketTypes = await readOverlayList(core, language, {
    key: (code) => `ticketType:all:v2:${activeEventId ?? 'any'}:${code}`,
    select: `*[_type == "ticketType" && language == "en"${NOT_A_DRAFT}${scope}] | order(name asc)`,
    fields: `_id, _type, language, name, description, ticketTypeId, isBundle, hideQueueNumber,
      "parentEventId": parentEvent._ref, "event": parentEvent->{_id, title, "startDate": date}`,
    copyFields: '_id, language, name, description',
    params: { activeEventId },
    ttl: CONTENT_CACHE_STRATEGY.ticketType,
    options: { useCdn: false },
    merge: (base: TicketTypeRecord, translated: Maybe<TicketTypeRecord>) =>
      mergeEnStructureWithTranslation(base, translated, ['name', 'description']),
    failure: '[Sanity] Error fetching ticket types:',
  });
  // The query sorts by the English names, so a list with translated names must be sorted again.
  return language === 'en' ? ticketTypes : sortByText(ticketTypes, 'name');
}

/**
 * Takes the id of the CMS document, not the code at the back end. The query has no filter for
 * drafts, activity or event, and gives null if no document matches.
 */
export const getTicketTypeById = (
  core: ContentCore,
  id: string,
): Promise<TicketTypeRecord | null> =>
  core.fetchWithCache(
    `ticketType:${id}`,
    `*[_type == "ticketType" && _id == $id][0]{
      _id, _type, name, description, isBundle, hideQueueNumber, "parentEventId": parentEvent._ref,
      "event": parentEvent->{_id, title, "startDate": date, endDate}
    }`,
    { id },
    CONTENT_CACHE_STRATEGY.ticketType,
  );

export async function getTicketTypesByEvent(
  core: ContentCore,
  eventId: string,
): Promise<TicketTypeRecord[]> {
  // In GROQ, references matches a link in any field of the document, not just in parentEvent.
  const ticketTypes = await core.fetchWithCache<TicketTypeRecord[]>(
    `ticketType:event:${eventId}`,
    `*[_type == "ticketType" && references($eventId)${isActiveVisibilityClause()}] | order(name asc){
      _id, _type, name, description, priceOptions, isBundle, hideQueueNumber
    }`,
    { eventId },
    CONTENT_CACHE_STRATEGY.ticketType,
  );
  return ticketTypes ?? [];
}
