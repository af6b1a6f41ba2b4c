import type { PricingPurchaseRight } from './pricingRecords';

const PHASES = {
  turn: ['notified', 'active', 'link_sent'],
  waiting: ['waiting'],
  bought: ['paid', 'completed'],
  lost: ['expired', 'forfeited'],
};

/** Undefined without a purchase right or with an unknown status. */
export const phaseOf = (right: PricingPurchaseRight | null | undefined) =>
  (Object.keys(PHASES) as (keyof typeof PHASES)[]).find((phase) =>
    PHASES[phase].includes(right?.status ?? ''),
  );
