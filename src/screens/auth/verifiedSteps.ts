import type { NextStep } from '../../services/session/pendingAuthNavigation';
import { stateRegistry } from '../../services/session/stateRegistry';

/**
 * What codes of text messages have proved for a screen that was gone by then: none can be used twice.
 * Sign-out forgets it all, as access tokens are among it.
 */
export const verifiedSteps = new Map<string, NextStep>();

stateRegistry.register('VerifiedSteps', async () => verifiedSteps.clear());
