/*
 * Reads booth links from app links, web addresses and bare paths, and builds the matching path
 * from ids. A scanned text that is no booth link itself goes through the short-link service and is
 * then read once more.
 */
import { DEEP_LINK_CONFIG } from '../../config/constants';
import { preferFilledText } from '../../utils/text';
import { dubDeepLinkService } from './dubDeepLinkService';

/** A link without ids leads to the list of all booths. */
export interface FoodBoothsLink {
  eventId?: string;
  brandId?: string;
}

function readUrl(text: string): URL | undefined {
  try {
    // A text without a scheme needs a base to be parsed: "food-booths" gets the path
    // "/food-booths".
    return text.includes('://') ? new URL(text) : new URL(text, 'https://placeholder.invalid');
  } catch {
    return undefined;
  }
}

export function parseFoodBoothsLink(text: string): FoodBoothsLink | undefined {
  const url = readUrl(text.trim());
  if (!url) return undefined;
  // In an app link "food-booths" is the host, not the path.
  const isAppLink =
    url.protocol === `${DEEP_LINK_CONFIG.SCHEME}:` && url.hostname.toLowerCase() === 'food-booths';
  // The path must end there, so "/hk/food-booths/" fits and "/food-booths-2" doesn't.
  if (!isAppLink && !/\/food-booths\/*$/i.test(url.pathname)) return undefined;
  return {
    eventId: preferFilledText(url.searchParams.get('event')),
    brandId: preferFilledText(url.searchParams.get('booth')),
  };
}

/** A booth's QR code holds its link, or a short link to it. */
export async function resolveFoodBoothsScan(text: string): Promise<FoodBoothsLink | undefined> {
  return (
    parseFoodBoothsLink(text) ??
    parseFoodBoothsLink(await dubDeepLinkService.trackDeepLinkOpen(text))
  );
}

export function toFoodBoothsPath({ eventId = '', brandId = '' }: FoodBoothsLink = {}): string {
  const query = new URLSearchParams();
  if (eventId !== '') query.set('event', eventId);
  if (brandId !== '') query.set('booth', brandId);
  const text = query.toString();
  return text === '' ? '/food-booths' : `/food-booths?${text}`;
}
