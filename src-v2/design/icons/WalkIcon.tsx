/*
 * Draws a walking figure, with a filled head and stroked limbs that share the colour in `fill`. It
 * names no size, so it fills its container, which has to have one.
 */
import { Circle, Path } from 'react-native-svg';
import { velkaRombuColors } from '../tokens/velka-rombu-colors';
import { Drawing } from './Drawing';

export const WalkIcon = ({ fill = velkaRombuColors.recovered.blue }: { fill?: string }) => (
  <Drawing box={[24, 24]}>
    <Circle cx={13.5} cy={4} r={2.2} fill={fill} />
    <Path
      d="M13 8.500L10.500 14L13.500 16.500L14.500 22M10.500 14L9.500 18L6.500 22M7 12.500L8.500 9.500L13 8.500L15 11.500L18 12.500"
      stroke={fill}
      strokeWidth={2.2}
      strokeLinecap="round"
      strokeLinejoin="round"
    />
  </Drawing>
);
