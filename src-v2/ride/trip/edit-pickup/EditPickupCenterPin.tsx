/*
 * Draws a map pin around a point of no size and, while `outsideCircle` is true, a red pill above
 * it saying that the place is too far. The flag mounts and unmounts the pill, so a new warning
 * fades in and shakes from the start, while one that stays up does not shake again.
 */
import { useEffect } from 'react';
import { View } from 'react-native';
import Animated, {
  FadeIn,
  FadeOut,
  useAnimatedStyle,
  useSharedValue,
  withSequence,
  withTiming,
} from 'react-native-reanimated';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { MovingMapPin } from '@/places/confirm-pickup/AnimatedPickupMarker';
import { changeTexts } from '../../shared/changes/change-texts';

const SHAKE = [
  [-7, 60],
  [7, 110],
  [-4, 90],
  [4, 90],
  [0, 70],
] as const;
/**
 * A left of -120 is half the width of 240, which centres the label on a parent that has no width.
 */
const LABEL = { position: 'absolute', width: 240, left: -120, top: -96, alignItems: 'center' } as const;

function TooFarLabel() {
  const theme = useTheme();
  const shift = useSharedValue(0);
  useEffect(() => {
    // The five steps run one after another for 420 ms in all. The last one goes to 0, so the pill
    // comes to rest where it is laid out.
    shift.set(withSequence(...SHAKE.map(([to, duration]) => withTiming(to, { duration }))));
  }, [shift]);
  const shaking = useAnimatedStyle(() => ({ transform: [{ translateX: shift.get() }] }));
  return (
    <Animated.View entering={FadeIn} exiting={FadeOut} style={LABEL}>
      <Animated.View
        accessibilityRole="alert"
        aria-live="assertive"
        style={[theme.style('px-3 py-1.5 rounded-full bg-danger'), shaking]}
      >
        <Text textKey={changeTexts.Locationistoofar} type="body-1" tone="onInverse" />
      </Animated.View>
    </Animated.View>
  );
}

export const EditPickupCenterPin = ({ outsideCircle }: { outsideCircle: boolean }) => (
  <View style={{ width: 0, height: 0 }}>
    <MovingMapPin />
    {outsideCircle && <TooFarLabel />}
  </View>
);
