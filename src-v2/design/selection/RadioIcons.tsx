import Svg, { Circle } from 'react-native-svg';
import { colors } from '../tokens/colors';

const SIZE = 20;

/** The mark of the chosen option. */
export const Dot = ({ color = colors.neutral900 }: { color?: string }) => (
  <Svg width={SIZE} height={SIZE} viewBox="0 0 20 20" fill="none">
    <Circle cx={10} cy={10} r={8} stroke={color} strokeWidth={2} />
    <Circle cx={10} cy={10} r={4.5} fill={color} />
  </Svg>
);

/** The mark of an option that can be chosen. */
export const UnFilled = ({ color = colors.neutral500 }: { color?: string }) => (
  <Svg width={SIZE} height={SIZE} viewBox="0 0 20 20" fill="none">
    <Circle cx={10} cy={10} r={8} stroke={color} strokeWidth={2} />
  </Svg>
);
