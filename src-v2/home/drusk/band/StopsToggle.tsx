/*
 * Draws a switch whose position comes from the store, not from local state. A press starts a
 * timer, the timer dispatches the toggle, and the changed `showBusStops` then drives the thumb and
 * the track's colour. So the switch doesn't move at the press itself but once the store has
 * changed.
 */
import { useRef } from 'react';
import { StyleSheet } from 'react-native';
import Animated, {
  interpolateColor,
  useAnimatedStyle,
  useDerivedValue,
  withTiming,
} from 'react-native-reanimated';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch } from '@/app/store/store';
import { Pressable } from '@/design/press/pressables';
import { uiFonts } from '@/design/styling/font-families';
import { Text } from '@/design/text/Text';
import { colors } from '@/design/tokens/colors';
import { useTranslate } from '@/i18n/translate';
import { selectDruskHomeShowBusStops, toggleDruskHomeShowBusStops } from '../drusk-home-slice';
import { transitHomeTexts as texts } from '../transit-home-texts';

const TRACK_ON = '#0A84FF';
const TRACK_OFF = '#636366';
/**
 * The free way inside the track: 44 wide, less 2 × 2 of padding and the thumb's 20, leaves 20.
 * Change it together with `styles.track` and `styles.thumb`.
 */
const THUMB_TRAVEL = 20;
const SLIDE_MS = 200;
const DEBOUNCE_MS = 300;

/** A burst of presses counts as one. */
function useStopsToggle() {
  const showBusStops = useAppSelector(selectDruskHomeShowBusStops);
  // Kept in a ref, so that the pending timer survives renders without causing one.
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const onToggle = () => {
    // Each press restarts the wait. Presses at 0, 100 and 200 ms give one toggle at about 500 ms,
    // and two quick presses also toggle once instead of cancelling out.
    clearTimeout(timer.current);
    timer.current = setTimeout(() => dispatch(toggleDruskHomeShowBusStops()), DEBOUNCE_MS);
  };
  // Colour and thumb both read this one value, so they stay in step: at 0.5 the thumb is 10 points
  // along.
  const slide = useDerivedValue(() => withTiming(showBusStops ? 1 : 0, { duration: SLIDE_MS }));
  const trackStyle = useAnimatedStyle(() => ({
    backgroundColor: interpolateColor(slide.get(), [0, 1], [TRACK_OFF, TRACK_ON]),
  }));
  const thumbStyle = useAnimatedStyle(() => ({
    transform: [{ translateX: slide.get() * THUMB_TRAVEL }],
  }));
  return { showBusStops, onToggle, trackStyle, thumbStyle };
}

/** Switches the pins of the bus stops on and off. */
export function StopsToggle() {
  const t = useTranslate();
  const { showBusStops, onToggle, trackStyle, thumbStyle } = useStopsToggle();
  return (
    <Pressable
      testID="drusk_map_stops_toggle"
      eventName="drusk_map_stops_toggle_press"
      eventProps={{ showBusStops: !showBusStops }}
      accessibilityRole="switch"
      aria-checked={showBusStops}
      accessibilityHint={t(texts.StopsHint)}
      onPress={onToggle}
      style={styles.pill}
    >
      <Text textKey={texts.StopsOnMap} style={styles.text} />
      <Animated.View style={[styles.track, trackStyle]}>
        <Animated.View style={[styles.thumb, thumbStyle]} />
      </Animated.View>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    height: 44,
    paddingHorizontal: 12,
    borderRadius: 16,
    backgroundColor: '#3B3A3C',
    boxShadow: '0 2px 16px rgba(0, 0, 0, 0.06)',
  },
  text: { fontSize: 13, fontFamily: uiFonts.semibold, color: colors.white },
  track: { width: 44, height: 24, borderRadius: 20, paddingHorizontal: 2, justifyContent: 'center' },
  thumb: { width: 20, height: 20, borderRadius: 10, backgroundColor: colors.white },
});
