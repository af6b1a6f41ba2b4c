import Svg, { Circle, Path, Rect } from 'react-native-svg';

import { colors } from '../config/theme';

const DRAWING = { width: 24, height: 24, viewBox: '0 0 24 24', 'aria-hidden': true } as const;

export function HomeTabIcon() {
  return (
    <Svg {...DRAWING}>
      <Path
        fill={colors.text.inverse}
        fillRule="evenodd"
        d="M11.36 2.84a1 1 0 0 1 1.28 0l8.5 7.08a1 1 0 0 1 .36.77V20a1.5 1.5 0 0 1-1.5 1.5h-5a.5.5 0 0 1-.5-.5v-5.5a1 1 0 0 0-1-1h-3a1 1 0 0 0-1 1V21a.5.5 0 0 1-.5.5H4A1.5 1.5 0 0 1 2.5 20v-9.31a1 1 0 0 1 .36-.77z"
      />
    </Svg>
  );
}

export function WalletTabIcon() {
  return (
    <Svg {...DRAWING}>
      <Path
        fill={colors.text.primary}
        fillRule="evenodd"
        d="M17.2 3.07A1.5 1.5 0 0 1 19 4.54V6h.5A2.5 2.5 0 0 1 22 8.5v10a2.5 2.5 0 0 1-2.5 2.5h-15A2.5 2.5 0 0 1 2 18.5V7.4a1.8 1.8 0 0 1 1.43-1.76zM17 6V5.13L12.7 6zm.5 6a1.5 1.5 0 1 0 0 3 1.5 1.5 0 0 0 0-3z"
      />
    </Svg>
  );
}

export function ScheduleTabIcon() {
  return (
    <Svg {...DRAWING}>
      <Rect x="6.5" y="2" width="2" height="4" rx="1" fill={colors.text.icon} />
      <Rect x="15.5" y="2" width="2" height="4" rx="1" fill={colors.text.icon} />
      <Path
        fill={colors.text.icon}
        fillRule="evenodd"
        d="M5 4h.5v.5a2 2 0 0 0 4 0V4h5v.5a2 2 0 0 0 4 0V4h.5a2 2 0 0 1 2 2v13a2 2 0 0 1-2 2H5a2 2 0 0 1-2-2V6a2 2 0 0 1 2-2zm0 6v9h14v-9z"
      />
      <Path
        d="m8.5 14.4 2.4 2.4 4.6-4.6"
        stroke={colors.text.icon}
        strokeWidth={1.8}
        strokeLinecap="round"
        strokeLinejoin="round"
        fill="none"
      />
    </Svg>
  );
}

/** The letter-like icon of the tab bar's centre button. */
export function ActionTabGlyph() {
  return (
    <Svg width={25} height={45} viewBox="0 0 24 45" aria-hidden>
      <Path
        d="M20.5 13.5v-1.8a8.5 8.5 0 0 0-17 0v21.6a8.5 8.5 0 0 0 17 0v-1.8"
        stroke={colors.text.inverse}
        strokeWidth={5}
        strokeLinecap="round"
        fill="none"
      />
      <Path d="M12 14v17" stroke={colors.text.inverse} strokeWidth={3.4} strokeLinecap="round" />
    </Svg>
  );
}

/** The fallback for tabs without their own icon. */
export function OtherTabIcon({ color }: { color: string }) {
  return (
    <Svg {...DRAWING}>
      <Circle cx={12} cy={12} r={9} fill={color} />
    </Svg>
  );
}
