/*
 * Draws a chat icon in the single colour that the caller gives.
 */
import Svg, { Path } from 'react-native-svg';

const BUBBLE = 'M8 1.5a6.2 6.2 0 00-5.4 9.3l-.9 3.4 3.5-1A6.2 6.2 0 108 1.5z';
/**
 * Drawn in the same path as the bubble, so the even-odd rule cuts these circles out as holes.
 */
const DOTS = 'M5 7.7a1 1 0 102 0 1 1 0 00-2 0zM9 7.7a1 1 0 102 0 1 1 0 00-2 0z';

interface SecondaryMessageIconProps {
  fillColor: string;
  height?: number;
  width?: number;
}

/** A filled speech bubble with two dots. */
export const SecondaryMessageIcon = ({ fillColor, height = 16, width = 16 }: SecondaryMessageIconProps) => (
  <Svg width={width} height={height} viewBox="0 0 16 16">
    <Path d={BUBBLE + DOTS} fill={fillColor} fillRule="evenodd" />
  </Svg>
);
