import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  Easing,
  useAnimatedStyle,
  useReducedMotion,
  withRepeat,
  withTiming,
} from 'react-native-reanimated';
import { useEndless } from '@/design/motion/use-endless';
import { CityBus } from './CityBus';
import { MetroCity } from './MetroCity';
import { MetroTrain } from './MetroTrain';
import { Scene } from './Scene';

interface PassingProps {
  children: ReactNode;
  /** How far it drives, in widths of the picture. */
  from: number;
  to: number;
  durationMs: number;
}

/**
 * Drives its vehicle through the picture again and again. It stands still for riders who want less motion.
 */
function Passing({ children, from, to, durationMs }: PassingProps) {
  const isStill = useReducedMotion();
  const [width, setWidth] = useState(0);
  const drive = () => withRepeat(withTiming(1, { duration: durationMs, easing: Easing.linear }), -1);
  const way = useEndless(0, drive, !isStill);
  const style = useAnimatedStyle(() => ({
    transform: [{ translateX: isStill ? 0 : width * (from + (to - from) * way.get()) }],
  }));
  return (
    <Animated.View
      style={[StyleSheet.absoluteFill, style]}
      onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
    >
      {children}
    </Animated.View>
  );
}

/** The metro city with its train and bus on their way. */
export const MovingMetroScene = () => (
  <View style={[StyleSheet.absoluteFill, { overflow: 'hidden' }]}>
    <Scene>
      <MetroCity />
    </Scene>
    <Passing from={-1} to={2} durationMs={9000}>
      <Scene isOpen>
        <MetroTrain />
      </Scene>
    </Passing>
    <Passing from={1} to={-1} durationMs={14000}>
      <Scene isOpen isMirrored>
        <CityBus />
      </Scene>
    </Passing>
  </View>
);
