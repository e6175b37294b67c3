/*
 * Draws a white "i" on a disc that takes `fill`; the round caps turn the 0.01 long stroke into its
 * dot.
 */
import { Circle, Path } from 'react-native-svg';
import { colors } from '../tokens/colors';
import { Drawing } from './Drawing';

export const InfoCircleIcon = ({ fill = colors.neutral700 }: { fill?: string }) => (
  <Drawing box={[16, 16]} width={16} height={16}>
    <Circle cx={8} cy={8} r={8} fill={fill} />
    <Path d="M8 7.5v4M8 4.5v.01" stroke="#FFFFFF" strokeWidth={2} strokeLinecap="round" />
  </Drawing>
);
