import { isRecord, type UnknownRecord } from '../../../utils/record';

/**
 * Makes the answers of the CMS safe to read. Editors and schema changes can leave an empty entry in
 * a list, or an object in place of a title, and a screen would crash on it.
 */

const clean = (value: unknown): unknown => {
  if (Array.isArray(value)) return value.map(clean).filter((entry) => entry != null);
  return isRecord(value) ? cleanRecord(value) : value;
};

const ofType = (type: string) => (value: unknown) => (typeof value === type ? value : null);
const text = (value: unknown) =>
  typeof value === 'number' ? String(value) : ofType('string')(value);
const list = (value: unknown) => (Array.isArray(value) ? clean(value) : null);

/** How each kind of field is read. A value of another kind is null, like a missing one. */
const READERS = {
  text,
  number: ofType('number'),
  flag: ofType('boolean'),
  /** Ids of the back end are stored as text or as a number. */
  id: (value: unknown) => (typeof value === 'number' ? value : text(value)),
  record: (value: unknown) => (isRecord(value) ? clean(value) : null),
  list,
  texts: (value: unknown) =>
    Array.isArray(value) ? value.map(text).filter((entry) => entry !== null) : null,
  /** A plain text, or a list of blocks. */
  richText: (value: unknown) => list(value) ?? text(value),
};

/** The fields of each kind. A name means the same in all documents; the few others aren't listed. */
const FIELDS: Record<keyof typeof READERS, string> = {
  text: `
    _id _key _ref _type accessibility activeEventId address appRole boothNumber brandMarkUrl
    charityKey collectionHandle copyright ctaLabel currency current date descriptionTitle
    detailImageUrl directions discoverVisibility displayAs displayTime documentType effectiveDate
    endDate endTime eventCode eventDate eventEndDate eventRef eventStatus externalUrl facebook
    floorName groupName hex homeImageUrl href iconUrl imageUrl instagram introduction
    inviteHeadline label language lastUpdated layoutStyle linkType listItem locationName logoUrl
    mapImageUrl mode name nativeUrl noticeTitle offerBadge overview parentEventId partnerSection
    platform popupStyle previewImageUrl publishedAt qrCodeSecret qrInstructionText question redNote
    screen sessionId sessionName sfAccountId shortDescription startDate startTime status style
    subeventType subtitle target template thumbnailUrl ticketTypeId ticketTypeSubtitle timezone
    title translatedLocationName translatedText type url validFrom validUntil venue venueAddress
    venueType version voucherId votingSessionId website`,
  number: `
    capacity compareAtPrice displayOrder height lat level lng order price sortOrder width x y`,
  flag: `
    allowSecondaryPurchase discoverEnabled enableSections hideQueueNumber isActive isBundle
    isEnabled isExhibitor isFeatured isMainEvent requiresReservation showBrandMark
    showCategoryFilter showDateOnTicket showInSidebar showOfferBadge showOnHome showPriceOnTicket
    showStrikethrough startsOpen`,
  id: 'bookingId eventId topupId',
  record: `
    activeEvent app asset authProfileHeaderLogo backgroundColor backgroundImage baseDoc bundleIcon
    capabilities contentPillar coordinates defaultMissingPicture detailImage event eventHero
    floorMap fontColor foodMenuImage foodPillar heroImage homeDiscover homeHeroCarousel homeImage
    homeLegalFooter homeLineup homeScreenFooterLogo homeScreenHeaderLogo homeSitemap
    homeSocialLinks icon image logo mapCoords mapInfo parentEvent poweredByLogo photo primaryColor
    secondaryColor sessionImage sidebarFaq sidebarMedia sitemapImage slug socials termsDocument
    textColor ticketDesign translatedDoc`,
  list: `
    body brands children content entryTimeGroups generalInformation imageSet infoSections items
    links markDefs notice notices photos sections slides tags talents ticketCategories
    ticketPurchaseInformation ticketTypeIds visibleSubTicketTypes`,
  texts: 'brandOrderIds contentPillarIds cuisines important marks',
  richText: `
    answer description inviteDescription termsAndConditions termsConditions text transferNote`,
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
