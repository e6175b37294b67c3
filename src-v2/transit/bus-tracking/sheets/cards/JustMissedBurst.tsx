/*
 * Plays the farewell of a card whose bus has just left, on a fixed timetable that starts at mount.
 * Four shared values carry it: one tilts the card, one fades it and drives the particles, one
 * closes its width and one jolts the cards after it. A plain timer, not an animation callback,
 * reports the end, so the timer and the delays must be changed together. The two exported sizes
 * are also used by the card and its row, and the fold relies on them to close the gap exactly.
 */
import { type ReactNode, useEffect, useEffectEvent } from 'react';
import Animated, {
  Easing,
  interpolate,
  type SharedValue,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withRepeat,
  withSequence,
  withSpring,
  withTiming,
} from 'react-native-reanimated';

export const STOP_OPTION_CARD_WIDTH = 84;
export const STOP_OPTION_CARD_GAP = 12;

/**
 * Half of the card's width of 84 and half of its height of 89, which `StopOptionCard` sets. If
 * either changes, the particles no longer start in the middle.
 */
const CENTRE = { x: 42, y: 44.5 };
/**
 * Milliseconds after mount. When the fold starts at 2000, the burst is 200 ms into its 700 ms and
 * has eased to about 0.64, where the card's opacity is already 0, so the content isn't seen being
 * squeezed.
 */
const STARTS_AT = { shake: 1000, burst: 1800, fold: 2000 };
const FOLD_MS = 300;
const cubicOut = Easing.out(Easing.cubic);

// biome-ignore format: x, y, degrees and size at the end of the flight
const PARTICLES = [
  [-50, -35, -45, 14], [45, -40, 30, 12], [-40, 30, -55, 16], [50, 25, 40, 11],
  [-20, -55, 50, 13], [30, 50, -35, 10], [-55, 5, 25, 15], [55, -10, -30, 12],
] as const;

function ScatterParticle({
  flight: [x, y, degrees, size],
  burst,
}: {
  flight: (typeof PARTICLES)[number];
  burst: SharedValue<number>;
}) {
  // All parts follow the same progress. At 0.5 the first particle is at -25, -17.5 from the centre
  // and turned by -22.5 degrees.
  const flying = useAnimatedStyle(() => {
    const p = burst.get();
    return {
      opacity: interpolate(p, [0, 0.1, 0.6, 1], [0, 1, 0.4, 0]),
      transform: [
        { translateX: x * p },
        { translateY: y * p },
        { rotate: `${degrees * p}deg` },
        { scale: interpolate(p, [0, 0.2, 1], [0.6, 1.1, 0.2]) },
      ],
    };
  });
  const square = {
    left: CENTRE.x - size / 2,
    top: CENTRE.y - size / 2,
    width: size,
    height: size,
    borderRadius: size / 3,
  };
  return (
    <Animated.View
      pointerEvents="none"
      style={[{ position: 'absolute', backgroundColor: '#FF601C' }, square, flying]}
    />
  );
}

/** Shakes a card, bursts it and closes the gap. If it is removed before, `onDone` isn't called. */
export function JustMissedBurst({ onDone, children }: { onDone(): void; children: ReactNode }) {
  const shake = useSharedValue(0);
  const burst = useSharedValue(0);
  const fold = useSharedValue(0);
  const bounce = useSharedValue(0);
  // Lets the timer call the latest `onDone` without making it a dependency of the effect. A parent
  // that passes a new function on each render would otherwise restart the whole sequence.
  const finish = useEffectEvent(onDone);

  useEffect(() => {
    const leg = { duration: 60, easing: Easing.linear };
    // Eight legs of 60 ms swing between 0 and 3 degrees, and one more settles at 0. The shake ends
    // at 1540 ms, before the burst.
    shake.set(
      withDelay(STARTS_AT.shake, withSequence(withRepeat(withTiming(3, leg), 8, true), withTiming(0, leg))),
    );
    burst.set(withDelay(STARTS_AT.burst, withTiming(1, { duration: 700, easing: cubicOut })));
    fold.set(withDelay(STARTS_AT.fold, withTiming(1, { duration: FOLD_MS, easing: cubicOut })));
    const jolt = withTiming(-30, { duration: 150, easing: Easing.out(Easing.quad) });
    bounce.set(
      withDelay(STARTS_AT.fold, withSequence(jolt, withSpring(0, { damping: 8, stiffness: 150, mass: 0.7 }))),
    );
    const timer = setTimeout(() => finish(), STARTS_AT.fold + FOLD_MS);
    return () => clearTimeout(timer);
  }, [shake, burst, fold, bounce]);

  // The margin reaches -12 to cancel the row's gap, which a width of 0 would leave open. Clipping
  // waits for the fold, since the particles fly beyond the card's edges before it.
  const folding = useAnimatedStyle(() => ({
    width: STOP_OPTION_CARD_WIDTH * (1 - fold.get()),
    marginRight: bounce.get() - STOP_OPTION_CARD_GAP * fold.get(),
    overflow: fold.get() > 0 ? 'hidden' : 'visible',
  }));
  const fading = useAnimatedStyle(() => ({
    opacity: interpolate(burst.get(), [0, 0.3, 0.6, 1], [1, 0.6, 0, 0]),
    transform: [
      { rotate: `${shake.get()}deg` },
      { scale: interpolate(burst.get(), [0, 0.4, 1], [1, 0.85, 0.3]) },
    ],
  }));

  return (
    <Animated.View style={folding}>
      <Animated.View style={fading}>{children}</Animated.View>
      {PARTICLES.map(flight => (
        <ScatterParticle key={flight.join()} flight={flight} burst={burst} />
      ))}
    </Animated.View>
  );
}
