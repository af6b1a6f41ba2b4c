import type { NextStep } from '../../services/session/pendingAuthNavigation';
import { stateRegistry } from '../../services/session/stateRegistry';

/**
 * What codes and links have proved, for a screen that is built again or comes too late for the
 * answer: neither can be used twice. Sign-out forgets it all, as access tokens are among it.
 */
export const verifiedSteps = new Map<string, NextStep>();

stateRegistry.register('VerifiedSteps', async () => verifiedSteps.clear());
