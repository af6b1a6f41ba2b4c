/*
 * Reads media entries from the CMS through the cache of `ContentCore`. The two list reads take
 * only entries that pass the visibility clause, newest upload first, and turn a null answer into
 * an empty list. The read by id skips that clause and passes null on.
 */
import type { CmsDocument, CmsImage, CmsSlug, Maybe } from '../cms/cmsTypes';
import { CONTENT_CACHE_STRATEGY } from '../cms/contentConfig';
import type { ContentCore } from '../cms/contentCore';
import { isActiveVisibilityClause } from '../edition/eventScope';

export interface CmsMedia extends CmsDocument {
  title?: Maybe<string>;
  slug?: Maybe<CmsSlug>;
  description?: unknown;
  mediaItems?: unknown;
  uploadDate?: Maybe<string>;
  event?: Maybe<{
    _id: string;
    title?: Maybe<string>;
    slug?: Maybe<CmsSlug>;
    heroImage?: Maybe<CmsImage>;
  }>;
  artist?: Maybe<{ _id: string; name?: Maybe<string>; imageSet?: unknown }>;
}

const SUMMARY = '_id, _type, title, slug, description, mediaItems, uploadDate';
/**
 * The clause is appended straight after the condition, so it has to bring its own `&&`.
 */
const VISIBLE = `_type == "media"${isActiveVisibilityClause()}`;

export async function getAllMedia(core: ContentCore): Promise<CmsMedia[]> {
  const media = await core.fetchWithCache<CmsMedia[]>(
    'media:all',
    `*[${VISIBLE}] | order(uploadDate desc){
      ${SUMMARY}, "event": event->{_id, title, slug}, "artist": artist->{_id, name}
    }`,
    {},
    CONTENT_CACHE_STRATEGY.media,
  );
  return media ?? [];
}

export const getMediaById = (core: ContentCore, id: string): Promise<CmsMedia | null> =>
  core.fetchWithCache(
    `media:${id}`,
    `*[_type == "media" && _id == $id][0]{
      ${SUMMARY}, "event": event->{_id, title, slug, heroImage},
      "artist": artist->{_id, name, imageSet}
    }`,
    { id },
    CONTENT_CACHE_STRATEGY.media,
  );

/**
 * `references` matches a link to the event in whichever field holds it. The rows carry no `event`
 * or `artist`, as the projection is the summary alone.
 */
export async function getMediaByEvent(core: ContentCore, eventId: string): Promise<CmsMedia[]> {
  const media = await core.fetchWithCache<CmsMedia[]>(
    `media:event:${eventId}`,
    `*[${VISIBLE} && references($eventId)] | order(uploadDate desc){${SUMMARY}}`,
    { eventId },
    CONTENT_CACHE_STRATEGY.media,
  );
  return media ?? [];
}
