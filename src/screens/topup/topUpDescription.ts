import { colors } from '../../config/theme';
import type { Translate } from '../../i18n/textKeys';
import { resolveOffer } from '../../services/commerce/commerce';
import type { FloorMap, TopUp } from '../../services/topup/topUpRecord';
import { formatInstant } from '../../utils/instant';
import { ptsFromMajor } from '../../utils/money';
import { firstText } from '../../utils/text';
import { getPointsPackageAmount, isPointsTopUp } from '../../utils/topUpFees';

/** The texts about a top-up in the list, the details and the checkout. */

export const topUpName = ({ cmsName, display }: TopUp): string =>
  cmsName ?? display.replace('Paid TopUp - ', '');

/** The name for cards, without the day at the beginning of the back end's names. */
export const cardName = (topUp: TopUp): string =>
  topUp.cmsName ?? topUpName(topUp).replace('Day 1 ', '').replace('Day 2 ', '');

/** "20/03 (FRI)", or an empty string without a date. */
export const formatDisplayDate = (eventDate: string | undefined): string =>
  formatInstant(eventDate, 'DD/MM (ddd)').toUpperCase();

export function describeOffer(topUp: TopUp, t: Translate) {
  const price = topUp.pricing.amount ?? 0;
  const value = isPointsTopUp(topUp) ? getPointsPackageAmount(topUp) : null;
  return {
    price,
    points: value === null ? null : ptsFromMajor(value),
    ...resolveOffer(topUp, price, { listPrice: value }, t),
  };
}

export interface ZoneBadge {
  label: string;
  backgroundColor: string;
  color: string;
}

export const LIST_ZONES = ['FRONT', 'BACK', 'VIP'];
export const CHECKOUT_ZONES = ['FRONT', 'BACK'];

/** The first tag, or else the first of the zones that the back end's name contains. */
export function getZoneBadge({ tags, display }: TopUp, zones: string[] = []): ZoneBadge {
  const tag = tags?.[0];
  const zone = zones.find((word) => display.toUpperCase().includes(word));
  const plain = colors.chip['front-zone'];
  return {
    label: tag?.text.toUpperCase() ?? (zone === undefined ? 'STANDARD' : `${zone} ZONE`),
    backgroundColor: firstText(tag?.backgroundColor, plain.background),
    color: firstText(tag?.fontColor, plain.text),
  };
}

/** The CMS stores the pin's position on a preview that is smaller than the map by these factors. */
const PIN_SCALE = { x: 1.5, y: 1.45 };

/** A floor map's aspect ratio and its pin's position. Empty if the map's size is unknown. */
export function layOutFloorMap({ originalWidth = 0, originalHeight = 0, coords }: FloorMap) {
  if (originalWidth <= 0 || originalHeight <= 0) return {};
  return {
    aspectRatio: originalWidth / originalHeight,
    pinStyle: coords && {
      left: `${(coords.x * 100 * PIN_SCALE.x) / originalWidth}%` as const,
      top: `${(coords.y * 100 * PIN_SCALE.y) / originalHeight}%` as const,
    },
  };
}
