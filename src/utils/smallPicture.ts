import { isFilled } from './text';

/**
 * The address of a CMS picture in the size of a tile or card. Editors upload what their cameras make:
 * a page full of those takes minutes on a busy network, and more memory than a cheap phone has.
 */
export const smallPicture = (url: string, width = 800) =>
  `${url}${url.includes('?') ? '&' : '?'}w=${width}&fit=max`;

/** The same for the picture at the top of a page. */
export const heroPicture = (url: string | null | undefined) =>
  isFilled(url) ? smallPicture(url, 1200) : null;
