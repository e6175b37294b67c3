/*
 * Draws a fixed picture of a walking figure, a dotted path and a coin, in a box of 64 units shown
 * at 56.
 */
import { Circle, G, Path } from 'react-native-svg';
import { Drawing } from '@/design/icons/Drawing';
import { TOGGLE_ACCENT, TOGGLE_INK, WALK_ACCENT } from './walk-colors';

/**
 * The round caps turn the path's dashes, 0.1 long and 2.5 wide, into dots. With flat ends they
 * would be hairlines.
 */
const line = { strokeLinecap: 'round', strokeLinejoin: 'round' } as const;

/** A rider on the way to a coin. */
export const WalkAndSavePicture = () => (
  <Drawing box={[64, 64]} width={56} height={56}>
    <Circle cx={32} cy={32} r={32} fill="#FFF3D6" />
    <Path d="M13 51H52" stroke={WALK_ACCENT} strokeWidth={2.5} strokeDasharray="0.1 5.5" {...line} />
    <Circle cx={46} cy={24} r={8} fill={TOGGLE_ACCENT} stroke="#E9A820" strokeWidth={1.5} />
    <Path d="M46 20V28M43 25L46 28L49 25" stroke={WALK_ACCENT} strokeWidth={1.6} {...line} />
    <G stroke={TOGGLE_INK} strokeWidth={3.4} {...line}>
      <Path d="M26 24L22.5 34L27.5 38.5L29 46M22.5 34L21 40L16 46M16.5 31L19 25.500L26 24L29.500 29.500L34.500 31" />
    </G>
    <Circle cx={27.5} cy={16.5} r={3.8} fill={TOGGLE_INK} />
  </Drawing>
);
