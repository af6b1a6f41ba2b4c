import { logError } from '../../../utils/logError';
import { CACHE_CONFIG } from '../cms/contentConfig';
import type { ContentCore } from '../cms/contentCore';

/** Selects the id of the main event, else of the next event, else of the latest one. */
const mainEventOf = (filter: string) => `
  *[${filter} && isMainEvent == true][0]._id,
  *[${filter} && date >= now()] | order(date asc)[0]._id,
  *[${filter}] | order(date desc)[0]._id`;

const MAIN_EVENT_ID = `coalesce(
  *[_type == "appConfig" && _id == "mobileAppConfig"][0].activeEvent._ref,
  *[_type == "appConfig" && defined(activeEvent)][0].activeEvent._ref,
  ${mainEventOf('_type == "event"')}
)`;

const FLAGSHIP_EVENT_ID = `coalesce(${mainEventOf('_type == "event" && language == "en"')})`;

const readEventId = (core: ContentCore, key: string, query: string) =>
  core.fetchWithCache<string>(key, query, {}, CACHE_CONFIG.SHORT_LIVED, { useCdn: false });

/** The id of the event that the app shows. If it is null, lists include all editions. */
export async function getMainEventId(core: ContentCore): Promise<string | null> {
  try {
    const id = await readEventId(core, 'event:main:id', MAIN_EVENT_ID);
    if (id === null) console.warn('⚠️ [Sanity] No events found in dataset');
    return id;
  } catch (error) {
    logError('❌ [Sanity] Error fetching main event ID:', error);
    return null;
  }
}

/** The id of the flagship event, whose legal documents are used if the active event has none. */
export async function getFlagshipEventId(core: ContentCore): Promise<string | null> {
  try {
    return await readEventId(core, 'event:flagship:id', FLAGSHIP_EVENT_ID);
  } catch (error) {
    logError('❌ [Sanity] Error fetching flagship event ID:', error);
    return null;
  }
}
