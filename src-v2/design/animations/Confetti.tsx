/*
 * Lets paper fall by one shared clock, `time`, which runs from 0 to 1 in 2.8 seconds. Each piece
 * derives its start, depth and drift from its index alone. A timer of the same length, not the
 * animation, calls `onFinish`.
 */
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  Easing,
  type SharedValue,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';
import { colors } from '../tokens/colors';

const PIECES = 36;
/**
 * `index % 5` picks from this list, so the two have to change together.
 */
const paper = [colors.yellow550, colors.red800, colors.blue600, colors.green700, colors.purple600];

/** Spreads the pieces evenly without chance, so that they fall the same way each time. */
const spread = (index: number, step: number) => (index * step) % 1;

function Piece({ index, time, height }: { index: number; time: SharedValue<number>; height: number }) {
  const delay = spread(index, 0.37) * 0.35;
  // Pieces end between 55% and 100% of the height.
  const depth = height * (0.55 + spread(index, 0.53) * 0.45);
  const drift = (spread(index, 0.71) - 0.5) * 80;
  const falling = useAnimatedStyle(() => {
    // Dividing by the remaining time lets late starters finish at 1 too. Piece 1 waits until 0.13
    // and at 0.5 is 0.43 of the way.
    const progress = Math.max(0, time.get() - delay) / (1 - delay);
    // Invisible before its start, a piece fades over the last quarter and is gone at 1.
    return {
      opacity: progress === 0 ? 0 : Math.min(1, 4 * (1 - progress)),
      transform: [
        { translateX: drift * progress },
        { translateY: (depth + 20) * progress - 20 },
        { rotate: `${progress * 540 + index * 40}deg` },
      ],
    };
  });
  const size = { width: 6 + (index % 3) * 2, height: 10, borderRadius: index % 2 ? 2 : 5 };
  return (
    <Animated.View
      style={[
        { position: 'absolute', left: `${spread(index, 0.618) * 100}%`, backgroundColor: paper[index % 5] },
        size,
        falling,
      ]}
    />
  );
}

/** A shower of paper over its container. Riders who want less motion see none. */
export function Confetti({ height = 400, onFinish }: { height?: number; onFinish?: () => void }) {
  const time = useSharedValue(0);
  // A new `onFinish` starts the timer afresh, so callers should keep the same function between
  // renders.
  useEffect(() => {
    time.set(withTiming(1, { duration: 2800, easing: Easing.out(Easing.quad) }));
    const timer = setTimeout(() => onFinish?.(), 2800);
    return () => clearTimeout(timer);
  }, [time, onFinish]);
  return (
    <View aria-hidden style={[StyleSheet.absoluteFill, { overflow: 'hidden', pointerEvents: 'none' }]}>
      {Array.from({ length: PIECES }, (_, index) => index).map(index => (
        <Piece key={index} index={index} time={time} height={height} />
      ))}
    </View>
  );
}
