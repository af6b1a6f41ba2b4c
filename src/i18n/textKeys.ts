import type { TranslationTable } from './en/en';

/** The dotted path of every row: 'auth.email', 'pricing.status.draft.title'. */
type RowKey<Group> = {
  [Name in keyof Group & string]: Group[Name] extends string
    ? Name
    : `${Name}.${RowKey<Group[Name]>}`;
}[keyof Group & string];

type Row = RowKey<TranslationTable>;
type PluralRow = Extract<Row, `${string}_one` | `${string}_other`>;

/**
 * The key of a text with plural forms, without the `_one` or `_other`. It is translated with a
 * `count`.
 */
export type PluralKey = PluralRow extends `${infer Base}_${'one' | 'other'}` ? Base : never;

/** Every other text of the table. */
export type TextKey = Exclude<Row, PluralRow>;

/**
 * Keys without a row in the English table. The caller passes the English text, which shows in every
 * language whose table has no row for the key either.
 */
export type InlineKey =
  | 'booking.scannedSuccess'
  | 'common.clear'
  | 'common.errorLoadingContent'
  | 'discover.discount'
  | 'discover.eventDetails'
  | 'discover.learnMore'
  | 'payment.cardInfo'
  | 'payment.cardNumberRequired'
  | 'payment.cardSubmitFailed'
  | 'payment.confirming'
  | 'payment.pay'
  | 'payment.title'
  | 'payment.wallet'
  | 'profile.contactSupportFallback'
  | 'shop.merchPreviewHint'
  | 'topUp.defaultDescription'
  | 'topUp.defaultTerms'
  | 'wallet.qrLoadError'
  | 'wallet.voucherIssuing';

/** The values for the `{{name}}` placeholders of a text. */
export type TextValues = Record<string, string | number>;

/** Returns the text for a key in the app's language. */
export interface Translate {
  (key: TextKey, values?: TextValues): string;
  (key: PluralKey, values: TextValues & { count: number }): string;
  (key: InlineKey, english: string): string;
  (key: InlineKey, english: string, values: TextValues): string;
}
