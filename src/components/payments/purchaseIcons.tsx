/*
 * Two icons drawn on a 24 by 24 grid and hidden from screen readers. The caller's props are spread
 * last and so can override the size or `aria-hidden`, but not the colour, which is set on the path
 * itself.
 */
import type { ComponentProps } from 'react';
import Svg, { Path } from 'react-native-svg';

import { colors } from '../../config/theme';

type DrawingProps = ComponentProps<typeof Svg>;

export const BackArrowIcon = (props: DrawingProps) => (
  <Svg width={24} height={24} viewBox="0 0 24 24" fill="none" aria-hidden {...props}>
    <Path
      fill={colors.text.primary}
      d="M10.7 4.3a1 1 0 0 1 0 1.4L5.4 11H21a1 1 0 0 1 0 2H5.4l5.3 5.3a1 1 0 0 1-1.4 1.4l-7-7a1 1 0 0 1 0-1.4l7-7a1 1 0 0 1 1.4 0Z"
    />
  </Svg>
);

/**
 * The even-odd rule leaves the inside of the basket empty, because the path draws a smaller shape
 * within the outer one.
 */
export const CartIcon = (props: DrawingProps) => (
  <Svg width={24} height={24} viewBox="0 0 24 24" fill="none" aria-hidden {...props}>
    <Path
      fill={colors.text.inverse}
      fillRule="evenodd"
      d="M2 2.5h2.5a1 1 0 0 1 1 .8L6 6h15a1 1 0 0 1 1 1.25l-2 8a1 1 0 0 1-1 .75H7a1 1 0 0 1-1-.8L3.7 4.5H2a1 1 0 0 1 0-2ZM6.45 8l1.35 6h10.4l1.5-6ZM8.5 18a1.75 1.75 0 1 1 0 3.5 1.75 1.75 0 0 1 0-3.5Zm9 0a1.75 1.75 0 1 1 0 3.5 1.75 1.75 0 0 1 0-3.5Z"
    />
  </Svg>
);
