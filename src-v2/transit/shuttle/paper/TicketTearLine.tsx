/*
 * Draws a row of dots across the given width, in an Svg that is exactly one dot's diameter high.
 */
import Svg, { Circle } from 'react-native-svg';
import { TEAR_LINE_DOT_RADIUS as RADIUS, tearLineDots } from './paper-shapes';

const TEAR_LINE_COLOR = '#BDE2FD';

export const TicketTearLine = ({ width, color = TEAR_LINE_COLOR }: { width: number; color?: string }) => (
  <Svg width={width} height={2 * RADIUS}>
    {tearLineDots(width).map(x => (
      <Circle key={x} cx={x} cy={RADIUS} r={RADIUS} fill={color} />
    ))}
  </Svg>
);
