import { majorFromPts } from './money';
import { asRecord } from './record';
import { firstText, isFilled } from './text';

export const DEFAULT_TOPUP_SERVICE_FEE_RATE = 0.05;

/** A rate is a fraction, as a number or a string. */
export function resolveServiceFeeRate(
  value: unknown,
  fallback = DEFAULT_TOPUP_SERVICE_FEE_RATE,
): number {
  const rate = Number(value ?? NaN);
  return Number.isFinite(rate) ? rate : fallback;
}

/** The fee on an amount. Both are in major units, and the fee is rounded to a whole number. */
export function computeTopUpServiceFee(amount: number | null | undefined, rate: unknown): number {
  return typeof amount === 'number' && amount > 0
    ? Math.round(amount * resolveServiceFeeRate(rate))
    : 0;
}

/** "5%", "7.5%" */
export const formatServiceFeePercent = (rate: unknown, fallback?: number): string =>
  `${(resolveServiceFeeRate(rate, fallback) * 100).toFixed(1).replace(/\.0$/, '')}%`;

/** The fields that distinguish a points package from an upgrade. */
interface TopUpFacts {
  grants?: readonly { kind?: string | null; template_id?: string | null }[] | null;
  cmsName?: string | null;
  display?: string | null;
}

const pointsGrantOf = ({ grants }: TopUpFacts) => grants?.find(({ kind }) => kind === 'monetary');

export const isPointsTopUp = (topUp: TopUpFacts): boolean => pointsGrantOf(topUp) !== undefined;

/**
 * The value of a package in major units. The number in its template's id is in points, the one in
 * its name is in money.
 */
export function getPointsPackageAmount(topUp: TopUpFacts): number | null {
  const points = /TAVO-(\d+)/i.exec(pointsGrantOf(topUp)?.template_id ?? '')?.[1];
  if (points !== undefined) return majorFromPts(points);
  const digits = /\d+/.exec(firstText(topUp.cmsName, topUp.display))?.[0];
  return digits === undefined ? null : Number(digits);
}

export interface TopUpTag {
  _id: string;
  text: string;
  fontColor: string;
  backgroundColor: string;
}

/** The CMS stores a colour as a string, or as an object with `hex`. */
export const flattenCmsColor = (color: unknown): string | undefined =>
  [color, asRecord(color).hex].find(isFilled);

export const normalizeTopUpTags = (tags: unknown): TopUpTag[] =>
  (Array.isArray(tags) ? tags : []).map(asRecord).map((tag) => ({
    _id: String(tag._id ?? ''),
    text: String(tag.text ?? ''),
    fontColor: flattenCmsColor(tag.fontColor) ?? '',
    backgroundColor: flattenCmsColor(tag.backgroundColor) ?? '',
  }));
