/*
 * Holds the settings of each tutorial step: the texts and icons of its card, and the distances
 * from which `holeAround` and `placeCard` work out the spotlight and the card's position. Two base
 * geometries, one with the card below its target and one with the card above, are spread into the
 * entries, which then replace single values.
 */
import type { ComponentType } from 'react';

import {
  MerchBagIcon,
  PointsHistoryIcon,
  ScanQrIcon,
  TopUpTokensIcon,
  UpgradeActionIcon,
  UpgradeTicketIcon,
  type ActionIconProps,
} from '../../../components/actionIcons';
import { ProfileIcon } from '../../../components/icons';
import { ScheduleTabIcon, WalletTabIcon } from '../../../components/tabIcons';
import type { TutorialStepId } from '../../../services/home/tutorial';

export interface TutorialStepGeometry {
  /** Whether the card is above or below the spotlight. */
  position: 'top' | 'bottom';
  /**
   * Added on each side, so a pad of 8 makes the hole 16 wider and 16 higher than the target.
   */
  holePad: number;
  /**
   * Not used for the centre button, whose radius is half the hole's width: 43 for a hole of 86.
   */
  holeRadius: number;
  tooltipGap: number;
  /**
   * Added to the gap only when the card is above. For `tab-actions`, a hole starting at 552 in a
   * window 700 high gives a bottom of 148 + 12 + 88 = 248.
   */
  tooltipLift: number;
  tooltipHorizontalPad: number;
  /**
   * Moves the hole without resizing it; a negative value moves it up.
   */
  spotlightOffsetY: number;
}

type Tab = 'wallet' | 'schedule' | 'profile';
type Item =
  `topNav.${'topUp' | 'upgrade' | 'history'}` | `quickAccess.${'upgrade' | 'scan' | 'merch'}`;

export interface TutorialStepContent extends TutorialStepGeometry {
  /** The key of the step's texts under `tutorial`. */
  texts: 'payByPoints' | 'topNav' | 'discoverEvents' | 'quickAccess' | Tab;
  items?: { texts: Item; Icon: ComponentType<ActionIconProps> }[];
  /** The tab bar button to draw again above the dimmed screen. */
  tab?: { texts: Tab; Icon: ComponentType } | 'centre';
}

const ON_HOME: TutorialStepGeometry = {
  position: 'bottom',
  holePad: 4,
  holeRadius: 16,
  tooltipGap: 12,
  tooltipLift: 0,
  tooltipHorizontalPad: 16,
  spotlightOffsetY: 0,
};

const ON_TAB_BAR: TutorialStepGeometry = {
  position: 'top',
  holePad: 2,
  holeRadius: 15,
  tooltipGap: 10,
  tooltipLift: 76,
  tooltipHorizontalPad: 20,
  spotlightOffsetY: -8,
};

/**
 * One key serves both the card's texts and the redrawn tab button, so the two can't name different
 * tabs.
 */
const tabStep = (texts: Tab, Icon: ComponentType): TutorialStepContent => ({
  ...ON_TAB_BAR,
  texts,
  tab: { texts, Icon },
});

/**
 * The base is spread first in an entry, because later properties win. The `Record` type makes a
 * step id without an entry a type error.
 */
export const STEP_CONTENT: Record<TutorialStepId, TutorialStepContent> = {
  'pay-by-points': { ...ON_HOME, texts: 'payByPoints', holePad: 6, tooltipGap: 14 },
  'top-nav': {
    ...ON_HOME,
    texts: 'topNav',
    holePad: 8,
    tooltipGap: 8,
    items: [
      { texts: 'topNav.topUp', Icon: TopUpTokensIcon },
      { texts: 'topNav.upgrade', Icon: UpgradeActionIcon },
      { texts: 'topNav.history', Icon: PointsHistoryIcon },
    ],
  },
  'discover-events': { ...ON_HOME, texts: 'discoverEvents', holePad: 2 },
  'tab-wallet': tabStep('wallet', WalletTabIcon),
  'tab-actions': {
    ...ON_TAB_BAR,
    texts: 'quickAccess',
    tab: 'centre',
    holePad: 0,
    tooltipGap: 12,
    tooltipLift: 88,
    items: [
      { texts: 'quickAccess.upgrade', Icon: UpgradeTicketIcon },
      { texts: 'quickAccess.scan', Icon: ScanQrIcon },
      { texts: 'quickAccess.merch', Icon: MerchBagIcon },
    ],
  },
  'tab-schedule': tabStep('schedule', ScheduleTabIcon),
  'tab-profile': tabStep('profile', ProfileIcon),
};
