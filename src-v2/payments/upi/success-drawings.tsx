/*
 * Holds the SVG drawings of the registration success popup as stateless components, together with
 * the amber colours that the popup passes back into them. Sizes and colours are either fixed here
 * or given as props; nothing here reads the theme.
 */
import { StyleSheet } from 'react-native';
import Svg, { Circle, Defs, LinearGradient, Path, Rect, Stop } from 'react-native-svg';

const SUCCESS_GREEN = '#1FA463';
export const SPARKLE_AMBER = '#FFB547';
export const BOLT_AMBER = '#F59E0B';

/**
 * Fills its parent absolutely, so it has to be rendered before its siblings to lie behind them.
 * The gradient runs straight down, since x stays 0 while y goes from 0 to 1. The Rect finds it by
 * id, so the two names must change together.
 */
export const HeaderBackground = ({ colors: [top, bottom] }: { colors: readonly [string, string] }) => (
  <Svg width="100%" height="100%" style={StyleSheet.absoluteFill}>
    <Defs>
      <LinearGradient id="upiSuccessHeader" x1="0" y1="0" x2="0" y2="1">
        <Stop offset="0" stopColor={top} />
        <Stop offset="1" stopColor={bottom} />
      </LinearGradient>
    </Defs>
    <Rect width="100%" height="100%" fill="url(#upiSuccessHeader)" />
  </Svg>
);

export const Sparkle = ({ size, color }: { size: number; color: string }) => (
  <Svg width={size} height={size} viewBox="0 0 20 20">
    <Path d="M10 0q1.5 8.5 10 10-8.5 1.5-10 10-1.5-8.5-10-10 8.5-1.5 10-10z" fill={color} />
  </Svg>
);

/**
 * The outer circle's radius of 42 just fills the 84-unit box. The inner one has radius 32, which
 * leaves a pale ring 10 units wide around the solid disc.
 */
export const SuccessTick = () => (
  <Svg width={84} height={84} viewBox="0 0 84 84">
    <Circle cx={42} cy={42} r={42} fill={SUCCESS_GREEN} opacity={0.18} />
    <Circle cx={42} cy={42} r={32} fill={SUCCESS_GREEN} />
    <Path
      d="M29 43l9 9 18-19"
      fill="none"
      stroke="#FFFFFF"
      strokeWidth={5}
      strokeLinecap="round"
      strokeLinejoin="round"
    />
  </Svg>
);

export const BoltIcon = ({ color }: { color: string }) => (
  <Svg width={20} height={20} viewBox="0 0 20 20">
    <Path d="M11.5 1L4 11.5h5L8.5 19 16 8.5h-5z" fill={color} />
  </Svg>
);

export const GiftIcon = ({ color }: { color: string }) => (
  <Svg width={20} height={20} viewBox="0 0 20 20">
    <Rect x={3.5} y={10} width={13} height={8} rx={1.5} fill={color} opacity={0.75} />
    <Rect x={2} y={6} width={16} height={4} rx={1} fill={color} />
    <Rect x={9} y={6} width={2} height={12} fill="#FFFFFF" />
    <Path d="M10 6C4 6 6.5-1 10 6c3.5-7 6 0 0 0z" fill="none" stroke={color} strokeWidth={1.4} />
  </Svg>
);
