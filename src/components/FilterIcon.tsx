import Svg, { Path } from 'react-native-svg';

import { colors } from '../config/theme';

export const FilterIcon = ({ width = 24, height = 24 }) => (
  <Svg width={width} height={height} viewBox="0 0 24 24" fill="none" aria-hidden>
    <Path
      d="M3 7h18M6 12h12M9 17h6"
      stroke={colors.text.inverse}
      strokeWidth={2}
      strokeLinecap="round"
    />
  </Svg>
);
