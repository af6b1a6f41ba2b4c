import Svg, { Path } from 'react-native-svg';

import { colors } from '../../config/theme';

interface QrGlyphIconProps {
  width?: number;
  height?: number;
  color?: string;
}

/** One of the three corner marks of a QR code: a frame around a square. */
const corner = (x: number, y: number) => `M${x} ${y}h7v7h-7Zm1.4 1.4v4.2h4.2v-4.2Zm1.1 1.1h2v2h-2Z`;

const MODULES = 'M10 10h2v2h-2Zm5 0h2v2h-2Zm-2.5 2.5h2v2h-2ZM10 15h2v2h-2Zm5 0h2v2h-2Z';

/** A small QR code icon, for cards that open a code. */
export const QrGlyphIcon = ({
  width = 18,
  height = 18,
  color = colors.text.inverse,
}: QrGlyphIconProps) => (
  <Svg width={width} height={height} viewBox="0 0 18 18" aria-hidden>
    <Path
      fill={color}
      fillRule="evenodd"
      d={`${corner(1, 1)}${corner(10, 1)}${corner(1, 10)}${MODULES}`}
    />
  </Svg>
);
