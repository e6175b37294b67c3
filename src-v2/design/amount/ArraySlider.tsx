/*
 * Draws a slider whose knob rests on one of a few points, while the parent keeps the choice.
 * Drags, presses, keys and screen reader steps all end in `choose`, which limits the index and
 * hands it to `onChange`. The new `selectedIndex` then comes back as a prop and springs the knob
 * to its place. `knobX` is the one position that the drag, the filled bar and the knob share.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import Animated, { clamp, useAnimatedStyle, useSharedValue, withSpring } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { leftToRight } from '@/design/layout/left-to-right';
import { hapticEffect } from '../press/haptics';
import { Pressable } from '../press/pressables';
import { Text } from '../text/Text';
import { useTheme } from '../theme/theme';
import { nearestIndex, positionOf, SLIDER_INSET } from './slider-geometry';

/**
 * The track's margin is (36 - 8) / 2 = 14 and the knob's top is (36 - 28) / 2 = 4, so both are
 * centred 18 below the top.
 */
const [KNOB, TRACK, ROW, LABEL] = [28, 8, 36, 22];
const spring = { damping: 28, stiffness: 320, mass: 1, overshootClamping: true };
/**
 * Home and End step by infinity and leave it to `choose` to stop at the ends: with five values,
 * End gives index 4.
 */
const keySteps: Partial<Record<string, number>> = {
  ArrowRight: 1,
  ArrowUp: 1,
  End: Number.POSITIVE_INFINITY,
  ArrowLeft: -1,
  ArrowDown: -1,
  Home: Number.NEGATIVE_INFINITY,
};

interface ArraySliderProps {
  /**
   * No value may occur twice, because each is also the React key of its point.
   */
  values: readonly number[];
  selectedIndex: number;
  onChange(index: number): void;
  transformLabel(value: number): string;
  /** What screen readers call the knob, and each point. */
  accessibilityLabel: string;
  pointLabel(value: number): string;
  /** Without it the slider fills its row. */
  sliderWidth?: number;
  pointSize?: number;
  filledColor?: string;
  unfilledColor?: string;
  /**
   * The gradient shows only when `gradient` is given too; the knob's border then takes its second
   * colour.
   */
  useGradient?: boolean;
  gradient?: readonly [string, string];
}

/**
 * Picks one of a few values: by dragging the knob, pressing the track, arrow keys or a screen reader's steps.
 */
