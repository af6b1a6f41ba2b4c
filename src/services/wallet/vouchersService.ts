/*
 * Adds no logic or state of its own: a call such as `vouchersService.getMyVouchers()` in
 * `walletQueries.ts` runs the imported function itself.
 */
import { redeemVoucherCode } from './issuance';
import { checkVoucherStatus, getMyVouchers } from './voucherList';
import {
  cleanupVoucherCache,
  clearAllV3VoucherCaches,
  getVoucherQr,
  hasRecentSync,
  processPayloadToQrData,
  saveV3Cache,
  syncOfflinePayloads,
} from './voucherQr';
import { mapWalletCardsToVouchers } from './voucherTemplates';

/** Combines all voucher requests. Their functions are in separate modules. */
export const vouchersService = {
  getMyVouchers,
  mapWalletCardsToVouchers,
  redeemVoucherCode,
  checkVoucherStatus,

  getVoucherQr,
  processPayloadToQrData,
  syncOfflinePayloads,
  hasRecentSync,
  saveV3Cache,
  cleanupVoucherCache,
  clearAllV3VoucherCaches,
};

/**
 * Derived from the object, so a member added or removed there changes the type too.
 */
export type VouchersService = typeof vouchersService;
