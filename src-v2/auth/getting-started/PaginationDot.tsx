/*
 * Draws one pressable dot whose look follows `isActive`. An effect turns that prop into animations
 * of three shared values, and two animated styles read them: `openness` drives the outer pill's
 * width and colour, the other two drive the bar inside. The dot only shows progress; it doesn't
 * change the slide when the bar is full.
 */
import { useEffect } from 'react';
import Animated, {
  Easing,
  interpolateColor,
  LinearTransition,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withTiming,
} from 'react-native-reanimated';
import { Pressable } from '@/design/press/pressables';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { authLabels } from '../auth-labels';

const ROUND = 10;
const WIDE = 56;
/**
 * Both ends leave the pill's padding of 1 on either side: 10 - 2 = 8 when round, 56 - 2 = 54 when
 * wide.
 */
const BAR_START = 8;
const BAR_END = 54;
const change = { duration: 350, easing: Easing.bezier(0.25, 0.1, 0.25, 1) };
const move = LinearTransition.springify().damping(35).stiffness(340).mass(1);

interface PaginationDotProps {
  index: number;
  isActive: boolean;
  /** How long the active dot takes to fill. */
  durationMs: number;
  onPress: () => void;
}

/** A dot for one slide. That of the slide in view is wide and fills until the next one comes. */
export function PaginationDot({ index, isActive, durationMs, onPress }: PaginationDotProps) {
  const t = useTranslate();
  const { faint, line, primary } = useTheme();
  const openness = useSharedValue(0);
  const barWidth = useSharedValue(BAR_START);
  const barOpacity = useSharedValue(0);

  useEffect(() => {
    openness.set(withTiming(isActive ? 1 : 0, change));
    if (isActive) {
      barOpacity.set(1);
      // Setting the plain value drops an animation still under way, so a dot chosen again soon
      // starts from an empty bar.
      barWidth.set(BAR_START);
      const fill = withTiming(BAR_END, { duration: durationMs, easing: Easing.linear });
      // The bar waits until the pill has opened: with a `durationMs` of 6000 it starts at 350 ms
      // and is full at 6350 ms.
      barWidth.set(withDelay(change.duration, fill));
    } else {
      barOpacity.set(withTiming(0, { duration: 150 }));
      // The width jumps back only after 350 ms, when the 150 ms fade is over, so the bar isn't
      // seen to shrink.
      barWidth.set(withDelay(change.duration, withTiming(BAR_START, { duration: 0 })));
    }
  }, [isActive, durationMs, openness, barWidth, barOpacity]);

  // Halfway open, the pill is 10 + 46 * 0.5 = 33 wide.
  const dotStyle = useAnimatedStyle(() => ({
    width: ROUND + (WIDE - ROUND) * openness.get(),
    backgroundColor: interpolateColor(openness.get(), [0, 1], [faint, line]),
  }));
  const barStyle = useAnimatedStyle(() => ({ width: barWidth.get(), opacity: barOpacity.get() }));

  return (
    <Pressable
      testID={`pagination-dot-${index}`}
      eventName="pagination-dot"
      eventProps={{ index }}
      accessibilityRole="button"
      accessibilityLabel={t(authLabels.PaginationDotButton)}
      aria-current={isActive}
      hitSlop={12}
      onPress={onPress}
    >
      <Animated.View layout={move} style={[{ height: ROUND, borderRadius: ROUND / 2, padding: 1 }, dotStyle]}>
        <Animated.View style={[{ height: 8, borderRadius: 4, backgroundColor: primary }, barStyle]} />
      </Animated.View>
    </Pressable>
  );
}
