import Svg, { Path } from 'react-native-svg';

import { colors } from '../../config/theme';

/** A shield with a tick. */
export const SecurityCheck = ({ size = 120 }: { size?: number }) => (
  <Svg width={size} height={size} viewBox="0 0 120 120" fill="none" aria-hidden>
    <Path
      d="M60 8 102 24v34c0 26-17 44-42 54C35 102 18 84 18 58V24L60 8Z"
      fill={colors.success.background}
      stroke={colors.success.border}
      strokeWidth={4}
      strokeLinejoin="round"
    />
    <Path
      d="m40 60 14 14 27-28"
      stroke={colors.success.text}
      strokeWidth={8}
      strokeLinecap="round"
      strokeLinejoin="round"
    />
  </Svg>
);
