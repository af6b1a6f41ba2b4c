import { getApiErrorBody, getApiErrorStatus } from '../api/errors';

/** The first 8 digits of the buyer's card, by the id of the card rule that needs them. */
export type ConditionInputs = Record<string, string>;

export type CardPrefixCheckResult = 'ok' | 'ineligible' | 'unavailable';

/** True if the back end has refused a request because of the card. */
export const isConditionFailure = (error: unknown): boolean =>
  getApiErrorBody(error).error === 'CONDITION_FAILED';

export async function checkCardPrefix(
  precheck: () => Promise<unknown>,
): Promise<CardPrefixCheckResult> {
  try {
    await precheck();
    return 'ok';
  } catch (error) {
    const isRefused = getApiErrorStatus(error) === 400 && isConditionFailure(error);
    return isRefused ? 'ineligible' : 'unavailable';
  }
}

let isRejected = false;

/** Tells the event's screen beneath the cart, which holds the digits, to clear them. */
export function noteCardPrefixRejected(): void {
  isRejected = true;
}

export function takeCardPrefixRejected(): boolean {
  const taken = isRejected;
  isRejected = false;
  return taken;
}
