/*
 * Reads the programme of an event from the CMS and turns two kinds of documents, activities
 * ("subevent") and sessions ("scheduleComponent"), into one sorted list. Both queries start from
 * the English documents and attach a translation, so an entry without one still appears.
 * `readItem` merges the two versions of a row, and `readComponent` adds what is particular to
 * sessions. `getScheduleItems` is the way in and decides what to read instead when `readSchedule`
 * fails.
 */
import type { LanguageCode } from '../../../i18n/i18n';
import { logError } from '../../../utils/logError';
import { isFilled } from '../../../utils/text';
import { overlayLocationCopy } from '../../../utils/textOverlay';
import type {
  CmsDocument,
  CmsImage,
  FloorMapImage,
  MapPoint,
  Maybe,
  Translatable,
} from '../cms/cmsTypes';
import { NEVER_FRESH } from '../cms/contentConfig';
import type { ContentCore } from '../cms/contentCore';
import {
  AREA,
  FLOOR_MAP_IMAGE,
  FLOOR_PIN,
  localizedLocationName,
  NAMED_FLOOR_MAP,
  withTranslation,
} from '../cms/groq';
import { readRows, sortByStart } from '../cms/reading';
import { isActiveVisibilityClause, subeventListVisibilityClause } from '../edition/eventScope';
import { readTalents, talentsOf, type CmsTalent, type TalentRow } from './talents';

/** An entry of the programme. */
export interface ScheduleItem extends CmsDocument {
  /** The same in every language, unlike `_id`. Favourites are stored by this id. */
  baseId: string;
  title?: Maybe<string>;
  startTime?: Maybe<string>;
  endTime?: Maybe<string>;
  /** A time, a range or a note, as the editor wrote it. */
  displayTime?: Maybe<string>;
  description?: Maybe<string>;
  shortDescription?: Maybe<string>;
  requiresReservation?: Maybe<boolean>;
  bookingId?: Maybe<string | number>;
  subeventType?: Maybe<string>;
  locationName?: Maybe<string>;
  contentPillarIds?: Maybe<string[]>;
  imageUrl?: Maybe<string>;
  talents?: CmsTalent[];
  floorMap?: {
    imageUrl?: Maybe<string>;
    originalWidth?: Maybe<number>;
    originalHeight?: Maybe<number>;
    coords?: Maybe<MapPoint>;
  };
}

/**
 * A row as the query returns it. `readItem` adds `baseId` and folds `mapInfo` and `mapCoords` into
 * `floorMap`.
 */
interface ScheduleRow extends Omit<ScheduleItem, 'baseId' | 'floorMap' | 'talents'> {
  mapInfo?: Maybe<FloorMapImage>;
  mapCoords?: Maybe<MapPoint>;
}

/**
 * A session's picture arrives as an image, from which `readComponent` makes the URL; for
 * activities the query itself follows the reference to the URL.
 */
interface ComponentRow extends ScheduleRow {
  sessionImage?: Maybe<CmsImage>;
  talents?: Maybe<Maybe<TalentRow>[]>;
}

/**
 * `locationName` is a GROQ expression, not a name. If no floor map has the name that the pin
 * gives, the event's first one is used.
 */
const subEventFields = (locationName: string) => `
  _id, title, language, startTime, endTime, description, shortDescription, requiresReservation,
  bookingId, subeventType,
  "contentPillarIds": contentPillars[]._ref,
  "imageUrl": heroImage.asset->url,
  "mapInfo": coalesce(${NAMED_FLOOR_MAP}, parentEvent->floorMaps[0])${FLOOR_MAP_IMAGE},
  "mapCoords": ${FLOOR_PIN},
  "locationName": ${locationName}`;

/**
 * A session has a single date, which serves as both start and end, so its length shows only in the
 * `time` text. Unlike an activity, it gets no floor map when its pin names none.
 */
const componentFields = (locationName: string, language: LanguageCode) => `
  _id, "title": name, language, "startTime": date, "endTime": date, "displayTime": time,
  description,
  "contentPillarIds": contentPillars[]._ref,
  "sessionImage": map,
  "mapInfo": ${NAMED_FLOOR_MAP}${FLOOR_MAP_IMAGE},
  "mapCoords": ${FLOOR_PIN},
  ${talentsOf('talents', language)},
  "locationName": ${locationName}`;

const EVENT_PLACE = localizedLocationName('parentEvent->eventLocation');
/**
 * The first place that is found counts: the activity's own area, its location, the event's
 * location, then the event's venue as plain text. An activity with an empty area at an event on
 * the Pier is thus shown at "Pier".
 */
const SUB_EVENT_PLACE = `coalesce(
  ${AREA}, ${localizedLocationName('eventLocation')}, ${EVENT_PLACE}, parentEvent->venue
)`;
const COMPONENT_PLACE = `coalesce(${AREA}, ${EVENT_PLACE})`;

