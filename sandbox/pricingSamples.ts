/*
 * Builds a pricing session for each of eleven sample states, once by invitation and once by
 * voucher, so 22 in all. The ids follow from the sample's name and the mode alone, so other code
 * can link to a session without having it at hand. createSample reads the same ids, which keeps
 * links and sessions in step.
 */
import { PRICING_SESSIONS } from './festival/pricingSessions.ts';
import { TICKETS } from './festival/ticketTypes.ts';
import { VOUCHERS } from './festival/vouchers.ts';
import { PricingSession, type Right, type Terms } from './pricing.ts';
import type { SandboxState } from './state.ts';
import { type Offer, OFFERS } from './ticketOffice.ts';
import { readyMadeVisitor } from './visitors.ts';

/** Sample sessions in every state: Pia's by invitation, Lea's by voucher. */

const PIA = 'visitor-pia';
const LEA = 'visitor-lea';

interface Sample {
  status: Terms['status'];
  hasBid?: boolean;
  right?: Partial<Right>;
  /**
   * Tickets still unsold out of 12; 6 if it isn't given.
   */
  left?: number;
}

const selling = { status: 'purchasing', hasBid: true } as const;

/**
 * The names are the states that stateOf should arrive at. "missed_window" needs 0 tickets left,
 * because rightOf would otherwise queue the visitor and the state would be "late_entry".
 */
const SAMPLES = {
  your_turn: { ...selling, right: { status: 'notified', place: 0 } },
  late_entry: { status: 'purchasing', right: { place: 12 } },
  can_submit: { status: 'collecting' },
  waiting: { ...selling, right: { place: 3, firstPlace: 8 } },
  submitted: { status: 'collecting', hasBid: true },
  purchased: { ...selling, right: { status: 'paid' } },
  expired: { ...selling, right: { status: 'expired' } },
  missed_window: { status: 'purchasing', left: 0 },
  closed: { status: 'closed' },
  cancelled: { status: 'cancelled' },
  draft: { status: 'draft' },
} satisfies Record<string, Sample>;

export type SampleName = keyof typeof SAMPLES;
type Mode = 'invitation' | 'voucher';

/**
 * The position in this list is part of the ids, so a new sample belongs at the end; anywhere else
 * it would shift the ids after it.
 */
const NAMES = Object.keys(SAMPLES) as SampleName[];

/** The sessions that the CMS describes, and the ticket type of each. */
const TOLD: Record<string, keyof typeof PRICING_SESSIONS & keyof typeof TICKETS> = {
  'voucher can_submit': 'captain',
  'invitation can_submit': 'frontDeck',
  'invitation your_turn': 'supper',
};

/** The ids are the same after each restart, so that old links still work. */
const idOf = (kind: number, name: SampleName, mode: Mode) => {
  // The mode's digit and the position in hexadecimal: "can_submit" by voucher is 22, and "draft"
  // by invitation is 1a. One digit is enough for 16 samples.
  const number = `${mode === 'voucher' ? 2 : 1}${NAMES.indexOf(name).toString(16)}`;
  return `5a17c0de-0${kind}${number}-4a11-8b0a-7de5a1700${kind}${number}`;
};

/** The ids of a sample session, and of Pia's or Lea's invitation and right to buy. */
export function sampleIds(name: SampleName, mode: Mode = 'invitation') {
  const told = TOLD[`${mode} ${name}`];
  // Pia's "waiting" session borrows a fixed id as well, but has no entry in TOLD, so its ticket is
  // the default one.
  const ownId = mode === 'invitation' && name === 'waiting' ? 'plain' : told;
  return {
    sessionId: ownId === undefined ? idOf(1, name, mode) : PRICING_SESSIONS[ownId],
    invitationId: idOf(2, name, mode),
    purchaseRightId: idOf(3, name, mode),
  };
}

function createSample(state: SandboxState, name: SampleName, mode: Mode): PricingSession {
  // The Sample type is needed here, as most samples lack some of these fields.
  const { status, hasBid = false, right, left = 6 }: Sample = SAMPLES[name];
  const { sessionId: id, invitationId, purchaseRightId } = sampleIds(name, mode);
  const { code } = TICKETS[TOLD[`${mode} ${name}`] ?? (mode === 'voucher' ? 'supper' : 'allTides')];
  // The cast holds only while every ticket type used here has an offer with the same code.
  const offer = OFFERS.find((one) => one.code === code) as Offer;
  const voucher = mode === 'voucher' ? VOUCHERS.goldenLadle : undefined;
  const terms = { id, offer, status, voucher, allocated: 12, sold: 12 - left };

  const session = new PricingSession(terms, state.now);
  const visitorId = mode === 'voucher' ? LEA : PIA;
  if (mode === 'invitation') session.invitations.set(visitorId, invitationId);
  // With one bid 200 above the face value, the final price is 100 above it.
  if (hasBid) session.bids.set(visitorId, offer.price + 200);
  // The sample's fields win over the defaults in enqueue. "your_turn" has no end time yet, so its
  // two minutes start when the order is first looked at.
  if (right) session.enqueue(visitorId, { id: purchaseRightId, ...right });
  return session;
}

export function createSampleSessions(state: SandboxState): PricingSession[] {
  // The sessions by voucher ask for this same voucher, so Lea needs it to take part.
  state.wallet.grantVoucher(LEA, VOUCHERS.goldenLadle);
  const sessions = (['invitation', 'voucher'] as const).flatMap((mode) =>
    NAMES.map((name) => createSample(state, name, mode)),
  );

  // Mei can take part in two of Pia's sessions. Invitations show no prompt when the app starts.
  for (const name of ['can_submit', 'waiting'] as const) {
    const session = sessions.find(({ terms }) => terms.id === sampleIds(name).sessionId);
    // Kind 4 keeps Mei's invitation apart from Pia's, which has kind 2 for the same sample.
    session?.invitations.set(readyMadeVisitor.id, idOf(4, name, 'invitation'));
    if (name === 'waiting') session?.bids.set(readyMadeVisitor.id, 500);
  }
  return sessions;
}
