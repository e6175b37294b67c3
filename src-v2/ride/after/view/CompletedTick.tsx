/*
 * Plays once when it mounts: a disc with an arrow turns by 180 degrees, then fades while a smaller
 * disc with a tick grows over it. Three shared values drive the movement, and React state starts
 * the fade. The callback of the turn links the two parts, so the tick stays at scale 0 until the
 * 600 ms are over.
 */
import { useEffect, useState } from 'react';
import { View } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { LineIcon } from '@/design/icons/LineIcon';
import { tailwind } from '@/design/styling/utility-classes';
import { useTheme } from '@/design/theme/theme';

const SIZE = 66;
/** The tick grows threefold to fill its place. */
const ZOOM = 3;
const disc = tailwind.style('absolute rounded-full items-center justify-center');

/** The app's arrow turns half around and gives way to a tick. */
export function CompletedTick() {
  const theme = useTheme();
  const progress = useSharedValue(0);
  // The arrow's disc starts at 0.6 of its size. The effect sets 1, and the timing inside `turning`
  // makes that a movement of 250 ms rather than a jump.
  const scaleLogo = useSharedValue(0.6);
  const zoomToTick = useSharedValue(0);
  const [isDone, setIsDone] = useState(false);

  useEffect(() => {
    scaleLogo.set(1);
    progress.set(
      withTiming(1, { duration: 600 }, () => {
        zoomToTick.set(withTiming(ZOOM, { duration: 250 }));
        // The callback runs on the UI thread, so the React setter has to be scheduled back onto
        // the RN thread.
        scheduleOnRN(setIsDone, true);
      }),
    );
  }, [progress, scaleLogo, zoomToTick]);

  const turning = useAnimatedStyle(() => ({
    opacity: withTiming(isDone ? 0 : 1),
    transform: [
      { rotate: `${progress.get() * Math.PI}rad` },
      { scale: withTiming(scaleLogo.get(), { duration: 250 }) },
    ],
  }));
  // The tick's disc is laid out at 66 / 3 = 22 and its icon at 36 / 3 = 12, so a scale of 3 brings
  // them to 66 and 36.
  const growing = useAnimatedStyle(() => ({ transform: [{ scale: zoomToTick.get() }] }));
  return (
    <View aria-hidden style={[theme.style('items-center justify-center'), { width: SIZE, height: SIZE }]}>
      <Animated.View style={[disc, { width: SIZE, height: SIZE, backgroundColor: theme.primary }, turning]}>
        <LineIcon name="navigation" size={32} color={theme.onPrimary} isFixed />
      </Animated.View>
      <Animated.View
        style={[disc, { width: SIZE / ZOOM, height: SIZE / ZOOM, backgroundColor: theme.success }, growing]}
      >
        <LineIcon name="check" size={36 / ZOOM} color={theme.onInverse} strokeWidth={2.6} />
      </Animated.View>
    </View>
  );
}
