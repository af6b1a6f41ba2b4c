/*
 * Holds the decisions behind the rules screen as plain functions: whose invitation it is, which
 * step comes next, which notices apply and how a refusal is worded. They take session details or
 * an error and return text keys and routes, so the callers do the translating and navigating. The
 * phase of the purchase right comes first in choosing a step, and the session's status counts only
 * if there is no phase. statusRoute also serves the price submission when a session turns out not
 * to be open.
 */
import type { TextKey } from '../../../i18n/textKeys';
import { getApiErrorStatus } from '../../../services/api/errors';
import { findRightPayment } from '../../../services/pricing/payForPurchaseRight';
import type {
  PricingSession,
  PricingSessionDetails,
} from '../../../services/pricing/pricingRecords';
import { phaseOf } from '../../../services/pricing/purchaseRightPhase';
import { textOf } from '../../../utils/text';
import type { PricingRoute } from '../pricingRouting';
import { shouldSkipInvitationOwnership, ticketsLeftOf } from '../pricingRules';
import { isVoucherNoLongerHeldMessage, readNestedString } from '../pricingTexts';

/** "otherInvitation" means that the link's invitation isn't the one that this account has. */
export function checkOwnership(
  { session, invitation }: PricingSessionDetails,
  linkedInvitationId: string | undefined,
  user: { id: string; email?: string } | null,
): 'own' | 'otherInvitation' | 'otherAccount' {
  // Sessions that skip the ownership check, and details without an invitation, count as the user's
  // own.
  if (shouldSkipInvitationOwnership(session?.eligibility_mode) || !invitation) return 'own';
  const { id, user_id, email } = invitation;
  if (linkedInvitationId !== undefined && linkedInvitationId !== id) return 'otherInvitation';
  const isOwn =
    (user_id === undefined || user_id === user?.id) &&
    (email === undefined || email.toLowerCase() === user?.email?.toLowerCase());
  return isOwn ? 'own' : 'otherAccount';
}

/** "me***@festival.example". Undefined for an invalid address. */
export function maskEmail(email = ''): string | undefined {
  // A missing address becomes '', which splits into one piece without a domain, so the result is
  // undefined and no hint is shown.
  const [, domain] = email.split('@');
  return domain === undefined ? undefined : `${email.slice(0, 2)}***@${domain}`;
}

/** After naming a price and before the queue opens, there is nothing to do on the rules screen. */
export const awaitsFinalPrice = (details: PricingSessionDetails | undefined): boolean =>
  details?.hasSubmitted === true && phaseOf(details.purchaseRight) === undefined;

/** The label and target of the main button. */
export function nextStep(
  sessionId: string,
  { session, hasSubmitted, purchaseRight: right }: PricingSessionDetails,
): [label: TextKey, route: PricingRoute] {
  const order: PricingRoute = {
    name: 'PricingPurchaseOrder',
    params: { sessionId, purchaseRightId: right?.id },
  };
  // "as const" keeps the two possible keys as literal types, so a misspelled one fails the type
  // check.
  const plain = `pricing.understanding.${hasSubmitted ? 'viewSubmission' : 'proceed'}` as const;
  // There is no default case on purpose of the type check: with strict null checks, a new phase
  // without a case is a compile error.
  switch (phaseOf(right)) {
    case 'turn':
      return ['pricing.voucher.proceedYourTurn', order];
    case 'waiting':
      // Both labels lead to the order screen. A right without a submission belongs to someone who
      // named no price and entered late.
      return right?.submission_id === undefined
        ? ['pricing.voucher.proceedLateEntry', order]
        : ['pricing.voucher.proceedWaiting', order];
    case 'bought':
      return [plain, { name: 'PricingSuccess' }];
    case 'lost':
      // The order screen checks an open payment before it reports the turn as expired.
      return [plain, findRightPayment(textOf(right?.id)) ? order : { name: 'PricingExpired' }];
    case undefined:
      return [plain, stepWithoutRight(sessionId, session)];
  }
}

function stepWithoutRight(sessionId: string, session: PricingSession = {}): PricingRoute {
  // A missing status counts as "collecting" here and opens the price screen, whereas statusRoute
  // reads a missing status as "draft".
  const { status = 'collecting' } = session;
  return status === 'collecting'
    ? { name: 'PricingEnterPrice', params: { sessionId } }
    : statusRoute(sessionId, session);
}

/** The screen that explains why nobody can continue in a session. */
export function statusRoute(sessionId: string, session: PricingSession = {}) {
  const { status = 'draft' } = session;
  // Only "purchasing" can turn into "sold_out". A closed session with 0 tickets left is still
  // reported as closed.
  const isSoldOut = status === 'purchasing' && ticketsLeftOf(session) === 0;
  return {
    name: 'PricingSessionStatus',
    params: { sessionId, status: isSoldOut ? 'sold_out' : status },
  } as const;
}

/** The built-in notices, used if the CMS has none. */
export function defaultNotices({ eligibility_mode, status }: PricingSession): TextKey[] {
  const isForVoucher = shouldSkipInvitationOwnership(eligibility_mode);
  // A voucher session past "collecting" takes no more prices, so it gets 3 notices: person,
  // clearing and confirmation. An invitation session gets 5 whatever its status.
  const submitting: TextKey[] =
    isForVoucher && status !== 'collecting'
      ? []
      : ['pricing.understanding.noticeSubmit', 'pricing.understanding.noticeTimeLimit'];
  const afterwards: TextKey[] = isForVoucher
    ? ['pricing.voucher.noticeClearing', 'pricing.voucher.noticeConfirmation']
    : ['pricing.understanding.noticeAverage', 'pricing.understanding.noticeConfirmation'];
  return ['pricing.understanding.noticePerson', ...submitting, ...afterwards];
}

interface Refusal {
  title: TextKey;
  body: TextKey;
  /**
   * If absent, the screen offers the way back instead of another account.
   */
  isWrongAccount?: boolean;
}

/**
 * The name completes both keys: "NotFound" gives errorNotFound and errorNotFoundMsg. The narrow
 * type admits only names with existing texts.
 */
const refusal = (name: 'WrongAccount' | 'NotInvited' | 'NotFound'): Refusal => ({
  title: `pricing.understanding.error${name}`,
  body: `pricing.understanding.error${name}Msg`,
  isWrongAccount: name === 'WrongAccount',
});

/** The error message for a session that can't be opened. */
export function describeRefusal(error: unknown): Refusal {
  const status = getApiErrorStatus(error);
  const reason = readNestedString(error, 'response.data.error');
  if (status === 404) return refusal('NotFound');
  // From here on the status is 403, the only one for which the reason's wording is consulted.
  if (status !== 403) {
    return {
      title: 'pricing.understanding.errorTitle',
      body: 'pricing.understanding.errorGenericMsg',
    };
  }
  if (/different account/i.test(reason)) return refusal('WrongAccount');
  return isVoucherNoLongerHeldMessage(reason)
    ? { title: 'pricing.voucher.noLongerHeld', body: 'pricing.voucher.noLongerHeldMsg' }
    : refusal('NotInvited');
}
