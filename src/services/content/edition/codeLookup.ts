import { isFilled } from '../../../utils/text';
import { getMainEventId } from './activeEvent';
import type { QueryParams } from '../cms/cmsClient';
import type { ContentCore } from '../cms/contentCore';
import { codeLookupCoalesce, normalizeBookingIdParams, type CodeScope } from './eventScope';

interface CodeLookup {
  /** The cache key, given the edition in which the lookup starts. */
  key: (edition: string) => string;
  /** Matches the English document of the code. */
  filter: string;
  projection: string;
  params: QueryParams;
  ttl: number;
}

/** What the back end knows by a code, as the caller's edition has it, else the active one, else none. */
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
