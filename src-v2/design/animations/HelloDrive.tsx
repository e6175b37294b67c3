/*
 * Plays a greeting in three stages: arriving, staying and leaving. `x` moves the auto and `bubble`
 * shows the greeting; they are separate sequences that start together, so their times have to
 * agree. A timer reports the end, also for riders who want less motion, for whom both values start
 * at rest and stay there.
 */
import { useEffect, useEffectEvent } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  Easing,
  useAnimatedStyle,
  useReducedMotion,
  useSharedValue,
  withDelay,
  withSequence,
  withSpring,
  withTiming,
} from 'react-native-reanimated';
import { selectUserProfile } from '@/app/rider/user-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { DrawnImage } from '../pictures/PictureFrame';
import { Text } from '../text/Text';
import { colors } from '../tokens/colors';
import { floatingShadow } from '../tokens/shadows';

const AUTO = { width: 150, height: 92 };
/**
 * How far from the centre the auto starts on one side and ends on the other.
 */
const AWAY = 420;
const ARRIVING_MS = 800;
const STAYING_MS = 1700;
const LEAVING_MS = 600;

/** An auto drives up, greets the rider by name and drives on. */
export function HelloDrive({ onFinish }: { onFinish(): void }) {
  const firstName = useAppSelector(selectUserProfile)?.firstName;
  const isStill = useReducedMotion();
  const x = useSharedValue(isStill ? 0 : -AWAY);
  const bubble = useSharedValue(isStill ? 1 : 0);

  // Calls the latest `onFinish` without making it a dependency, so a parent that passes a new
  // function with each render doesn't restart the drive.
  const finish = useEffectEvent(onFinish);
  useEffect(() => {
    // 800 + 1700 + 600 + 200 = 3300 ms, a little after the auto has left.
    const timer = setTimeout(finish, ARRIVING_MS + STAYING_MS + LEAVING_MS + 200);
    if (!isStill) {
      // The auto stands still from 800 to 2500 ms and is away at 3100 ms.
      x.set(
        withSequence(
          withTiming(0, { duration: ARRIVING_MS, easing: Easing.out(Easing.cubic) }),
          withDelay(STAYING_MS, withTiming(AWAY, { duration: LEAVING_MS, easing: Easing.in(Easing.cubic) })),
        ),
      );
      // The second wait counts from the end of the spring, not from the arrival, and is therefore
      // shorter than the auto's stay.
      bubble.set(
        withSequence(
          withDelay(ARRIVING_MS, withSpring(1, { duration: 500, dampingRatio: 0.6 })),
          withDelay(STAYING_MS - 700, withTiming(0, { duration: 180 })),
        ),
      );
    }
    // Keeps `onFinish` from being called after the greeting has been unmounted.
    return () => clearTimeout(timer);
  }, [isStill, x, bubble]);

  const driving = useAnimatedStyle(() => ({ transform: [{ translateX: x.get() }] }));
  const speaking = useAnimatedStyle(() => ({
    opacity: bubble.get(),
    transform: [{ scale: 0.6 + 0.4 * bubble.get() }],
  }));
  // Without a first name the auto drives past with no bubble.
  return (
    <View style={styles.stage}>
      {!!firstName && (
        <Animated.View style={[styles.bubble, speaking]}>
          <Text
            textKey="HeyUser"
            args={[firstName]}
            type="subhead-700"
            style={{ color: colors.neutral900 }}
          />
        </Animated.View>
      )}
      <Animated.View style={driving}>
        <DrawnImage name="auto" resizeMode="contain" style={AUTO} />
      </Animated.View>
    </View>
  );
}

const styles = StyleSheet.create({
  stage: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 6 },
  bubble: {
    paddingHorizontal: 16,
    paddingVertical: 10,
    borderRadius: 20,
    borderBottomLeftRadius: 4,
    backgroundColor: colors.white,
    ...floatingShadow,
  },
});
