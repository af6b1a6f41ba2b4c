import { STORAGE_KEYS } from '../../config/storageKeys';
import { storage } from '../../platform/storage';
import { logError } from '../../utils/logError';
import { asRecord } from '../../utils/record';
import { asText } from '../../utils/text';

/** Where a link opened before the sign-in leads after it. The secure store holds one of a kind. */
export type Handoff =
  | { kind: 'claim'; token: string }
  | { kind: 'pricingSession'; sessionId: string; invitationId?: string }
  | { kind: 'purchaseOrder'; sessionId: string; purchaseRightId: string };

interface StoredForm {
  key: string;
  /** For the log. */
  name: string;
  /** Throws when the text is damaged. */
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

/** Rejects when the secure store does. */
export async function keepHandoff(handoff: Handoff): Promise<void> {
  await storage.setItemAsync(FORMS[handoff.kind].key, toStoredText(handoff));
  for (const report of watchers) report();
}

/** The link behind an installation can be found after the sign-in. Returns the way out. */
export function watchHandoffs(report: () => void): () => void {
  watchers.add(report);
  return () => void watchers.delete(report);
}

/** All that wait: claim, pricing session, purchase order. One that can't be read stays stored. */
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
