import { createImageUrlBuilder, type ImageUrlBuilder } from '@sanity/image-url';

import { queryClient } from '../../../config/queryClient';
import { answerWithin } from '../../../utils/answerWithin';
import { errorFacts, logError } from '../../../utils/logError';
import { preferFilledText } from '../../../utils/text';
import { CmsClient, type QueryOptions, type QueryParams } from './cmsClient';
import type { CmsImage, GalleryPhoto, Maybe } from './cmsTypes';
import { ContentCache } from './contentCache';
import { SANITY_CONFIG } from './contentConfig';

export interface ImageUrlOptions {
  width?: number;
  height?: number;
  quality?: number;
  /** "format" lets the CMS choose the best image format for the device. */
  format?: 'format';
  fit?: 'max' | 'crop' | 'clip' | 'fill' | 'fillmax' | 'scale' | 'min';
}

export interface ResponsiveImageUrls {
  thumbnail: string | null;
  small: string | null;
  medium: string | null;
  large: string | null;
  original: string | null;
}

export interface ReadOptions extends QueryOptions {
  /** Bypasses the cache, even if its entry is fresh. */
  fresh?: boolean;
  /** False doesn't cache a result of null, so that the next read asks again. */
  cacheNull?: boolean;
}

/** The longest wait for the CMS if the phone has an older copy. */
const CMS_WAIT_MS = 4000;
/**
 * After one slow answer, all reads use their copies at once for this long. Otherwise a screen with
 * several reads would wait for each.
 */
const SLOW_CMS_MS = 30_000;

const reasonOf = (error: unknown) => {
  const { message } = errorFacts(error);
  return message === '' ? 'Network error' : message;
};

/** Refetches the queries that get an older copy now, if the CMS later answers with other data. */
function refetchIfChanged(answer: Promise<unknown>, copy: unknown): void {
  const served = queryClient.getQueryCache().findAll({ fetchStatus: 'fetching' });
  answer
    .then((data) => {
      if (JSON.stringify(data) === JSON.stringify(copy)) return undefined;
      return queryClient.invalidateQueries({ predicate: (query) => served.includes(query) });
    })
    .catch(() => undefined);
}

/** The base class for all content getters: the CMS client, its cache and its image URLs. */
export class ContentCore extends ContentCache {
  readonly client: CmsClient;
  private readonly images: ImageUrlBuilder;
  private slowUntil = 0;
  /** The running requests by cache key. */
  private readonly runningRequests = new Map<string, { since: number; answer: Promise<unknown> }>();

  constructor(settings = SANITY_CONFIG) {
    super();
    const { projectId, dataset, imageUrl } = settings;
    this.client = new CmsClient(settings);
    this.images = createImageUrlBuilder().withOptions({ projectId, dataset, baseUrl: imageUrl });
  }

  /**
   * Returns the cached answer while it is fresh, else asks the CMS. If that fails or is slow, an
   * older copy of any age is used.
   */
  async fetchWithCache<T>(
    key: string,
    query: string,
    params: QueryParams,
    /** How long the answer counts as fresh, in milliseconds. */
    ttl: number,
    options: ReadOptions = {},
  ): Promise<T | null> {
    const held = options.fresh ? null : await this.getFromCache<T | null>(key);
    if (held) return held.data;

    const answer = this.shareRequest(key, options.fresh, async () => {
      const data = await this.client.fetch<T>(query, params, options);
      if (data !== null || options.cacheNull !== false) await this.saveToCache(key, data, ttl);
      return data;
    });
    try {
      const readCopy = () => this.getFromCache<T | null>(key, true);
      return await this.answerOrCopy(answer, readCopy, options.fresh);
    } catch (error) {
      logError(`[Sanity Cache] ✗ OFFLINE - No cache available: ${key}`, error);
      throw new Error(`Failed to fetch ${key}: ${reasonOf(error)} and no cached data available`);
    }
  }

  /** Shares a running request for the same key, unless it has been running for long. */
  private shareRequest<T>(key: string, isFresh = false, ask: () => Promise<T>): Promise<T> {
    const running = isFresh ? undefined : this.runningRequests.get(key);
    if (running && Date.now() - running.since < CMS_WAIT_MS) return running.answer as Promise<T>;

    const answer = ask().finally(() => {
      if (this.runningRequests.get(key)?.answer === answer) this.runningRequests.delete(key);
    });
    this.runningRequests.set(key, { since: Date.now(), answer });
    return answer;
  }

  /**
   * Returns the answer, or the stored copy if the request fails or is slow. Without a copy it waits
   * for the answer.
   */
  async answerOrCopy<T>(
    answer: Promise<T>,
    readCopy: () => Promise<{ data: T } | null>,
    waitsFully = false,
  ): Promise<T> {
    const outcome = answer.then(
      (data) => {
        this.slowUntil = 0;
        return { data };
      },
      () => 'failed' as const,
    );
    const isKnownSlow = !waitsFully && Date.now() < this.slowUntil;
    const first = await answerWithin(outcome, isKnownSlow ? 0 : CMS_WAIT_MS);
    if (typeof first === 'object') return first.data;
    if (first === undefined && !isKnownSlow) this.slowUntil = Date.now() + SLOW_CMS_MS;

    const copy = await readCopy();
    if (!copy) return answer;
    refetchIfChanged(answer, copy.data);
    return copy.data;
  }

  /**
   * After a pull to refresh, the user expects new content, so running requests aren't shared and
   * the full wait applies.
   */
  override expireCaches(prefix?: string): void {
    super.expireCaches(prefix);
    this.runningRequests.clear();
    this.slowUntil = 0;
  }

  /** Null if the picture has no asset, or an invalid one. */
  getImageUrl(image: Maybe<CmsImage>, options: ImageUrlOptions = {}): string | null {
    if (!image?.asset) return null;
    try {
      const { width = 0, height = 0, quality = 0, format, fit } = options;
      let url = this.images.image({ ...image, asset: image.asset });
      if (width !== 0) url = url.width(width);
      if (height !== 0) url = url.height(height);
      if (quality !== 0) url = url.quality(quality);
      if (format !== undefined) url = url.auto(format);
      if (fit !== undefined) url = url.fit(fit);
      return url.url();
    } catch {
      return null;
    }
  }

  getVoucherThumbUrl(template: Maybe<{ imageSet?: Maybe<Maybe<CmsImage>[]> }>): string | null {
    return this.getImageUrl(template?.imageSet?.[0], { width: 160, fit: 'max' });
  }

  getResponsiveImageUrls(image: CmsImage): ResponsiveImageUrls {
    return {
      thumbnail: this.getImageUrl(image, { width: 150, height: 150, fit: 'crop' }),
      small: this.getImageUrl(image, { width: 400 }),
      medium: this.getImageUrl(image, { width: 800 }),
      large: this.getImageUrl(image, { width: 1200 }),
      original: this.getImageUrl(image),
    };
  }

  /** The photos that have a picture; undefined if none has. */
  galleryPhotos(stored: unknown): GalleryPhoto[] | undefined {
    if (!Array.isArray(stored)) return undefined;
    const photos = (stored as Maybe<{ image?: Maybe<CmsImage>; description?: unknown }>[]).flatMap(
      (entry) => {
        const url = this.getImageUrl(entry?.image);
        if (url === null) return [];
        const description = preferFilledText(entry?.description);
        return [description === undefined ? { url } : { url, description }];
      },
    );
    return photos.length > 0 ? photos : undefined;
  }
}
