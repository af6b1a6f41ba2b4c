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
  /** "format" lets the CMS choose what the device reads best. */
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
  /** Asks the CMS although a fresh answer is held. */
  fresh?: boolean;
  /** False asks again next time where nothing was found. */
  keepNothing?: boolean;
}

/** How long a person waits for the CMS while the phone holds an older answer that would do. */
const CMS_WAIT_MS = 4000;
/** How long that counts for all reads: a screen needs several, one after the other. */
const SLOW_SPELL = 30_000;

const reasonOf = (error: unknown) => {
  const { message } = errorFacts(error);
  return message === '' ? 'Network error' : message;
};

/**
 * The queries that are loading now are about to show an older copy. If the answer turns out to be
 * another, they load again.
 */
function refetchIfChanged(answer: Promise<unknown>, copy: unknown): void {
  const served = queryClient.getQueryCache().findAll({ fetchStatus: 'fetching' });
  answer
    .then((data) => {
      if (JSON.stringify(data) === JSON.stringify(copy)) return undefined;
      return queryClient.invalidateQueries({ predicate: (query) => served.includes(query) });
    })
    .catch(() => undefined);
}

/** The ground that every content getter stands on: the CMS client, its cache and its pictures. */
export class ContentCore extends ContentCache {
  readonly client: CmsClient;
  private readonly images: ImageUrlBuilder;
  private slowUntil = 0;
  /** The requests under way, by key. */
  private readonly asking = new Map<string, { since: number; answer: Promise<unknown> }>();

  constructor(settings = SANITY_CONFIG) {
    super();
    const { projectId, dataset, imageUrl } = settings;
    this.client = new CmsClient(settings);
    this.images = createImageUrlBuilder().withOptions({ projectId, dataset, baseUrl: imageUrl });
  }

  /**
   * Answers from the cache while the entry is fresh, else from the CMS; an older copy of any age
   * steps in when the CMS fails or keeps the person waiting.
   */
  async fetchWithCache<T>(
    key: string,
    query: string,
    params: QueryParams,
    /** How long the answer counts as fresh. */
    ttl: number,
    options: ReadOptions = {},
  ): Promise<T | null> {
    const held = options.fresh ? null : await this.getFromCache<T | null>(key);
    if (held) return held.data;

    const answer = this.askOnce(key, options.fresh, async () => {
      const data = await this.client.fetch<T>(query, params, options);
      if (data !== null || options.keepNothing !== false) await this.saveToCache(key, data, ttl);
      return data;
    });
    try {
      const heldCopy = () => this.getFromCache<T | null>(key, true);
      return await this.answerOrCopy(answer, heldCopy, options.fresh);
    } catch (error) {
      logError(`[Sanity Cache] ✗ OFFLINE - No cache available: ${key}`, error);
      throw new Error(`Failed to fetch ${key}: ${reasonOf(error)} and no cached data available`);
    }
  }

  /** Joins the same request where it is under way; not one that has hung for long. */
  private askOnce<T>(key: string, isFresh = false, ask: () => Promise<T>): Promise<T> {
    const running = isFresh ? undefined : this.asking.get(key);
    if (running && Date.now() - running.since < CMS_WAIT_MS) return running.answer as Promise<T>;

    const answer = ask().finally(() => {
      if (this.asking.get(key)?.answer === answer) this.asking.delete(key);
    });
    this.asking.set(key, { since: Date.now(), answer });
    return answer;
  }

  /** The answer, or the held copy when it fails or is slow. Without a copy it is waited for. */
  async answerOrCopy<T>(
    answer: Promise<T>,
    heldCopy: () => Promise<{ data: T } | null>,
    waitsFully = false,
  ): Promise<T> {
    const outcome = answer.then(
      (data) => {
        this.slowUntil = 0;
        return { data };
      },
      () => 'failed' as const,
    );
    const isInSlowSpell = !waitsFully && Date.now() < this.slowUntil;
    const first = await answerWithin(outcome, isInSlowSpell ? 0 : CMS_WAIT_MS);
    if (typeof first === 'object') return first.data;
    if (first === undefined && !isInSlowSpell) this.slowUntil = Date.now() + SLOW_SPELL;

    const copy = await heldCopy();
    if (!copy) return answer;
    refetchIfChanged(answer, copy.data);
    return copy.data;
  }

  /** Who pulls wants the CMS asked anew, and is ready to wait for it. */
  override expireCaches(prefix?: string): void {
    super.expireCaches(prefix);
    this.asking.clear();
    this.slowUntil = 0;
  }

  /** Null for a picture without an asset, or with one that the CMS never issued. */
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

  /** The photos of a stored list that have a picture; nothing when none has. */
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
