/*
 * Draws two crossing diagonals; `fill` colours their strokes, so `Icon` can recolour them like any
 * filled drawing.
 */
import { Path } from 'react-native-svg';
import { Drawing } from './Drawing';

export const CrossIcon = ({ fill = '#313131' }: { fill?: string }) => (
  <Drawing box={[16, 16]} width={16} height={16}>
    <Path d="M3.500 3.500l9 9M12.500 3.500l-9 9" stroke={fill} strokeWidth={2.4} strokeLinecap="round" />
  </Drawing>
);
