import Svg, { Circle, Path } from 'react-native-svg';

/** A dot, a dashed curve and an arrowhead, to stand before a ride's two places. */
export const RidePath = ({ color }: { color: string }) => (
  <Svg width={13} height={51} viewBox="0 0 13 51" fill="none">
    <Circle cx={10.69} cy={6.12} r={2.31} fill={color} />
    <Path
      d="M9.4 7L7 10.8M5.6 13.9Q4 18 3.8 22.7M3.9 26Q4.4 30.6 6.3 34.8M7.8 37.7l2.7 3.7M4.4 41.5l6.6.4.5-6.5"
      stroke={color}
      strokeWidth={1.4}
      strokeLinecap="round"
      strokeLinejoin="round"
    />
  </Svg>
);
