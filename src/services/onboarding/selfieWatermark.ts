import { photos } from '../../platform/photos';
import type { Stamp } from '../../platform/photos.types';
import { answerWithin } from '../../utils/answerWithin';
import { errorFacts } from '../../utils/logError';
import { getSelfieWatermarkRect } from '../../utils/selfieWatermarkGeometry';
import { BRANDING_FALLBACKS } from '../content/edition/branding';
import { sanityService } from '../content/sanityService';

/** Bounds memory and time, whatever the camera delivers. */
const PROCESSING = { width: 1024, quality: 0.9 };
const OUTPUT_QUALITY = 0.85;
/** A photo can't be confirmed until it has its logo, so a silent network must not be waited for. */
const LOGO_WAIT_MS = 5000;

/** Fetched and decoded once for as long as the app runs; a failure is forgotten. */
let logo: Promise<Stamp> | undefined;
/** By the photo's address, while they are under way. */
const preparations = new Map<string, Promise<string>>();
/**
 * Each photo that the camera took, with the copies made of it. Nothing else is ever deleted: a
 * route's parameters, and so a photo's address, can come from outside.
 */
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

/** Fails when there is no logo to be had. */
export async function preloadSelfieWatermark(): Promise<void> {
  await resolveWatermarkImage();
}

/** A copy of the photo with the festival's logo; the photo itself when anything fails. */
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

/** Starts `applySelfieWatermark`, unless it is under way for this photo. */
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

/** Takes charge of a photo from the camera, until `discardSelfie`. */
export function keepSelfie(photoUri: string): void {
  shots.set(photoUri, new Set([photoUri]));
}

export const isKeptSelfie = (photoUri: string): boolean => shots.has(photoUri);

/** Deletes a photo and its copies; one that is still being drawn goes as soon as it is there. */
export function discardSelfie(photoUri: string): void {
  shots.get(photoUri)?.forEach((uri) => photos.delete(uri));
  shots.delete(photoUri);
}
