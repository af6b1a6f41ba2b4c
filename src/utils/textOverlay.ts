import { preferFilledText } from './text';

export interface VenueTexts {
  translatedVenueAddress?: string | null;
  translatedLocationName?: string | null;
  englishVenueAddress?: string | null;
  englishLocationName?: string | null;
}

export const discoverVenueLine = (texts: VenueTexts): string | undefined =>
  preferFilledText(
    texts.translatedVenueAddress,
    texts.translatedLocationName,
    texts.englishVenueAddress,
    texts.englishLocationName,
  );

export interface LocationCopy {
  locationName?: unknown;
  location?: unknown;
}

/**
 * The translated texts. Only the location falls back to English where the translation is blank,
 * since people must still find the place.
 */
export function overlayLocationCopy<T extends LocationCopy>(
  base: T,
  translated: T | null | undefined,
): T {
  if (!translated) return base;
  const shown = { ...translated };
  if ('locationName' in translated || 'locationName' in base) {
    shown.locationName = preferFilledText(translated.locationName, base.locationName);
  }
  if (typeof translated.location === 'string' || typeof base.location === 'string') {
    shown.location = preferFilledText(translated.location, base.location);
  }
  return shown;
}
