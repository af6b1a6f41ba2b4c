import type { TextKey } from '../../i18n/textKeys';

/** The texts for voucher holders. Naming a price gives a chance to buy, never a ticket or seat. */
export const D12_VOUCHER_COPY_KEYS = [
  'pricing.voucher.headline',
  'pricing.voucher.chanceToWin',
  'pricing.voucher.cardHint',
  'pricing.voucher.noticeClearing',
  'pricing.voucher.noticeConfirmation',
  'pricing.voucher.enterPriceBullet',
  'pricing.voucher.submittedTitle',
  'pricing.voucher.submittedBody',
  'pricing.voucher.lateEntryTitle',
  'pricing.voucher.lateEntryBody',
  'pricing.voucher.stateCanSubmit',
  'pricing.voucher.stateSubmitted',
  'pricing.voucher.stateYourTurn',
  'pricing.voucher.stateWaiting',
  'pricing.voucher.stateLateEntry',
  'pricing.voucher.openPromptTitle',
  'pricing.voucher.openPromptBody',
  'pricing.voucher.openPromptBodyNoEvent',
  'pricing.voucher.openPromptJoin',
  'pricing.voucher.openPromptBack',
] as const satisfies readonly TextKey[];

const DENIALS =
  /not a reserved seat|isn['’]t a reserved seat|(并非|並非|不是)(预留座位|預留座位)/gi;

const PROMISES =
  /your ticket|you['’]?ve secured|you['’]?re getting a seat|guaranteed seat|reserved seat|secured a ticket|已锁定座位|已預留座位|已预留座位|保證座位|保证座位/i;

/** Whether a text promises a ticket or seat. Texts that deny such a promise are allowed. */
export const hasForbiddenD12SeatCopy = (text: string): boolean =>
  PROMISES.test(text.replace(DENIALS, ''));
