import { colors } from '../../config/theme';
import type { Translate } from '../../i18n/textKeys';
import { resolveOffer } from '../../services/commerce/commerce';
import type { FloorMap, TopUp } from '../../services/topup/topUpRecord';
import { formatInstant } from '../../utils/instant';
import { ptsFromMajor } from '../../utils/money';
import { firstText } from '../../utils/text';
import { getPointsPackageAmount, isPointsTopUp } from '../../utils/topUpFees';

/** What the list, the detail and the checkout say of a top-up. */

export const fullName = ({ cmsName, display }: TopUp): string =>
  cmsName ?? display.replace('Paid TopUp - ', '');

/** Cards leave out the day with which the back end's names begin. */
export const cardName = (topUp: TopUp): string =>
  topUp.cmsName ?? fullName(topUp).replace('Day 1 ', '').replace('Day 2 ', '');

/** "20/03 (FRI)", or nothing. */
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

/** The first tag; without one, the first of the zones that the back end's name holds. */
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

/** The points of the CMS are placed for these factors, not for 1. */
const PIN_SCALE = { x: 1.5, y: 1.45 };

/** The shape of a floor map and the place of its pin; a map without a size has neither. */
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
