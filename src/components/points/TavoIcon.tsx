import Svg, { Path } from 'react-native-svg';

const HEIGHT_TO_WIDTH = 1.0121125;

/** A coin with a ring and a "T" cut out of it. */
const TOKEN =
  'M12 0a12 12.145 0 1 0 0 24.291A12 12.145 0 0 0 12 0Z' +
  'M12 2.1a9.9 10.045 0 1 1 0 20.091A9.9 10.045 0 0 1 12 2.1Z' +
  'M12 3.3a8.7 8.845 0 1 0 0 17.691A8.7 8.845 0 0 0 12 3.3Z' +
  'M7.4 7.6h9.2v2.6h-3.2v7.6h-2.8v-7.6H7.4Z';

/** The icon of the festival's points. `size` is its width; `height` takes precedence. */
export function TavoIcon({ size = 24, height }: { size?: number; height?: number }) {
  const width = height === undefined ? size : height / HEIGHT_TO_WIDTH;
  return (
    <Svg
      width={width}
      height={width * HEIGHT_TO_WIDTH}
      viewBox="0 0 24 24.291"
      pointerEvents="none"
      aria-hidden
    >
      <Path fill="#FFE53D" fillRule="evenodd" d={TOKEN} />
    </Svg>
  );
}
