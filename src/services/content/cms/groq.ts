import type { LanguageCode } from '../../../i18n/i18n';

/** Query fragments that several content modules share. They need the query parameter `language`. */

/**
 * The translation of a document into the requested language. A "translation.metadata" document
 * references all translations of one text.
 */
const siblingOf = (reference: string) =>
  `*[_type == "translation.metadata" && references(${reference})][0].translations[_key == $language][0].value->`;

/** The translation of the document that is being projected. */
export const translatedCopy = (fields: string) => `${siblingOf('^._id')}{${fields}}`;

/** The translation of the document with the id `$id`. */
export const translatedCopyOfId = (fields: string) => `${siblingOf('$id')}{${fields}}`;

/** Projects an English document and its translation, which the app merges. */
export const withTranslation = (language: LanguageCode, fields: string, copyFields = fields) =>
  language === 'en'
    ? `{"baseDoc": {${fields}}}`
    : `{"baseDoc": {${fields}}, "translatedDoc": ${translatedCopy(copyFields)}}`;

/**
 * The name of a referenced location in the requested language, else in its own; null if there is no
 * location.
 */
export const localizedLocationName = (reference: string) =>
  `select(defined(${reference}) => coalesce(${siblingOf(`^.${reference}._ref`)}name, ${reference}->name))`;

const LOCALIZED_LOCATION_TEXTS = ['name', 'address', 'directions', 'accessibility']
  .map((field) => `"${field}": coalesce(${siblingOf('^._id')}${field}, ${field})`)
  .join(', ');

/** The fields of a location, its texts in the requested language. */
export const LOCATION_RECORD = `_id, _type, ${LOCALIZED_LOCATION_TEXTS},
  "coordinates": geoLocation.coordinates,
  "venueType": venueDetails.venueType,
  "capacity": venueDetails.capacity`;

/** A whole location document, its texts in the requested language. */
export const LOCATION_DOCUMENT = `..., ${LOCALIZED_LOCATION_TEXTS}`;

/** The app's configuration document. In some data sets it doesn't have the usual id. */
export const APP_CONFIG =
  'coalesce(*[_type == "appConfig" && _id == "mobileAppConfig"][0], *[_type == "appConfig"][0])';

export const NOT_A_DRAFT = ' && !(_id in path("drafts.**"))';

/** The area of the grounds where something is. An emptied field counts as missing. */
export const AREA = 'select(location.area != "" => location.area)';

/** The position of a document's pin on its floor map. */
export const FLOOR_PIN = 'location.floorMapSelection.floorMapPreview.coordinates';

/** A floor map's picture with its size in pixels. */
export const FLOOR_MAP_IMAGE = `{
  "imageUrl": mapImage.asset->url,
  "width": mapImage.asset->metadata.dimensions.width,
  "height": mapImage.asset->metadata.dimensions.height
}`;

/** The parent event's floor map that the document names. */
export const NAMED_FLOOR_MAP =
  'parentEvent->floorMaps[defined(name) && name == ^.location.floorMapSelection.floorName][0]';

/** Tags with their text in both languages, for `localizeTagRows`. */
export const TAGS = `tags[]->{
  _id, text, fontColor, backgroundColor, "translatedText": ${siblingOf('^._id')}text
}`;
