import type { TranslationTable } from './en/en';

/** The dotted path of every row: 'auth.email', 'pricing.status.draft.title'. */
type RowKey<Group> = {
  [Name in keyof Group & string]: Group[Name] extends string
    ? Name
    : `${Name}.${RowKey<Group[Name]>}`;
}[keyof Group & string];

type Row = RowKey<TranslationTable>;
type PluralRow = Extract<Row, `${string}_one` | `${string}_other`>;

/** A text whose wording depends on a number: asked for without its ending, with a `count`. */
export type PluralKey = PluralRow extends `${infer Base}_${'one' | 'other'}` ? Base : never;

/** Every other text of the table. */
export type TextKey = Exclude<Row, PluralRow>;

/**
 * Texts that have no row: the caller brings the English words, and every language shows those,
 * unless its own table has a row for the key.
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

/** What stands in the `{{name}}` places of a text. */
export type TextValues = Record<string, string | number>;

/** Gives the text of a key in the language of the app. */
export interface Translate {
  (key: TextKey, values?: TextValues): string;
  (key: PluralKey, values: TextValues & { count: number }): string;
  (key: InlineKey, english: string): string;
  (key: InlineKey, english: string, values: TextValues): string;
}
