import { cacheStorage } from '../../platform/storage';
import { logError } from '../../utils/logError';

/** The tutorial for new users: its steps, and what the phone stores about it. */

export const TUTORIAL_ENABLED = true;

/** The steps whose targets are in the home screen's scrolling content. */
export const HOME_TUTORIAL_STEP_IDS = ['pay-by-points', 'top-nav', 'discover-events'] as const;

export const TUTORIAL_STEPS = [
  ...HOME_TUTORIAL_STEP_IDS,
  'tab-wallet',
  'tab-actions',
  'tab-schedule',
  'tab-profile',
] as const;

export type TutorialStepId = (typeof TUTORIAL_STEPS)[number];

export const isHomeStep = (index: number) => index < HOME_TUTORIAL_STEP_IDS.length;

export const TUTORIAL_OFFERED_KEY = '@tutorial_offered';
export const TUTORIAL_COMPLETED_KEY = '@tutorial_completed';

/** Kept in memory, since a sign-out deletes the stored flags. */
let hasStartedInThisRun = false;

const storeFlag = (key: string) =>
  cacheStorage
    .setItemAsync(key, 'true')
    .catch((error: unknown) => logError('Error saving tutorial state', error));

export function markTutorialOffered(): Promise<void> {
  hasStartedInThisRun = true;
  return storeFlag(TUTORIAL_OFFERED_KEY);
}

export const markTutorialCompleted = (): Promise<void> => storeFlag(TUTORIAL_COMPLETED_KEY);

/** True until the tutorial has been started once on this phone. */
export async function shouldOfferTutorialAutomatically(): Promise<boolean> {
  if (hasStartedInThisRun) return false;
  try {
    const flags = await Promise.all(
      [TUTORIAL_OFFERED_KEY, TUTORIAL_COMPLETED_KEY].map((key) => cacheStorage.getItemAsync(key)),
    );
    return flags.every((flag) => flag === null);
  } catch (error) {
    logError('Error reading tutorial state', error);
    return false;
  }
}

export interface TutorialHoldoffInput {
  /** The innermost focused route. */
  routeName?: string;
  autoclaimVisible?: boolean;
  pendingTransferSettled?: boolean;
}

/**
 * Whether the tutorial must wait: it only starts on the home screen, and not while the user is told
 * about a new ticket.
 */
export const shouldDeferAutoTutorial = ({
  routeName,
  autoclaimVisible = false,
  pendingTransferSettled = true,
}: TutorialHoldoffInput): boolean =>
  !pendingTransferSettled ||
  autoclaimVisible ||
  (routeName !== 'Home' && routeName !== 'HomeScreen');
