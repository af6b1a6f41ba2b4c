import { displayLabel } from '../../../utils/displayLabel';
import { isRecord, type UnknownRecord } from '../../../utils/record';
import { asText } from '../../../utils/text';

/**
 * Makes the answers of the CMS safe to read. Editors and schema changes can leave an empty entry in
 * a list, or an object in place of a title, and a screen would crash on it.
 */

const clean = (value: unknown): unknown => {
  if (Array.isArray(value)) return value.map(clean).filter((entry) => entry != null);
  return isRecord(value) ? cleanRecord(value) : value;
};

/** A number is converted. Of a record, such as a text by language, the label is taken. */
const text = (value: unknown) =>
  typeof value === 'string' ? value : (asText(displayLabel(value)) ?? null);
const list = (value: unknown) => (Array.isArray(value) ? clean(value) : null);

/** How each kind of field is read. A value of another kind is null, like a missing one. */
const READERS = {
  text,
  /** A number, a flag, or an id of the back end, which is stored as a number or as text. */
  scalar: (value: unknown) => (typeof value === 'object' ? null : value),
  /** Some documents have a list instead. */
  record: (value: unknown) => (typeof value === 'object' ? clean(value) : null),
  list,
  texts: (value: unknown) =>
    Array.isArray(value) ? value.map(text).filter((entry) => entry !== null) : null,
  /** A plain text, or a list of blocks or texts. */
  textOrList: (value: unknown) => list(value) ?? text(value),
};

/**
 * The fields of each kind, in all documents. Add a new one to its kind, unless its name has several
 * meanings, like `location`. Fields that aren't listed are passed on, and their readers check them.
 */
const FIELDS: Record<keyof typeof READERS, string> = {
  text: `
    _id _key _ref _type activeEventId address appRole boothNumber brandMarkUrl charityKey
    collectionHandle copyright ctaLabel currency current date descriptionTitle detailImageUrl
    discoverVisibility displayAs displayTime documentType effectiveDate endDate endTime eventCode
    eventDate eventEndDate eventRef eventStatus externalUrl facebook floorName groupName hex
    homeImageUrl href iconUrl imageUrl instagram introduction inviteHeadline label language
    lastUpdated layoutStyle linkType listItem locationName logoUrl mapImageUrl mode name nativeUrl
    noticeTitle offerBadge overview parentEventId partnerSection platform popupStyle
    previewImageUrl publishedAt qrCodeSecret qrInstructionText question redNote screen sessionId
    sessionName sfAccountId shortDescription startDate startTime status style subeventType subtitle
    target template thumbnailUrl ticketTypeId ticketTypeSubtitle timezone title
    translatedLocationName translatedText type url validFrom validUntil venue venueAddress
    venueType version voucherId votingSessionId website`,
  scalar: `
    allowSecondaryPurchase bookingId capacity compareAtPrice discoverEnabled displayOrder
    enableSections eventId height hideQueueNumber isActive isBundle isEnabled isExhibitor
    isFeatured isMainEvent lat level lng order price requiresReservation showBrandMark
    showCategoryFilter showDateOnTicket showInSidebar showOfferBadge showOnHome showPriceOnTicket
    showStrikethrough sortOrder startsOpen topupId width x y`,
  record: `
    activeEvent app asset authProfileHeaderLogo backgroundImage baseDoc bundleIcon capabilities
    contentPillar coordinates defaultMissingPicture detailImage event eventHero floorMap
    foodMenuImage foodPillar heroImage homeDiscover homeHeroCarousel homeImage homeLegalFooter
    homeLineup homeScreenFooterLogo homeScreenHeaderLogo homeSitemap homeSocialLinks icon image
    imageSet logo mapCoords mapInfo parentEvent poweredByLogo photo sessionImage sidebarFaq
    sidebarMedia sitemapImage slug socials termsDocument ticketDesign translatedDoc`,
  list: `
    brands children entryTimeGroups generalInformation infoSections items links markDefs notice
    notices photos sections slides tags talents ticketCategories ticketPurchaseInformation
    ticketTypeIds visibleSubTicketTypes`,
  texts: 'brandOrderIds contentPillarIds cuisines important marks',
  textOrList: `
    accessibility answer body content description directions inviteDescription subCategory
    termsAndConditions termsConditions text transferNote`,
};

const READER_OF = new Map(
  Object.entries(FIELDS).flatMap(([kind, names]) =>
    names
      .trim()
      .split(/\s+/)
      .map((name) => [name, READERS[kind as keyof typeof READERS]] as const),
  ),
);

/** A record whose id is no text can't be told from others, so it counts as missing. */
function cleanRecord(record: UnknownRecord): UnknownRecord | null {
  const fields = Object.entries(record).map(
    ([name, value]) => [name, (READER_OF.get(name) ?? clean)(value)] as const,
  );
  const cleaned = Object.fromEntries(fields);
  return '_id' in cleaned && cleaned._id === null ? null : cleaned;
}

/** Drops the empty entries of all lists, and the values that aren't of their field's kind. */
export const cleanAnswer = <T>(answer: T): T => clean(answer) as T;
