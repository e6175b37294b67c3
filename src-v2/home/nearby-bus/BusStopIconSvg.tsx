/*
 * Draws a bus stop sign from two paths. `fill` colours the sign and its post, while the bus on it
 * keeps its light colour. The drawing is laid out on 24 by 29 units and scales to the given size
 * without distortion.
 */
import Svg, { Path } from 'react-native-svg';

interface BusStopIconProps {
  width?: number;
  height?: number;
  fill?: string;
}

/** The sign of a bus stop on its post. */
export const BusStopIconSvg = ({ width = 24, height = 29, fill = '#7C7C7C' }: BusStopIconProps) => (
  <Svg width={width} height={height} viewBox="0 0 24 29">
    <Path d="M4 0h16a4 4 0 014 4v14a4 4 0 01-4 4h-6.5v7h-3v-7H4a4 4 0 01-4-4V4a4 4 0 014-4z" fill={fill} />
    <Path
      d="M7 4h10a2 2 0 012 2v9a1 1 0 01-1 1v1.5h-2V16H8v1.5H6V16a1 1 0 01-1-1V6a2 2 0 012-2zm0 2.5V11h10V6.5zM8 12.5v1.6h1.8v-1.6zm6.2 0v1.6H16v-1.6z"
      fill="#F7F7F7"
      fillRule="evenodd"
    />
  </Svg>
);
