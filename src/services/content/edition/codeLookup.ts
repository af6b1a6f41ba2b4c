import { isFilled } from '../../../utils/text';
import type { QueryParams } from '../cms/cmsClient';
import type { ContentCore } from '../cms/contentCore';
import { getMainEventId } from './activeEvent';
import { codeLookupCoalesce, normalizeBookingIdParams, type CodeScope } from './eventScope';

interface CodeLookup {
  /** The cache key for the edition that is searched first. */
  key: (edition: string) => string;
  /** The filter for the English document with the code. */
  filter: string;
  projection: string;
  params: QueryParams;
  ttl: number;
}

/**
 * Finds the document with a code of the back end. It is searched in the caller's edition first,
 * then in the active one, then among the documents without an edition.
 */
export async function findByCode<T>(
  core: ContentCore,
  { key, filter, projection, params, ttl }: CodeLookup,
  { parentEventId, bookingId }: CodeScope = {},
): Promise<T | null> {
  const activeEventId = await getMainEventId(core);
  const scope = {
    activeEventId,
    parentEventId: parentEventId?.replace(/^drafts\./, ''),
    ...normalizeBookingIdParams(bookingId),
  };
  const edition = [scope.parentEventId, scope.bookingIdStr, activeEventId].find(isFilled) ?? 'any';
  const lookup = codeLookupCoalesce(`${filter} && language == "en"`, { ...scope, bookingId });
  return core.fetchWithCache<T>(key(edition), lookup + projection, { ...params, ...scope }, ttl);
}
