import { createImageUrlBuilder, type ImageUrlBuilder } from '@sanity/image-url';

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

/** The ground that every content getter stands on: the CMS client, its cache and its pictures. */
export class ContentCore extends ContentCache {
  readonly client: CmsClient;
  private readonly images: ImageUrlBuilder;
  private slowUntil = 0;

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

    const answer = this.client.fetch<T>(query, params, options).then(async (data) => {
      this.slowUntil = 0;
      if (data !== null || options.keepNothing !== false) {
        await this.saveToCache(key, data, ttl);
      }
      return data;
    });
    try {
      return await this.unlessSlow(answer, () => this.getFromCache<T | null>(key, true));
    } catch (error) {
      console.warn(`[Sanity Cache] ⚠ Network error, trying stale cache for: ${key}`);
      const stale = await this.getFromCache<T | null>(key, true);
      if (stale) return stale.data;
      logError(`[Sanity Cache] ✗ OFFLINE - No cache available: ${key}`, error);
      throw new Error(`Failed to fetch ${key}: ${reasonOf(error)} and no cached data available`);
    }
  }

  /** The answer, or the copy once waitMs has run out; the answer then still reaches the cache. */
  private async unlessSlow<T>(
    answer: Promise<T>,
    heldCopy: () => Promise<{ data: T } | null>,
  ): Promise<T> {
    let timer: ReturnType<typeof setTimeout> | undefined;
    const copy = new Promise<{ data: T } | null>((resolve) => {
      const waitMs = Date.now() < this.slowUntil ? 0 : CMS_WAIT_MS;
      timer = setTimeout(() => {
        this.slowUntil = Date.now() + SLOW_SPELL;
        void heldCopy().then(resolve);
      }, waitMs);
    });
    try {
      const first = await Promise.race([answer.then((data) => ({ data })), copy]);
      return first ? first.data : await answer;
    } finally {
      clearTimeout(timer);
    }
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
      if (image.hotspot) url = url.crop('focalpoint');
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
