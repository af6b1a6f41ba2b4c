import type { ComponentProps } from 'react';
import Svg, { Circle, Path, Rect } from 'react-native-svg';

import { colors } from '../config/theme';

/** The icons of the app's shortcuts. Each takes `width`, `height` and `color`. */
export type ActionIconProps = ComponentProps<typeof Svg>;

const BOX = { width: 24, height: 24, viewBox: '0 0 24 24', 'aria-hidden': true } as const;
const ON_DARK = { ...BOX, color: colors.text.primary };
const ON_LIGHT = { ...BOX, color: colors.text.medium };

const SOLID = { fill: 'currentColor', fillRule: 'evenodd' } as const;
const LINE = {
  fill: 'none',
  stroke: 'currentColor',
  strokeWidth: 1.6,
  strokeLinecap: 'round',
  strokeLinejoin: 'round',
} as const;

const TICKET =
  'M4 4.5h16a2 2 0 0 1 2 2V10a2 2 0 0 0 0 4v3.5a2 2 0 0 1-2 2H4a2 2 0 0 1-2-2V14a2 2 0 0 0 0-4V6.5a2 2 0 0 1 2-2z';
const TICKET_DOTS = [8, 12, 16].map((y) => `M11 ${y}a1 1 0 1 0 2 0 1 1 0 1 0-2 0z`).join('');

export const WishlistIcon = (props: ActionIconProps) => (
  <Svg {...ON_DARK} {...props}>
    <Path
      {...SOLID}
      d="M6 2h12a2 2 0 0 1 2 2v18l-2.67-1.8-2.66 1.8L12 20.2 9.33 22l-2.66-1.8L4 22V4a2 2 0 0 1 2-2zm2 4.5v1.7h8V6.5zm0 3.8V12h8v-1.7zm0 3.8v1.7h5v-1.7z"
    />
  </Svg>
);

export const FavouritesHeartIcon = (props: ActionIconProps) => (
  <Svg {...ON_DARK} {...props}>
    <Path
      {...SOLID}
      d="M12 21C5.5 16.4 2 12.9 2 8.7A5.3 5.3 0 0 1 12 6.2a5.3 5.3 0 0 1 10 2.5c0 4.2-3.5 7.7-10 12.3z"
    />
  </Svg>
);

export const UpgradeTicketIcon = (props: ActionIconProps) => (
  <Svg {...ON_LIGHT} {...props}>
    <Path {...SOLID} d={TICKET + TICKET_DOTS} />
  </Svg>
);

export const QuickUpgradeTicketIcon = (props: ActionIconProps) => (
  <UpgradeTicketIcon color={ON_DARK.color} {...props} />
);

export const ScanQrIcon = (props: ActionIconProps) => (
  <Svg {...ON_LIGHT} {...props}>
    <Rect width={24} height={24} rx={4} fill={colors.text.inverse} />
    <Path
      {...LINE}
      strokeWidth={2}
      d="M3 8V5a2 2 0 0 1 2-2h3m8 0h3a2 2 0 0 1 2 2v3m0 8v3a2 2 0 0 1-2 2h-3m-8 0H5a2 2 0 0 1-2-2v-3m3-4h12"
    />
  </Svg>
);

export const MerchBagIcon = (props: ActionIconProps) => (
  <Svg {...ON_LIGHT} {...props}>
    <Path
      {...SOLID}
      d="M5 7.5h14a1 1 0 0 1 1 1l.7 11.4a2 2 0 0 1-2 2.1H5.3a2 2 0 0 1-2-2.1L4 8.5a1 1 0 0 1 1-1z"
    />
    <Path {...LINE} strokeWidth={1.8} d="M8.5 8V6a3.5 3.5 0 0 1 7 0v2" />
  </Svg>
);

export const TopUpTokensIcon = (props: ActionIconProps) => (
  <Svg {...ON_DARK} viewBox="0 0 23 18.623" {...props}>
    <Circle {...LINE} strokeWidth={1.3} cx={14.6} cy={9.3} r={7.5} />
    <Path {...LINE} strokeWidth={1.3} d="M7.4 1.9a7.5 7.5 0 0 0 0 14.8M14.6 6.3v6m-3-3h6" />
  </Svg>
);

export const UpgradeActionIcon = (props: ActionIconProps) => (
  <Svg {...ON_DARK} viewBox="1 1 22 22" {...props}>
    <Path {...LINE} strokeWidth={1.4} d={TICKET} />
    <Path {...SOLID} d={TICKET_DOTS} />
  </Svg>
);

export const PointsHistoryIcon = (props: ActionIconProps) => (
  <Svg {...ON_DARK} viewBox="0 0 22 22" {...props}>
    <Path {...LINE} strokeWidth={1.4} d="M19.8 12.9a9 9 0 1 0-6.9 6.9M11 6v5l-3 2" />
    <Circle cx={17.6} cy={17.6} r={2.4} fill="currentColor" />
  </Svg>
);
