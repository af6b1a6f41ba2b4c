import { randomBytes, randomUUID } from 'node:crypto';

import { calendarOf } from './festival/calendar.ts';
import { BOOKING_IDS } from './festival/editions.ts';
import { accountOf, BOOTHS, type Booth, takesPoints } from './festival/foodBooths.ts';
import { VOUCHERS } from './festival/vouchers.ts';
import { readyMadeVisitor, visitorWithManyTickets } from './visitors.ts';

/** A points card as the calls return it, with their field names. */
export interface PointsCard {
  voucher_id: string;
  template_id: string;
  status: string;
  /** In minor units, like the balance. */
  initial_amount: number;
  cached_balance: number;
  currency: string;
  event_id: number;
  start_date?: string;
  created_at: string;
  [field: string]: unknown;
}

/** A voucher as the calls return it. */
export interface Voucher {
  voucher_id: string;
  template_id: string;
  voucher_type: 'internal' | 'external';
  status: 'UNUSED' | 'REDEEMED' | 'DEPLETED' | 'EXPIRED' | 'CANCELLED';
  voucherify_code: string;
  expiration_date?: string;
  [field: string]: unknown;
}

/** An entry of the points history. */
export interface Movement {
  id: string;
  charge_id?: string;
  direction: 'debit' | 'credit';
  amount: number;
  currency: string;
  created_at: string;
  template_id: string;
  display?: string;
  recipient?: ReturnType<typeof exhibitorOf>;
}

interface Grant {
  holderId: string;
  templateId: string;
  amount: number;
  grantKey?: string;
  originTicketGuid?: string;
}

export const MINOR_UNITS_PER_POINT = 2000;

/** These vouchers have codes of the partner, not of the festival. */
const PARTNER_TEMPLATES: string[] = [VOUCHERS.ferry, VOUCHERS.water];

export const exhibitorOf = (booth: Booth) => ({
  entity_id: accountOf(booth),
  event_id: BOOKING_IDS.active,
  booth_label: booth.number,
});

/** The visitor's list in a map, which is created if it is missing. */
function listOf<Row>(lists: Map<string, Row[]>, holderId: string): Row[] {
  const list = lists.get(holderId) ?? [];
  lists.set(holderId, list);
  return list;
}

/** The visitors' points cards and vouchers, by visitor id. */
export class Wallet {
  private cards = new Map<string, PointsCard[]>();
  private vouchers = new Map<string, Voucher[]>();
  private movements = new Map<string, Movement[]>();
  private now: () => Date;

  constructor(now: () => Date) {
    this.now = now;
    this.fillSamples();
  }

  cardsOf = (holderId: string): PointsCard[] => listOf(this.cards, holderId);

  vouchersOf = (holderId: string): Voucher[] => listOf(this.vouchers, holderId);

  /** Newest first. */
  historyOf = (holderId: string): Movement[] => listOf(this.movements, holderId);

  allVouchers = (): Voucher[] => [...this.vouchers.values()].flat();

  isSpendable = ({ status, start_date = '' }: PointsCard): boolean =>
    status === 'UNUSED' && start_date <= this.now().toISOString();

  /** `amount` is in minor units. */
  grantCard(grant: Grant, at = this.now()): PointsCard {
    const { holderId, templateId, amount, grantKey, originTicketGuid } = grant;
    const facts = {
      template_id: templateId,
      display: `${amount / MINOR_UNITS_PER_POINT} TAVO Tokens`,
      currency: 'HKD',
      created_at: at.toISOString(),
    };
    const card: PointsCard = {
      ...facts,
      voucher_id: randomUUID(),
      status: 'UNUSED',
      initial_amount: amount,
      cached_balance: amount,
      event_id: BOOKING_IDS.active,
      grant_key: grantKey,
      origin_ticket_guid: originTicketGuid,
    };
    this.cardsOf(holderId).push(card);
    this.historyOf(holderId).unshift({ ...facts, id: randomUUID(), direction: 'credit', amount });
    return card;
  }

  grantVoucher(holderId: string, templateId: string, fields?: Partial<Voucher>): Voucher {
    const voucher: Voucher = {
      voucher_id: randomUUID(),
      template_id: templateId,
      voucher_type: PARTNER_TEMPLATES.includes(templateId) ? 'external' : 'internal',
      status: 'UNUSED',
      voucherify_code: `SG-${randomBytes(4).toString('hex').toUpperCase()}`,
      ...fields,
    };
    this.vouchersOf(holderId).push(voucher);
    return voucher;
  }

  charge(holderId: string, card: PointsCard, booth: Booth, amount: number, at = this.now()) {
    card.cached_balance -= amount;
    if (card.cached_balance === 0) card.status = 'DEPLETED';
    const movement: Movement = {
      id: randomUUID(),
      charge_id: randomUUID(),
      direction: 'debit',
      amount: -amount,
      currency: card.currency,
      created_at: at.toISOString(),
      template_id: card.template_id,
      recipient: exhibitorOf(booth),
    };
    this.historyOf(holderId).unshift(movement);
    return movement;
  }

  /** Mei has some of everything. Yan has a long points history. */
  private fillSamples(): void {
    const { at } = calendarOf(this.now());
    const minutesAgo = (minutes: number) => new Date(this.now().getTime() - minutes * 60_000);
    const booths = BOOTHS.filter(takesPoints);
    const give = (holderId: string, points: number, templateId: string, grantKey?: string) =>
      Object.assign(
        this.grantCard(
          { holderId, templateId, amount: points * MINOR_UNITS_PER_POINT, grantKey },
          minutesAgo(3000),
        ),
        { expiration_date: at(3, '23:59') },
      );
    const spend = (holderId: string, card: PointsCard, meals: number, points: number) => {
      for (let meal = meals; meal > 0; meal -= 1) {
        const booth = booths[(meal * 7) % booths.length] as Booth;
        this.charge(holderId, card, booth, points * MINOR_UNITS_PER_POINT, minutesAgo(meal * 5));
      }
    };

    const mei = readyMadeVisitor.id;
    const card = give(mei, 50, VOUCHERS.points50, 'topup:SGNT-PTS-50');
    give(mei, 25, VOUCHERS.points25).start_date = at(2);
    spend(mei, card, 2, 3);
    const expiration_date = at(3, '23:59');
    this.grantVoucher(mei, VOUCHERS.eggTart, { expiration_date });
    this.grantVoucher(mei, VOUCHERS.ferry, { expiration_date });
    this.grantVoucher(mei, VOUCHERS.water);
    this.grantVoucher(mei, VOUCHERS.lucky, { expiration_date });
    this.grantVoucher(mei, VOUCHERS.lemonTea, { expiration_date, status: 'REDEEMED' });
    this.grantVoucher(mei, 'HOUSE-BIRTHDAY', { expiration_date: at(-20) });

    const yan = visitorWithManyTickets.id;
    spend(yan, give(yan, 600, VOUCHERS.points100), 499, 1);
  }
}
