import type { NextStep } from '../../services/session/pendingAuthNavigation';
import { stateRegistry } from '../../services/session/stateRegistry';

/**
 * Results of codes that were verified after their screen had closed, because a code works only
 * once. They hold access tokens, so a sign-out clears them.
 */
export const verifiedSteps = new Map<string, NextStep>();

stateRegistry.register('VerifiedSteps', async () => verifiedSteps.clear());
