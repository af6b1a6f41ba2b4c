import { isFilled } from './text';

/**
 * The URL of a CMS picture, scaled down to the size of a tile or card. Editors upload full-size
 * photos: a page of those takes minutes on a busy network, and more memory than a cheap phone has.
 */
export const smallPicture = (url: string, width = 800) =>
  `${url}${url.includes('?') ? '&' : '?'}w=${width}&fit=max`;

/**
 * The URL of a CMS picture for the zoomable viewer. Android crashes on pictures above 100 MB, which
 * a floor map of 5,000 by 5,000 pixels reaches. A component that opens the viewer shows the picture
 * from this URL too, so that it can be enlarged offline.
 */
export const zoomPicture = (url: string) =>
  /[?&]w=/.test(url) ? url : `${smallPicture(url, 2500)}&h=2500`;

/** The URL of a CMS picture, scaled down for the top of a page. */
export const heroPicture = (url: string | null | undefined) =>
  isFilled(url) ? smallPicture(url, 1200) : null;
