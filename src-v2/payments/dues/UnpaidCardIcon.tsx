import Svg, { Circle, Path, Rect } from 'react-native-svg';

/** A card with a warning on it. */
export const UnpaidCardIcon = ({ size }: { size: number }) => (
  <Svg width={size} height={size} viewBox="0 0 42 42" aria-hidden>
    <Rect x={1} y={7} width={35} height={24} rx={5} fill="#3B4252" />
    <Path d="M1 13h35v5H1z" fill="#14171F" />
    <Rect x={6} y={23} width={10} height={3} rx={1.5} fill="#C6CFDB" />
    <Circle cx={32} cy={29} r={9} fill="#EA4848" stroke="#FFFFFF" strokeWidth={2} />
    <Path d="M32 25v4.5M32 33h.01" stroke="#FFFFFF" strokeWidth={2.2} strokeLinecap="round" />
  </Svg>
);