/**
 * After the overlay, `_id` can be that of the translation, such as 'walk-zh-Hant', so `baseId` is
 * taken from the English document, here 'walk'.
 */
function readItem<Row extends ScheduleRow>({ baseDoc, translatedDoc }: Translatable<Row>) {
  const { mapInfo, mapCoords, ...item } = overlayLocationCopy(baseDoc, translatedDoc);
  // Without a map image the coordinates are dropped too, since there is nothing to place them on.
  const floorMap = mapInfo && {
    imageUrl: mapInfo.imageUrl,
    originalWidth: mapInfo.width,
    originalHeight: mapInfo.height,
    coords: mapCoords,
  };
  return { ...item, baseId: baseDoc._id, floorMap: floorMap ?? undefined };
}

/**
 * Fills the gaps of a session from its first talent and gives it the fixed values of an entry that
 * can't be booked. These follow the spread so that they win over the row's own values.
 */
function readComponent(core: ContentCore, row: Translatable<ComponentRow>): ScheduleItem {
  const { sessionImage, talents: talentRows, ...item } = readItem(row);
  const talents = readTalents(core, talentRows);
  // This is the first talent that `readTalents` returns, so a reference to a deleted talent is
  // passed over. The text is already in the requested language if the talent has a translation.
  const description = isFilled(item.description) ? item.description : talents[0]?.description;
  return {
    ...item,
    talents,
    description,
    shortDescription: description,
    imageUrl: core.getImageUrl(sessionImage) ?? talents[0]?.image,
    requiresReservation: false,
    bookingId: null,
    subeventType: 'session',
  };
}

/**
 * `language` picks the translation of the entries, `placeLanguage` that of the location names. It
 * rejects if either query fails, so a caller never takes half a programme for a whole one.
 */
async function readSchedule(
  core: ContentCore,
  parentId: string,
  language: LanguageCode,
  placeLanguage = language,
): Promise<ScheduleItem[]> {
  // English entries with Chinese place names are stored under 'en:zh-Hant', so they can't
  // overwrite or pass for the purely English programme under 'en'.
  const languages = placeLanguage === language ? language : `${language}:${placeLanguage}`;
  // `type` selects the documents and also keeps the two cache keys apart. `clause` is appended
  // directly to the filter, so it has to bring its own `&&`.
  const read = <Row>(type: string, clause: string, order: string, projection: string) =>
    core.fetchWithCache<Translatable<Row>[]>(
      `${type}:schedule:${parentId}:${languages}`,
      `*[_type == "${type}" && language == "en" && parentEvent._ref == $parentId${clause}]
        | order(${order} asc)${projection}`,
      { parentId, language: placeLanguage },
      NEVER_FRESH,
    );
  // The full place expression is for the English document and the bare area for the translation. A
  // translation without an area then has no place of its own, and the overlay keeps the one
  // already found.
  const [subEvents, components] = await Promise.all([
    read<ScheduleRow>(
      'subevent',
      subeventListVisibilityClause(),
      'startTime',
      withTranslation(language, subEventFields(SUB_EVENT_PLACE), subEventFields(AREA)),
    ),
    read<ComponentRow>(
      'scheduleComponent',
      isActiveVisibilityClause(),
      'date',
      withTranslation(
        language,
        componentFields(COMPONENT_PLACE, language),
        componentFields(AREA, language),
      ),
    ),
  ]);
  // Activities are put before sessions, which decides their order when they start at the same
  // time.
  return sortByStart<ScheduleItem>([
    ...readRows(subEvents, readItem),
    ...readRows(components, (row) => readComponent(core, row)),
  ]);
}

/**
 * The programme of an event, sorted by start time. If the translation can't be read, it is in
 * English, and if that fails too, it is empty.
 */
export async function getScheduleItems(
  core: ContentCore,
  parentEventId: string,
  language: LanguageCode = 'en',
): Promise<ScheduleItem[]> {
  const inEnglish = () => readSchedule(core, parentEventId, 'en');
  try {
    // The `await` matters: without it a rejection would bypass the `catch` below and reach the
    // caller.
    if (language === 'en') return await inEnglish();
    // There are up to three reads, each made only if the one before it rejects: the translation,
    // English with places in the visitor's language, then plain English. An empty programme is a
    // valid answer and triggers no further read.
    return await readSchedule(core, parentEventId, language)
      .catch((error: unknown) => {
        logError('[Schedule]', 'Trying the English programme', error);
        return readSchedule(core, parentEventId, 'en', language);
      })
      // Offline, there may still be a cached English programme from an earlier visit.
      .catch(inEnglish);
  } catch (error) {
    logError('[Schedule]', 'No programme', error);
    return [];
  }
}
