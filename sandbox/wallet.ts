import { randomUUID } from 'node:crypto';

import { BOOKING_IDS } from './festival/editions.ts';

/** What the app is told of a points card; the names are those of the calls. */
export interface PointsCard {
  voucher_id: string;
  template_id: string;
  status: string;
  /** In minor units, as is the balance. */
  initial_amount: number;
  cached_balance: number;
  currency: string;
  event_id: number;
  spendable: boolean;
  created_at: string;
  [field: string]: unknown;
}

/** What the app is told of a voucher. */
export interface Voucher {
  voucher_id: string;
  template_id: string;
  voucher_type: 'internal' | 'external';
  status: 'UNUSED' | 'REDEEMED' | 'DEPLETED' | 'EXPIRED' | 'CANCELLED';
  [field: string]: unknown;
}

interface Grant {
  holderId: string;
  templateId: string;
  amount: number;
  grantKey?: string;
  originTicketGuid?: string;
}

export const MINOR_UNITS_PER_POINT = 2000;

/** Everybody's points cards and vouchers, by the visitor's id. */
export class Wallet {
  private cards = new Map<string, PointsCard[]>();
  private vouchers = new Map<string, Voucher[]>();
  private now: () => Date;

  constructor(now: () => Date) {
    this.now = now;
  }

  cardsOf = (holderId: string): PointsCard[] => this.cards.get(holderId) ?? [];

  vouchersOf = (holderId: string): Voucher[] => this.vouchers.get(holderId) ?? [];

  /** `amount` is in minor units. */
  grantCard({ holderId, templateId, amount, grantKey, originTicketGuid }: Grant): PointsCard {
    const card: PointsCard = {
      voucher_id: randomUUID(),
      template_id: templateId,
      status: 'UNUSED',
      initial_amount: amount,
      cached_balance: amount,
      currency: 'HKD',
      event_id: BOOKING_IDS.active,
      spendable: true,
      created_at: this.now().toISOString(),
      grant_key: grantKey,
      origin_ticket_guid: originTicketGuid,
    };
    this.cards.set(holderId, [...this.cardsOf(holderId), card]);
    return card;
  }

  grantVoucher(holderId: string, templateId: string, fields?: Partial<Voucher>): Voucher {
    const voucher: Voucher = {
      voucher_id: randomUUID(),
      template_id: templateId,
      voucher_type: 'internal',
      status: 'UNUSED',
      ...fields,
    };
    this.vouchers.set(holderId, [...this.vouchersOf(holderId), voucher]);
    return voucher;
  }
}
