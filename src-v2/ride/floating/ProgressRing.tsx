/*
 * Draws a clock face in SVG: a full track, an arc over it that grows with the progress, and two
 * fixed hands.
 */
import Svg, { Circle, Path } from 'react-native-svg';

interface ProgressRingProps {
  size: number;
  width: number;
  /** From 0 to 1; more counts as 1. */
  progress: number;
  color: string;
  trackColor: string;
}

/** A clock whose rim fills up. */
export function ProgressRing({ size, width, progress, color, trackColor }: ProgressRingProps) {
  const middle = size / 2;
  // A stroke is centred on its path. With size 40 and width 4 the radius is 18, and the rim ends
  // exactly at 20.
  const radius = middle - width / 2;
  // One dash as long as the rim is shifted back by the unfilled part, three quarters of it at
  // 0.25. The rotation makes it start at the top.
  const length = 2 * Math.PI * radius;
  const ring = { cx: middle, cy: middle, r: radius, strokeWidth: width, fill: 'none' };
  return (
    <Svg width={size} height={size}>
      <Circle {...ring} stroke={trackColor} />
      <Circle
        {...ring}
        stroke={color}
        strokeLinecap="round"
        strokeDasharray={[length, length]}
        strokeDashoffset={length * (1 - Math.min(1, progress))}
        transform={`rotate(-90 ${middle} ${middle})`}
      />
      <Path
        d={`M${middle} ${size * 0.3}V${middle}L${size * 0.62} ${size * 0.58}`}
        stroke={color}
        strokeWidth={2.5}
        strokeLinecap="round"
        strokeLinejoin="round"
        fill="none"
      />
    </Svg>
  );
}
