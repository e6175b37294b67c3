/*
 * Draws a decorative train that slides in from the right, waits, and then flashes its headlight
 * twice, the second time to stay lit. One shared value drives the light, and the glow is a radial
 * gradient laid over the picture.
 */
import { useEffect } from 'react';
import { View } from 'react-native';
import Animated, {
  interpolate,
  SlideInRight,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withSpring,
} from 'react-native-reanimated';
import Svg, { Circle, Defs, RadialGradient, Stop } from 'react-native-svg';
import { DrawnPicture } from '@/design/pictures/DrawnPicture';

const HEIGHT = 200;
const WIDTH = 320;
/** The train's rear lies beyond the edge of its card. */
const OVERHANG = 32;
const GLOW = 110;

/** A suburban train that pulls in and flashes its headlight. */
export function SubwayTrainSideView() {
  const light = useSharedValue(0);
  // The light holds at 0 for 2.5 seconds, so the flashes come after the slide and not during it.
  useEffect(
    () => light.set(withDelay(2500, withSpring(1, { mass: 1, damping: 10, stiffness: 100 }))),
    [light],
  );
  // One run from 0 to 1 makes both flashes: full at 0.3, dark at 0.6, full again at 1. At 0.45 the
  // opacity is 0.5.
  const flashing = useAnimatedStyle(() => ({
    opacity: interpolate(light.get(), [0, 0.3, 0.6, 1], [0, 1, 0, 1]),
  }));

  // The inner view is mirrored together with the glow, so the glow's offset from the right appears
  // on the left, at the front of the train.
  return (
    <Animated.View
      aria-hidden
      entering={SlideInRight.springify().damping(25).stiffness(300).mass(1)}
      style={{ height: HEIGHT, alignItems: 'flex-end', marginRight: -OVERHANG }}
    >
      <View style={{ height: HEIGHT, width: WIDTH, transform: [{ scaleX: -1 }] }}>
        <DrawnPicture name="suburbanTrain" />
        <Animated.View style={[{ position: 'absolute', right: -GLOW / 3, top: 66 }, flashing]}>
          <Svg width={GLOW} height={GLOW}>
            <Defs>
              <RadialGradient id="headlight">
                <Stop offset="0" stopColor="#FFE58D" stopOpacity={0.9} />
                <Stop offset="1" stopColor="#FFE58D" stopOpacity={0} />
              </RadialGradient>
            </Defs>
            <Circle cx={GLOW / 2} cy={GLOW / 2} r={GLOW / 2} fill="url(#headlight)" />
          </Svg>
        </Animated.View>
      </View>
    </Animated.View>
  );
}
