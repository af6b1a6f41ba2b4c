import { STORAGE_KEYS } from '../../config/storageKeys';
import { storage } from '../../platform/storage';
import { logError } from '../../utils/logError';
import { asRecord } from '../../utils/record';
import { asText } from '../../utils/text';

/**
 * What to open after the sign-in, for a link that was opened before it. The secure store holds one
 * hand-off of each kind.
 */
export type Handoff =
  | { kind: 'claim'; token: string }
  | { kind: 'pricingSession'; sessionId: string; invitationId?: string }
  | { kind: 'purchaseOrder'; sessionId: string; purchaseRightId: string };

interface StoredForm {
  key: string;
  /** The name in log messages. */
  name: string;
  /** Throws if the stored text is invalid. */
  read: (stored: string) => Handoff;
}

function required(value: unknown): string {
  const text = asText(value);
  if (text === undefined) throw new Error('The stored hand-off lacks an id');
  return text;
}

const FORMS: Record<Handoff['kind'], StoredForm> = {
  claim: {
    key: STORAGE_KEYS.PENDING_CLAIM_TOKEN,
    name: 'claim token',
    read: (token) => ({ kind: 'claim', token }),
  },
  pricingSession: {
    key: STORAGE_KEYS.PENDING_PRICING_SESSION_ID,
    name: 'pricing session',
    read(stored) {
      // A bare id may parse as JSON too ("42"), so the brace decides.
      if (!stored.startsWith('{')) return { kind: 'pricingSession', sessionId: stored };
      const { sessionId, invitationId } = asRecord(JSON.parse(stored));
      return {
        kind: 'pricingSession',
        sessionId: required(sessionId),
        invitationId: asText(invitationId),
      };
    },
  },
  purchaseOrder: {
    key: STORAGE_KEYS.PENDING_PRICING_PURCHASE_ORDER,
    name: 'purchase order',
    read(stored) {
      const { sessionId, purchaseRightId } = asRecord(JSON.parse(stored));
      return {
        kind: 'purchaseOrder',
        sessionId: required(sessionId),
        purchaseRightId: required(purchaseRightId),
      };
    },
  },
};

function toStoredText(handoff: Handoff): string {
  if (handoff.kind === 'claim') return handoff.token;
  const { sessionId } = handoff;
  if (handoff.kind === 'purchaseOrder') {
    return JSON.stringify({ sessionId, purchaseRightId: handoff.purchaseRightId });
  }
  const invitationId = asText(handoff.invitationId);
  return invitationId === undefined ? sessionId : JSON.stringify({ sessionId, invitationId });
}

const watchers = new Set<() => void>();

/** Rejects if the secure store fails. */
export async function keepHandoff(handoff: Handoff): Promise<void> {
  await storage.setItemAsync(FORMS[handoff.kind].key, toStoredText(handoff));
  for (const report of watchers) report();
}

/**
 * Calls `report` for each new hand-off: a deferred deep link can be found after the sign-in.
 * Returns the unsubscribe function.
 */
export function watchHandoffs(report: () => void): () => void {
  watchers.add(report);
  return () => void watchers.delete(report);
}

/**
 * All stored hand-offs: claim, pricing session, purchase order. One that can't be read stays
 * stored.
 */
export async function readHandoffs(): Promise<Handoff[]> {
  const found = await Promise.all(
    Object.values(FORMS).map(async ({ key, name, read }) => {
      try {
        const stored = asText(await storage.getItemAsync(key));
        return stored === undefined ? [] : [read(stored)];
      } catch (error) {
        logError(`❌ [RootNavigator] Error handling pending ${name}:`, error);
        return [];
      }
    }),
  );
  return found.flat();
}

/** Never rejects. */
export async function dropHandoff(kind: Handoff['kind']): Promise<void> {
  try {
    await storage.deleteItemAsync(FORMS[kind].key);
  } catch (error) {
    logError('[Handoffs]', `Failed to delete the pending ${FORMS[kind].name}`, error);
  }
}
