/*
 * Draws a round dial for choosing whole hours and keeps it in step with a controlled `hours` prop.
 * One shared `angle` drives both the ring and the knob, so a drag moves them without a React
 * render. While the knob is held, a reaction turns the angle into hours and reports each change to
 * `onChange`. A new `hours` from the parent comes back through an effect that turns the dial,
 * unless a drag is under way. Keyboard and screen reader steps skip the angle and go through
 * `choose`, which keeps them within the limits.
 */
import { type ReactNode, useEffect } from 'react';
import { View } from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import Animated, {
  type SharedValue,
  useAnimatedProps,
  useAnimatedReaction,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';
import Svg, { Circle, Line, Mask, Path } from 'react-native-svg';
import { scheduleOnRN } from 'react-native-worklets';
import { hapticEffect } from '@/design/press/haptics';
import { useTheme } from '@/design/theme/theme';
import { useThemeColors } from '@/design/tokens/use-theme-colors';
import {
  angleFor,
  angleOfHours,
  arcPath,
  CENTRE,
  DIAL_TURN,
  hoursAt,
  knobAt,
  MAX_HOURS,
  MIN_HOURS,
  pointAt,
} from './dial';

const AnimatedPath = Animated.createAnimatedComponent(Path);
const SIZE = 2 * CENTRE;
const KNOB = 32;
/**
 * The touch square is wider than the 32-point knob drawn in its middle, which leaves (56 - 32) / 2
 * = 12 points of grip on each side.
 */
const KNOB_TOUCH = 56;
/**
 * 72 steps of 5 degrees run from 0 to 355, so the full circle is covered without drawing 0 again
 * as 360.
 */
const TICKS = Array.from({ length: 72 }, (_, i) => i * 5);
const HOUR_ANGLES = Array.from({ length: 12 }, (_, i) => i * 30);

const Ray = ({
  angle,
  from,
  to,
  color,
  width,
}: Record<'angle' | 'from' | 'to' | 'width', number> & { color: string }) => {
  // Both ends share one angle and differ in their distance from the centre, which makes the line
  // point outwards.
  const [start, end] = [pointAt(angle, from), pointAt(angle, to)];
  return (
    <Line
      x1={start.x}
      y1={start.y}
      x2={end.x}
      y2={end.y}
      stroke={color}
      strokeWidth={width}
      strokeLinecap="round"
    />
  );
};

/** A line for each hour. */
const Notches = ({ color }: { color: string }) =>
  HOUR_ANGLES.map(angle => <Ray key={angle} angle={angle} from={113} to={121} color={color} width={1} />);

/** The hours that are chosen, as a stretch of the ring with fine lines on it. */
function Arc({ angle }: { angle: SharedValue<number> }) {
  // Drawing order matters below: the track, the hour notches, the coloured disc, then the fine
  // ticks over everything. The disc's radius of 139 reaches past the track's outer edge at 117 +
  // 38 / 2 = 136, so the white stroke in the mask alone decides how much colour shows.
  const { slider_primary, slider_secondary } = useThemeColors();
  const { fill } = useTheme();
  const path = useAnimatedProps(() => ({ d: arcPath(angle.get()) }));
  return (
    <Svg width={SIZE} height={SIZE} style={{ position: 'absolute' }}>
      <Mask id="rental-arc" maskUnits="userSpaceOnUse" x={0} y={0} width={SIZE} height={SIZE}>
        <AnimatedPath
          animatedProps={path}
          stroke="#FFFFFF"
          strokeWidth={38}
          strokeLinecap="round"
          fill="none"
        />
      </Mask>
      <Circle cx={CENTRE} cy={CENTRE} r={117} stroke={fill} strokeWidth={38} fill="none" />
      <Notches color={slider_primary} />
      <Circle cx={CENTRE} cy={CENTRE} r={139} fill={slider_primary} mask="url(#rental-arc)" />
      {TICKS.map(tick => (
        <Ray key={tick} angle={tick} from={113} to={123} color={slider_secondary} width={2} />
      ))}
    </Svg>
  );
}

interface KnobProps {
  angle: SharedValue<number>;
  isDragged: SharedValue<boolean>;
}

/** Only the knob takes the finger: everywhere else on the dial, the rider scrolls the screen. */
function SliderKnob({ angle, isDragged }: KnobProps) {
  // Where the knob stood when it was touched. Pan translations count from the start of the
  // gesture, so they have to be added to this fixed point and not to the moving knob.
  const grabbedAt = useSharedValue({ x: 0, y: 0 });
  // `knobAt` gives the knob's centre while the view is placed by its corner, hence the shift by
  // half the touch square, 28 points.
  const place = useAnimatedStyle(() => {
    const { x, y } = knobAt(angle.get());
    return { transform: [{ translateX: x - KNOB_TOUCH / 2 }, { translateY: y - KNOB_TOUCH / 2 }] };
  });
  // With no minimum distance the pan takes the touch without waiting for the finger to travel. The
  // release work sits in `onFinalize` because that also runs when the gesture is cancelled or
  // fails, so `isDragged` can't stay true.
  const drag = Gesture.Pan()
    .minDistance(0)
    .onBegin(() => {
      grabbedAt.set(knobAt(angle.get()));
      isDragged.set(true);
    })
    .onUpdate(({ translationX, translationY }) => {
      const { x, y } = grabbedAt.get();
      // The current angle goes in as well as the finger's position, so the result can depend on
      // where the knob was before.
      angle.set(angleFor(x + translationX, y + translationY, angle.get()));
    })
    .onFinalize(() => {
      // The drag is ended before the knob glides to its whole hour; otherwise the reaction in
      // `CircularSlider` could report hours during that glide.
      isDragged.set(false);
      angle.set(withTiming(angleOfHours(hoursAt(angle.get()))));
    });
  return (
    <GestureDetector gesture={drag} touchAction="none">
      <Animated.View
        testID="rental-dial-knob"
        style={[
          {
            position: 'absolute',
            width: KNOB_TOUCH,
            height: KNOB_TOUCH,
            alignItems: 'center',
            justifyContent: 'center',
          },
          place,
        ]}
      >
        <View
          style={{
            width: KNOB,
            height: KNOB,
            borderRadius: KNOB / 2,
            backgroundColor: '#FFFFFF',
            boxShadow: '0 2px 6px rgba(20, 23, 31, 0.3)',
          }}
        />
      </Animated.View>
    </GestureDetector>
  );
}

/**
 * Partial, so that a key without a step reads as undefined and is left to its usual behaviour.
 */
const keySteps: Partial<Record<string, number>> = { ArrowRight: 1, ArrowUp: 1, ArrowLeft: -1, ArrowDown: -1 };

interface SliderProps {
  hours: number;
  onChange(hours: number): void;
  /** "Rental duration", and "4 hours". */
  label: string;
  valueText: string;
  /** Stands in the middle. */
  children: ReactNode;
}

/**
 * A dial for the hours of a rental. Its pieces follow the finger by themselves;
 * `onChange` hears whole hours only.
 */
export function CircularSlider({ hours, onChange, label, valueText, children }: SliderProps) {
  // `hours` counts here for the first render only; later values arrive through the effect below.
  const angle = useSharedValue(angleOfHours(hours));
  const isDragged = useSharedValue(false);
  // Steps past an end are clamped, and a value that stays the same gives neither a tick nor a
  // change: one more at `MAX_HOURS` does nothing.
  const choose = (wanted: number) => {
    const next = Math.min(MAX_HOURS, Math.max(MIN_HOURS, wanted));
    if (next === hours) return;
    hapticEffect('selection');
    onChange(next);
  };
  useEffect(() => {
    // During a drag the new `hours` is mostly the echo of our own `onChange`, and animating to it
    // would pull the knob from under the finger.
    if (!isDragged.get()) angle.set(withTiming(angleOfHours(hours)));
  }, [hours, angle, isDragged]);
  // Undefined stands for no drag. Taking hold or letting go therefore reports nothing, while
  // passing from 4 to 5 reports 5 once. The reaction runs on the UI thread, so `onChange` has to
  // be scheduled on the React Native one.
  useAnimatedReaction(
    () => (isDragged.get() ? hoursAt(angle.get()) : undefined),
    (passed, before) => {
      if (passed !== undefined && before !== undefined && passed !== before) scheduleOnRN(onChange, passed);
    },
  );
  const keys = {
    onKeyDown(event: { nativeEvent: { key: string }; preventDefault(): void }) {
      const step = keySteps[event.nativeEvent.key];
      if (!step) return;
      event.preventDefault();
      choose(hours + step);
    },
  };
  // Only the ring is turned back by `DIAL_TURN`. The knob lies outside that wrapper, so its
  // position must already be in the dial's unturned coordinates. The children lie on top and let
  // touches through to the knob.
  return (
    <View style={{ width: SIZE, height: SIZE, alignSelf: 'center' }}>
      <View
        {...keys}
        testID="rental-dial"
        accessible
        role="slider"
        tabIndex={0}
        aria-label={label}
        aria-valuemin={MIN_HOURS}
        aria-valuemax={MAX_HOURS}
        aria-valuenow={hours}
        aria-valuetext={valueText}
        accessibilityActions={[{ name: 'increment' }, { name: 'decrement' }]}
        onAccessibilityAction={({ nativeEvent }) =>
          choose(hours + (nativeEvent.actionName === 'increment' ? 1 : -1))
        }
        style={{ width: SIZE, height: SIZE }}
      >
        <View style={{ width: SIZE, height: SIZE, transform: [{ rotate: `-${DIAL_TURN}deg` }] }}>
          <Arc angle={angle} />
        </View>
        <SliderKnob angle={angle} isDragged={isDragged} />
      </View>
      <View
        pointerEvents="none"
        style={{ position: 'absolute', inset: 0, alignItems: 'center', justifyContent: 'center' }}
      >
        {children}
      </View>
    </View>
  );
}
