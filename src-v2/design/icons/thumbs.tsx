/*
 * Draws one thumb outline for both directions, in a stroke colour the caller has to give.
 */
import Svg, { Path } from 'react-native-svg';

const THUMB =
  'M6.5 9.5L10 2a2.7 2.7 0 012.7 2.7V8h5.1a1.9 1.9 0 011.9 2.2l-1.2 7.9a2.2 2.2 0 01-2.2 1.9H6.5M6.5 9.5V20H3.5A1.5 1.5 0 012 18.5V11a1.5 1.5 0 011.5-1.5z';

function Thumb({ stroke, transform }: { stroke: string; transform?: string }) {
  return (
    <Svg width="100%" height="100%" viewBox="0 0 22 22" fill="none">
      <Path
        d={THUMB}
        transform={transform}
        stroke={stroke}
        strokeWidth={2}
        strokeLinecap="round"
        strokeLinejoin="round"
      />
    </Svg>
  );
}

/** Fills its parent. */
export const ThumbsUp = ({ stroke }: { stroke: string }) => <Thumb stroke={stroke} />;
/**
 * Half a turn about the centre of the 22 by 22 box, not a vertical flip: the cuff's edge at x = 2
 * ends up at x = 20, on the right.
 */
export const ThumbsDown = ({ stroke }: { stroke: string }) => (
  <Thumb stroke={stroke} transform="rotate(180 11 11)" />
);
