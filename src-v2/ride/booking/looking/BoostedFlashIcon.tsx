/*
 * Draws a flash filled from top to bottom with the two boost colours, the same pair that the
 * progress bar runs from left to right. It is hidden from screen readers, as it is only
 * decoration.
 */
import { View } from 'react-native';
import Svg, { Defs, LinearGradient, Path, Stop } from 'react-native-svg';
import { tailwind } from '@/design/styling/utility-classes';
import { boostedGradient } from './boosted-gradient';

/**
 * Taken apart once, when the module loads.
 */
const [from, to] = boostedGradient;

/** Marks a search that a boost makes stand out. */
export const BoostedFlashIcon = () => (
  <View aria-hidden style={tailwind.style('items-center pt-2.5 -mb-6')}>
    <Svg width={87} height={100} viewBox="0 0 87 100">
      <Defs>
        <LinearGradient id="flash" x1="0" y1="0" x2="0" y2="1">
          <Stop offset="0" stopColor={from} />
          <Stop offset="1" stopColor={to} />
        </LinearGradient>
      </Defs>
      <Path
        d="M50 6 L17 55 a3 3 0 0 0 2.5 4.7 H38 L32 92 a2.6 2.6 0 0 0 4.7 2 L71 44 a3 3 0 0 0 -2.5 -4.7 H50.5 L55 8.400 a2.700 2.700 0 0 0 -5 -2.400 Z"
        fill="url(#flash)"
      />
    </Svg>
  </View>
);
