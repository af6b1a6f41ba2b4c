import Ionicons from '@expo/vector-icons/Ionicons';
import type { ComponentProps } from 'react';
import Svg, { Circle, Path } from 'react-native-svg';

import { colors } from '../config/theme';

export type IconName = ComponentProps<typeof Ionicons>['name'];
type DrawingProps = ComponentProps<typeof Svg>;

/** An icon. Screen readers skip it, so the text or control that it belongs to must have a label. */
export const Icon = (props: ComponentProps<typeof Ionicons>) => (
  <Ionicons aria-hidden allowFontScaling={false} {...props} />
);

export const CloseIcon = (props: DrawingProps) => (
  <Svg width={16} height={16} viewBox="0 0 16 16" fill="none" aria-hidden {...props}>
    <Path
      fill="currentColor"
      d="M.38.38a.63.63 0 0 1 .89 0L8 7.12 14.73.38a.63.63 0 0 1 .89.89L8.88 8l6.74 6.73a.63.63 0 0 1-.89.89L8 8.88l-6.73 6.74a.63.63 0 0 1-.89-.89L7.12 8 .38 1.27a.63.63 0 0 1 0-.89Z"
    />
  </Svg>
);

export const InfoIcon = (props: DrawingProps) => (
  <Svg width={16} height={16} viewBox="0 0 16 16" fill="none" aria-hidden {...props}>
    <Circle cx={8} cy={8} r={7} stroke="currentColor" strokeWidth={1.5} />
    <Path d="M8 7v4" stroke="currentColor" strokeWidth={1.5} strokeLinecap="round" />
    <Circle cx={8} cy={5} r={0.75} fill="currentColor" />
  </Svg>
);

export const ProfileIcon = (props: DrawingProps) => (
  <Svg width={24} height={24} viewBox="0 0 24 24" fill="none" aria-hidden {...props}>
    <Circle cx={12} cy={8} r={4} fill={colors.text.primary} />
    <Path
      fill={colors.text.primary}
      d="M4 18c0-2.76 3.58-5 8-5s8 2.24 8 5a2 2 0 0 1-2 2H6a2 2 0 0 1-2-2Z"
    />
  </Svg>
);
