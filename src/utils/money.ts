import { asText } from './text';

/** What one festival point is worth in dollars, or whatever the card's currency is. */
export const MAJOR_UNITS_PER_POINT = 20;

type CurrencyCode = string | null | undefined;
/** Amounts come as numbers or as decimal text. */
type Amount = number | string | null | undefined;

const DEFAULT_CURRENCY = 'HKD';
const WITHOUT_MINOR_UNITS = ['JPY', 'KRW', 'VND', 'CLP', 'ISK'];
const CURRENCIES: Record<string, { label: string; symbol: string }> = {
  CNY: { label: 'RMB', symbol: '¥' },
  HKD: { label: 'HKD', symbol: '$' },
  USD: { label: 'USD', symbol: '$' },
  EUR: { label: 'EUR', symbol: '€' },
  SGD: { label: 'SGD', symbol: 'S$' },
};

const upperCode = (currency: CurrencyCode) => (asText(currency) ?? DEFAULT_CURRENCY).toUpperCase();

const currencyOf = (code: CurrencyCode) => {
  const upper = upperCode(code);
  return CURRENCIES[upper] ?? { label: upper, symbol: `${upper} ` };
};

export const getCurrencyLabel = (currency?: CurrencyCode) => currencyOf(currency).label;
export const getCurrencySymbol = (currency?: CurrencyCode) => currencyOf(currency).symbol;

/**
 * The number of decimals of a currency. Balances are sent in minor units: in cents, or in whole
 * yen.
 */
export const minorUnitDigits = (currency?: CurrencyCode) =>
  WITHOUT_MINOR_UNITS.includes(upperCode(currency)) ? 0 : 2;

const minorUnitsPerPoint = (currency: CurrencyCode) =>
  10 ** minorUnitDigits(currency) * MAJOR_UNITS_PER_POINT;

const finite = (value: number) => (Number.isFinite(value) ? value : 0);
const toNumber = (amount: Amount) => finite(Number(amount));

/** Points are whole numbers, so the amount is rounded down. */
export const ptsFromMajor = (amount: Amount) =>
  Math.floor(toNumber(amount) / MAJOR_UNITS_PER_POINT);

export const majorFromPts = (points: Amount) =>
  Math.floor(toNumber(points)) * MAJOR_UNITS_PER_POINT;

export const minorToPts = (amount: Amount, currency?: CurrencyCode) =>
  Math.floor(toNumber(amount) / minorUnitsPerPoint(currency));

export const ptsToMinor = (points: Amount, currency?: CurrencyCode) =>
  Math.floor(toNumber(points)) * minorUnitsPerPoint(currency);

const wholeNumber = new Intl.NumberFormat();
const twoDecimals = new Intl.NumberFormat(undefined, {
  minimumFractionDigits: 2,
  maximumFractionDigits: 2,
});

/** "1,234" or "12.50", with the separators of the phone's language. */
export function formatMoneyAmount(amount: Amount): string {
  const value = toNumber(amount);
  return (Number.isInteger(value) ? wholeNumber : twoDecimals).format(value);
}

/** The whole points in a balance, as text. */
export const formatPts = (amount: Amount, currency?: CurrencyCode) =>
  formatMoneyAmount(minorToPts(amount, currency));

export interface MoneyParts {
  label: string;
  amount: string;
}

export function formatMoneyParts(currency: CurrencyCode, amount: Amount): MoneyParts {
  const { label, symbol } = currencyOf(currency);
  const value = parseFloat(String(amount));
  return { label, amount: symbol + formatMoneyAmount(value) };
}

/** "$80" for shoppers; "HKD $80" where a sum is confirmed. */
export function formatMoneyDisplay(
  currency: CurrencyCode,
  amount: Amount,
  mode: 'consumer' | 'summary' = 'consumer',
): string {
  const parts = formatMoneyParts(currency, amount);
  return mode === 'summary' ? `${parts.label} ${parts.amount}` : parts.amount;
}
