import { smallPicture } from '../../utils/smallPicture';
import { isFilled, preferFilledText } from '../../utils/text';
import type { Maybe } from '../content/cms/cmsTypes';
import type { CmsImageSection } from '../content/home/homeSections';
import { sanityService } from '../content/sanityService';

export interface ImageSection {
  title: string;
  /** In the size of a card. */
  homeUrl: string;
  /** Large enough to zoom into. */
  detailUrl: string;
}

/** The line-up or the site map as it is shown; null when it is off or has no picture for home. */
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