export function ArraySlider(props: ArraySliderProps) {
  const { values, selectedIndex, onChange, transformLabel, sliderWidth, useGradient, gradient } = props;
  const { pointSize = 6, filledColor = '#58545D', unfilledColor = '#E7E7E7' } = props;
  const theme = useTheme();
  const [measuredWidth, setMeasuredWidth] = useState(0);
  // Until the first layout the width is 0, and `positionOf` puts each point at the inset.
  const width = sliderWidth ?? measuredWidth;
  const count = values.length;
  const knobX = useSharedValue(SLIDER_INSET);
  const restingX = positionOf(selectedIndex, count, width);
  // Runs again when the choice, the number of values or the width moves the resting place.
  useEffect(() => knobX.set(withSpring(restingX, spring)), [knobX, restingX]);

  const choose = (wanted: number) => {
    // Keys and screen reader steps can ask for an index beyond the ends.
    const index = Math.min(Math.max(wanted, 0), count - 1);
    // Without a change there is neither a haptic nor a report, as with a step past the last point.
    if (index === selectedIndex) return;
    hapticEffect('impactMedium');
    onChange(index);
  };
  // Reacts to sideways drags only, so that up and down still scroll the sheet around the slider.
  const drag = Gesture.Pan()
    .activeOffsetX([-6, 6])
    .failOffsetY([-14, 14])
    .onUpdate(({ x }) => knobX.set(clamp(x, SLIDER_INSET, width - SLIDER_INSET)))
    .onEnd(({ x }) => {
      // With four points on a width of 344 the points lie at 22, 122, 222 and 322. Letting go at
      // 180 gives 158 / 300 * 3 = 1.58, so index 2 and a knob at 222.
      const index = nearestIndex(x, count, width);
      // The knob has to be sent home here as well: when it snaps back to the point already chosen,
      // `choose` returns early and the effect above doesn't run.
      knobX.set(withSpring(positionOf(index, count, width), spring));
      // The gesture runs on the UI thread, while `choose` calls the parent and has to run on the
      // React Native thread.
      scheduleOnRN(choose, index);
    });
  const keys = {
    onKeyDown(event: { nativeEvent: { key: string }; preventDefault(): void }) {
      const step = keySteps[event.nativeEvent.key];
      // Keys outside the table, such as Tab, keep their usual effect.
      if (!step) return;
      event.preventDefault();
      choose(selectedIndex + step);
    },
  };

  const filled = useAnimatedStyle(() => ({ width: knobX.get() }));
  // Shifted by half the knob, so that its centre stands where the filled bar ends.
  const moved = useAnimatedStyle(() => ({ transform: [{ translateX: knobX.get() - KNOB / 2 }] }));
  // The width in which presses choose a point: halfway to its neighbours on both sides.
  const reach = count > 1 ? positionOf(1, count, width) - SLIDER_INSET : width;
  // The knob lets touches through to the points beneath it, and the points are left out of the tab
  // order, so the keyboard stops only at the knob.
  return (
    <GestureDetector gesture={drag} touchAction="pan-y">
      <View
        testID="array-slider"
        onLayout={({ nativeEvent: { layout } }) => layout.width > 0 && setMeasuredWidth(layout.width)}
        style={[styles.slider, leftToRight, { width: sliderWidth }]}
      >
        <View style={[styles.track, { backgroundColor: unfilledColor }]}>
          <Animated.View style={[{ height: TRACK, backgroundColor: filledColor }, filled]}>
            {useGradient && gradient && (
              <LinearGradient colors={gradient} start={[0, 0]} end={[1, 0]} style={StyleSheet.absoluteFill} />
            )}
          </Animated.View>
        </View>
        {values.map((value, index) => (
          <Pressable
            key={value}
            testID={`slider_clicked_${index}`}
            eventName="slider_clicked"
            accessibilityRole="button"
            accessibilityLabel={props.pointLabel(value)}
            tabIndex={-1}
            onPress={() => choose(index)}
            style={[styles.point, { left: positionOf(index, count, width) - reach / 2, width: reach }]}
          >
            <View style={styles.dotRow}>
              <View style={theme.style(`w-[${pointSize}px] h-[${pointSize}px] rounded-full bg-surface`)} />
            </View>
            <Text
              textWithoutTranslation={transformLabel(value)}
              type={index === selectedIndex ? 'body-700' : 'body'}
              tone={index === selectedIndex ? 'text' : 'muted'}
            />
          </Pressable>
        ))}
        <Animated.View pointerEvents="none" style={[styles.knobPlace, moved]}>
          <View
            {...keys}
            accessible
            role="slider"
            tabIndex={0}
            aria-label={props.accessibilityLabel}
            aria-live="polite"
            aria-valuemin={0}
            aria-valuemax={count - 1}
            aria-valuenow={selectedIndex}
            aria-valuetext={transformLabel(values[selectedIndex] ?? 0)}
            accessibilityActions={[{ name: 'increment' }, { name: 'decrement' }]}
            onAccessibilityAction={({ nativeEvent }) =>
              choose(selectedIndex + (nativeEvent.actionName === 'increment' ? 1 : -1))
            }
            style={[styles.knob, { borderColor: useGradient && gradient ? gradient[1] : filledColor }]}
          />
        </Animated.View>
      </View>
    </GestureDetector>
  );
}

const styles = StyleSheet.create({
  slider: { height: ROW + LABEL, overflow: 'hidden' },
  track: { marginTop: (ROW - TRACK) / 2, height: TRACK, borderRadius: TRACK / 2, overflow: 'hidden' },
  point: { position: 'absolute', top: 0, bottom: 0, alignItems: 'center' },
  dotRow: { height: ROW, justifyContent: 'center' },
  knobPlace: { position: 'absolute', left: 0, top: (ROW - KNOB) / 2 },
  knob: {
    width: KNOB,
    height: KNOB,
    borderRadius: KNOB / 2,
    borderWidth: 7,
    backgroundColor: '#FFFFFF',
  },
});
