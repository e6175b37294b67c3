/*
 * Draws the layers behind a highlight card: faint rings of light and the side view of a vehicle.
 * The moving and the still version share their styles and drawings, and differ in whether tilt and
 * entry animations apply. Both fill their parent absolutely and clip what sticks out.
 */
import { StyleSheet, View } from 'react-native';
import Animated, { FadeIn, FadeOutRight, SlideInRight, useAnimatedStyle } from 'react-native-reanimated';
import Svg, { Circle } from 'react-native-svg';
import { DrawnPicture } from '@/design/pictures/DrawnPicture';
import { useTranslate } from '@/i18n/translate';
import { MODES, type TransitType } from '../../modes/modes';
import { completionTexts } from '../completion-texts';
import { maskTransform, useTiltReading, vehicleTransform } from '../tilt';

/**
 * Used for the drawing and for the box around it, so they can't drift apart. The widest ring,
 * radius 200 around 202, spans 2 to 402 and fits the width of 405.
 */
const MASK = { width: 405, height: 472 };

const styles = StyleSheet.create({
  layer: { position: 'absolute', inset: 0, borderRadius: 28, overflow: 'hidden' },
  mask: { position: 'absolute', top: -90, left: 0, ...MASK },
  vehicle: { position: 'absolute', bottom: -4, alignSelf: 'center', width: 180, height: 105 },
});

/** Rings of light that rise from the card's lower corner. */
const GradientMask = () => (
  <Svg {...MASK}>
    {[200, 160, 120, 80].map(radius => (
      <Circle key={radius} cx={202} cy={202} r={radius} fill="#FFFFFF" opacity={0.05} />
    ))}
  </Svg>
);

/**
 * A mode without a picture leaves the vehicle's place empty.
 */
function SideView({ mode }: { mode: TransitType }) {
  const t = useTranslate();
  const { picture } = MODES[mode];
  if (!picture) return null;
  return (
    <View
      accessible
      accessibilityRole="image"
      accessibilityLabel={t(completionTexts.SideViewOf, [mode])}
      style={{ flex: 1 }}
    >
      <DrawnPicture name={picture} />
    </View>
  );
}

/**
 * Without a tilt reading the mask takes its resting place, and nothing has to slide or fade in
 * before the card can be captured.
 */
export const StillCardBackground = ({ mode }: { mode: TransitType }) => (
  <View style={styles.layer}>
    <View style={[styles.mask, { transform: maskTransform(undefined) }]}>
      <GradientMask />
    </View>
    <View style={styles.vehicle}>
      <SideView mode={mode} />
    </View>
  </View>
);

/** The journey's main vehicle in front of some light. Both move as the phone is tilted. */
export function AnimatedCardBackground({ mode }: { mode: TransitType }) {
  const qy = useTiltReading('qy');
  // The reading is taken inside the animated style, so a tilt moves the layer without rendering
  // the component again.
  const mask = useAnimatedStyle(() => ({ transform: maskTransform(qy.get()) }));
  const vehicle = useAnimatedStyle(() => ({ transform: vehicleTransform(qy.get()) }));
  // Each layer has two views: the outer one enters or leaves, the inner one tilts. On a single
  // view the layout animation could overwrite the tilt's transform.
  return (
    <View style={styles.layer}>
      <Animated.View entering={FadeIn.delay(250).duration(1000)} style={styles.mask}>
        <Animated.View style={mask}>
          <GradientMask />
        </Animated.View>
      </Animated.View>
      <Animated.View
        entering={SlideInRight.delay(100)}
        exiting={FadeOutRight.duration(100)}
        style={styles.vehicle}
      >
        <Animated.View style={[{ flex: 1 }, vehicle]}>
          <SideView mode={mode} />
        </Animated.View>
      </Animated.View>
    </View>
  );
}
