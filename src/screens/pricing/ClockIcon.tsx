import Svg, { Circle, G, Path } from 'react-native-svg';

interface ClockIconProps {
  width: number;
  height: number;
  color: string;
}

export const ClockIcon = ({ color, ...size }: ClockIconProps) => (
  <Svg {...size} viewBox="0 0 1024 1024" aria-hidden>
    <G fill="none" stroke={color} strokeWidth={44} strokeLinecap="round" strokeLinejoin="round">
      <Circle cx={512} cy={512} r={380} />
      <Path d="M512 270V512L640 620M800 512h-40M512 800v-40M224 512h40" />
    </G>
  </Svg>
);
