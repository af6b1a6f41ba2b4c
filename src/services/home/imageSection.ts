import { smallPicture } from '../../utils/smallPicture';
import { isFilled, preferFilledText } from '../../utils/text';
import type { Maybe } from '../content/cms/cmsTypes';
import type { CmsImageSection } from '../content/home/homeSections';
import { sanityService } from '../content/sanityService';

export interface ImageSection {
  title: string;
  /** The picture in the size of a card. */
  homeUrl: string;
  /** The picture in a size for zooming. */
  detailUrl: string;
}

/**
 * The line-up or site map section; null if it is disabled or has no picture for the home screen.
 */
export function resolveImageSection(
  section: Maybe<CmsImageSection>,
  fallbackTitle: string,
): ImageSection | null {
  if (section?.isEnabled !== true) return null;
  const { homeImage, homeImageUrl, detailImage, detailImageUrl } = section;
  const home = isFilled(homeImageUrl)
    ? homeImageUrl
    : sanityService.getImageUrl(homeImage, { width: 800, fit: 'max' });
  if (home === null) return null;
  return {
    title: preferFilledText(section.title) ?? fallbackTitle,
    homeUrl: home === homeImageUrl ? smallPicture(home) : home,
    detailUrl: isFilled(detailImageUrl)
      ? detailImageUrl
      : (sanityService.getImageUrl(detailImage, { width: 1600, fit: 'max' }) ?? home),
  };
}
