/*
 * Draws a 125 by 125 picture of a sun with a small cloud or a moon with three stars, chosen by the
 * caller's flag alone.
 */
import { Circle, Path } from 'react-native-svg';
import { Drawing } from '@/design/icons/Drawing';

/**
 * Its curves run from tip to tip with the centre as control point, which bends the sides inwards.
 * With (98, 26, 6) the tips lie at x 92 and 104, y 20 and 32.
 */
const star = (x: number, y: number, r: number) =>
  `M${x} ${y - r}Q${x} ${y} ${x + r} ${y}Q${x} ${y} ${x} ${y + r}Q${x} ${y} ${x - r} ${y}Q${x} ${y} ${x} ${y - r}z`;

const Sun = () => (
  <>
    <Circle cx={80} cy={44} r={42} fill="#FFD35C" opacity={0.14} />
    <Circle cx={80} cy={44} r={32} fill="#FFD35C" opacity={0.3} />
    <Circle cx={80} cy={44} r={22} fill="#FFC529" />
    <Path d="M46 70a9 9 0 011-18 13 13 0 0125 2 8 8 0 010 16z" fill="#FFFFFF" />
  </>
);

const Moon = () => (
  <>
    <Circle cx={80} cy={44} r={38} fill="#FFFFFF" opacity={0.06} />
    <Path d="M102 50A23 23 0 1175 21a19 19 0 0027 29z" fill="#FFE9A8" />
    <Path d={star(98, 26, 6) + star(44, 28, 4) + star(108, 70, 3.5)} fill="#FFFFFF" />
  </>
);

export const SunOrMoon = ({ isNight }: { isNight: boolean }) => (
  <Drawing box={[125, 125]} width={125} height={125}>
    {isNight ? <Moon /> : <Sun />}
  </Drawing>
);
