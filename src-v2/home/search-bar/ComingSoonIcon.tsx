/*
 * Draws a fixed scene of a disc, three lines and a gear, which the `viewBox` scales to the width
 * and height asked for.
 */
import Svg, { Circle, Path } from 'react-native-svg';

interface ComingSoonIconProps {
  width?: number;
  height?: number;
  backgroundColor?: string;
  accentColor?: string;
}

/**
 * Degrees by which one tooth, drawn above the hub at (62, 65), is turned about it: at 90 it points
 * right, at 180 down. They also serve as keys, so no angle may come twice.
 */
const TEETH = [0, 45, 90, 135, 180, 225, 270, 315];

/** A badge with a gear: this is still being built. */
export const ComingSoonIcon = ({
  width = 82,
  height = 87,
  backgroundColor = '#FFEBC3',
  accentColor = '#FFAB00',
}: ComingSoonIconProps) => (
  <Svg width={width} height={height} viewBox="0 0 82 87" fill="none">
    <Circle cx={41} cy={41} r={41} fill={backgroundColor} />
    <Path d="M24 30h34M24 41h26M24 52h18" stroke={accentColor} strokeWidth={4} strokeLinecap="round" />
    {TEETH.map(angle => (
      <Path key={angle} d="M59 46h6v8h-6z" fill={accentColor} transform={`rotate(${angle} 62 65)`} />
    ))}
    <Circle cx={62} cy={65} r={14} fill={accentColor} />
    <Circle cx={62} cy={65} r={6} fill={backgroundColor} />
  </Svg>
);
