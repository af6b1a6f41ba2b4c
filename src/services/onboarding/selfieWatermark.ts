import { photos } from '../../platform/photos';
import type { Stamp } from '../../platform/photos.types';
import { answerWithin } from '../../utils/answerWithin';
import { errorFacts } from '../../utils/logError';
import { getSelfieWatermarkRect } from '../../utils/selfieWatermarkGeometry';
import { BRANDING_FALLBACKS } from '../content/edition/branding';
import { sanityService } from '../content/sanityService';

/** Photos are scaled down first, to limit memory and time on phones with large cameras. */
const PROCESSING = { width: 1024, quality: 0.9 };
const OUTPUT_QUALITY = 0.85;
/** The longest wait for the logo, since the user can't confirm the photo before it is ready. */
const LOGO_WAIT_MS = 5000;

/** The decoded logo, cached while the app runs. A failed load isn't cached. */
let logo: Promise<Stamp> | undefined;
/** The running preparations, by the URI of the photo. */
const preparations = new Map<string, Promise<string>>();
/** The photos that the camera took, each with its copies. Only these files are ever deleted. */
const shots = new Map<string, Set<string>>();

async function loadBrandingLogo(): Promise<Stamp | undefined> {
  const { authProfileHeaderLogoUrl: url } = await sanityService.getAppBranding();
  return url === null ? undefined : photos.loadStamp(url);
}

function resolveWatermarkImage(): Promise<Stamp> {
  logo ??= answerWithin(loadBrandingLogo(), LOGO_WAIT_MS)
    .then((branded) => branded ?? photos.loadStamp(BRANDING_FALLBACKS.authProfileHeader))
    .catch((error: unknown) => {
      logo = undefined;
      throw error;
    });
  return logo;
}

/** Rejects if the logo can't be loaded. */
export async function preloadSelfieWatermark(): Promise<void> {
  await resolveWatermarkImage();
}

/** Returns a copy of the photo with the festival's logo, or the photo itself if that fails. */
export async function applySelfieWatermark(photoUri: string): Promise<string> {
  try {
    const stamp = await resolveWatermarkImage();
    const resized = await photos.reencode(photoUri, PROCESSING);
    return await stamp
      .drawInto(
        resized,
        ({ width, height }) => getSelfieWatermarkRect(width, height, stamp.width, stamp.height),
        OUTPUT_QUALITY,
      )
      .finally(() => photos.delete(resized));
  } catch (error) {
    console.warn('[SelfieWatermark] The photo goes without the logo:', errorFacts(error));
    return photoUri;
  }
}

export const getSelfieWatermarkPreparation = (photoUri: string): Promise<string> | undefined =>
  preparations.get(photoUri);

/** Runs `applySelfieWatermark`, or returns the running preparation of this photo. */
export function startSelfieWatermarkPreparation(photoUri: string): Promise<string> {
  const preparation =
    getSelfieWatermarkPreparation(photoUri) ??
    applySelfieWatermark(photoUri).then((copy) => {
      preparations.delete(photoUri);
      const files = shots.get(photoUri);
      if (files) files.add(copy);
      else if (copy !== photoUri) photos.delete(copy);
      return copy;
    });
  preparations.set(photoUri, preparation);
  return preparation;
}

/** Registers a photo from the camera, so that `discardSelfie` can delete it. */
export function keepSelfie(photoUri: string): void {
  shots.set(photoUri, new Set([photoUri]));
}

export const isKeptSelfie = (photoUri: string): boolean => shots.has(photoUri);

/** Deletes a photo and its copies. A copy that is still being made is deleted once it is done. */
export function discardSelfie(photoUri: string): void {
  shots.get(photoUri)?.forEach((uri) => photos.delete(uri));
  shots.delete(photoUri);
}
