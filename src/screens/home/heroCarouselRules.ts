import type { Maybe } from '../../services/content/cms/cmsTypes';
import type { CmsHeroCarousel, CmsHeroSlide } from '../../services/content/home/homeSections';
import { sanityService } from '../../services/content/sanityService';
import { smallPicture } from '../../utils/smallPicture';
import { firstText, isFilled } from '../../utils/text';

export const HERO_HEIGHT = 228;

export interface HeroPage {
  key: string;
  slide: CmsHeroSlide;
  imageUrl: string;
}

const isSlideEnabled = (slide: Maybe<CmsHeroSlide>): slide is CmsHeroSlide =>
  Boolean(slide) && slide?.isEnabled !== false;

const resolveSlideImageUrl = ({ imageUrl, image }: CmsHeroSlide, windowWidth: number) =>
  isFilled(imageUrl)
    ? smallPicture(imageUrl)
    : sanityService.getImageUrl(image, {
        width: Math.round(2 * windowWidth),
        height: 2 * HERO_HEIGHT,
        fit: 'crop',
      });

/** The enabled slides that have a picture. */
export function listSlides(carousel: Maybe<CmsHeroCarousel>, windowWidth: number): HeroPage[] {
  if (carousel?.isEnabled !== true) return [];
  return (carousel.slides ?? []).filter(isSlideEnabled).flatMap((slide, index) => {
    const imageUrl = resolveSlideImageUrl(slide, windowWidth);
    const key = `item-${firstText(slide._key, String(index))}`;
    return imageUrl === null ? [] : [{ key, slide, imageUrl }];
  });
}

/**
 * Adds a copy of the last slide at the start and one of the first slide at the end, so that the
 * carousel can loop. A single slide gets none.
 */
export function layOutStrip(slides: HeroPage[]): HeroPage[] {
  const [first, last] = [slides[0], slides.at(-1)];
  if (!first || !last || first === last) return slides;
  return [{ ...last, key: 'clone-start' }, ...slides, { ...first, key: 'clone-end' }];
}

/** The position of a slide in the carousel, copies included. */
export const positionOf = (index: number, count: number) => (count < 2 ? index : index + 1);

/** The index of the slide at a position of the carousel, which may be a copy or beyond the ends. */
export function realIndexFromLoop(position: number, count: number): number {
  if (count < 2 || position > count) return 0;
  return position <= 0 ? count - 1 : position - 1;
}

export function isSlideTappable({ linkType, externalUrl, contentPillar }: CmsHeroSlide): boolean {
  if (linkType === 'external') return isFilled(externalUrl);
  if (linkType === 'contentPillar') return isFilled(contentPillar?._id);
  return (linkType ?? 'none') !== 'none';
}
