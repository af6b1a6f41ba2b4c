import type { Family } from '../state.ts';

/** Vouchers, points, paying at booths, and the vote. */
export const wallet: Family = () => undefined;
