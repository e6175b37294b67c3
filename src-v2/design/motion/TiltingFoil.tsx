import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, View } from 'react-native';
import Animated from 'react-native-reanimated';
import { useTilt } from './use-tilt';

interface TiltingFoilProps {
  /** Large enough to cover its window at every angle. */
  size: number;
  colors: readonly [string, string, ...string[]];
  offsetDegrees: number;
  shouldAnimate?: boolean;
}

/**
 * Bands of colour that turn with the phone, in the middle of their container. A
 * drawing with holes lies over them.
 */
export function TiltingFoil({ size, colors, offsetDegrees, shouldAnimate }: TiltingFoilProps) {
  const tilt = useTilt(offsetDegrees, shouldAnimate);
  return (
    <View
      style={[
        StyleSheet.absoluteFill,
        { alignItems: 'center', justifyContent: 'center', overflow: 'hidden' },
      ]}
    >
      <Animated.View style={[{ width: size, height: size, flexShrink: 0 }, tilt]}>
        <LinearGradient colors={colors} style={{ flex: 1 }} />
      </Animated.View>
    </View>
  );
}
