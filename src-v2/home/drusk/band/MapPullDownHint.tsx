/*
 * Shows a bouncing pill near the lower end of the map band. `useMapPullDownHint` decides whether
 * it is due and wraps the press, `MapPullDownHint` also holds it back while something is at hand,
 * and `BouncingPill` draws it. As the pill is a component of its own, its animation hooks exist
 * only while it is shown.
 */
import { StyleSheet } from 'react-native';
import Animated, {
  Easing,
  ReduceMotion,
  useAnimatedStyle,
  withRepeat,
  withSequence,
  withTiming,
} from 'react-native-reanimated';
import { useIsSomethingAtHand } from '@/design/at-hand/AtHand';
import { LineIcon } from '@/design/icons/LineIcon';
import { useEndless } from '@/design/motion/use-endless';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { colors } from '@/design/tokens/colors';
import { SHEET_CAP_RISE } from '../sheet/detents';
import { MAP_BAND_HEIGHT } from '../sheet/home-layout';
import { transitHomeTexts as texts } from '../transit-home-texts';
import { useMapPullDownHint } from './pull-down-hint';

const BOUNCE_DISTANCE = 6;
const BOUNCE_MS = 550;
/** The pill clears the sheet's rounded top, also as it bounces. */
const ABOVE_BAND_END = 78 + SHEET_CAP_RISE;

/**
 * One round goes 6 points down and back in 550 + 550 = 1100 ms, and -1 repeats it without end. The
 * sequence ends at 0, where it starts, so the repeat needs no reversing. `ReduceMotion.System`
 * follows the device's setting for reduced motion.
 */
const bounce = () =>
  withRepeat(
    withSequence(
      withTiming(BOUNCE_DISTANCE, { duration: BOUNCE_MS, easing: Easing.out(Easing.quad) }),
      withTiming(0, { duration: BOUNCE_MS, easing: Easing.in(Easing.quad) }),
    ),
    -1,
    false,
    undefined,
    ReduceMotion.System,
  );

function BouncingPill({ onPress }: { onPress(): void }) {
  const offset = useEndless(0, bounce);
  const chevronStyle = useAnimatedStyle(() => ({ transform: [{ translateY: offset.get() }] }));
  // The transform sits on the inner view, so the area that takes presses stays still while the
  // pill moves.
  return (
    <Pressable
      testID="drusk_map_pulldown_hint"
      eventName="drusk_map_pulldown_hint_press"
      accessibilityRole="button"
      onPress={onPress}
      style={styles.place}
    >
      <Animated.View style={[styles.pill, chevronStyle]}>
        <Text textKey={texts.PullDownToViewMap} type="body-6" style={styles.text} />
        <LineIcon name="chevron-down" size={22} color={colors.white} />
      </Animated.View>
    </Pressable>
  );
}

/**
 * Tells on a few openings of the app that there is a map behind the sheet. It
 * stands where the way to help may be.
 */
export function MapPullDownHint({ isExpanded, onPress }: { isExpanded: boolean; onPress(): void }) {
  // A press has to go through `hint.onPress`, which dismisses the hint for this session before it
  // calls `onPress`.
  const hint = useMapPullDownHint(isExpanded, onPress);
  const isSomethingAtHand = useIsSomethingAtHand();
  return hint.visible && !isSomethingAtHand && <BouncingPill onPress={hint.onPress} />;
}

const styles = StyleSheet.create({
  place: {
    position: 'absolute',
    top: MAP_BAND_HEIGHT - ABOVE_BAND_END,
    alignSelf: 'center',
    alignItems: 'center',
  },
  pill: {
    alignItems: 'center',
    paddingHorizontal: 16,
    paddingVertical: 10,
    borderRadius: 20,
    backgroundColor: 'rgba(20,20,22,0.72)',
    boxShadow: '0 2px 6px rgba(0, 0, 0, 0.25)',
  },
  text: { color: colors.white, marginBottom: 4 },
});
