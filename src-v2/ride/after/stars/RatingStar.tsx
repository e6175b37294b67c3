/*
 * Draws one star of the rating row as a radio button, with a gold star laid over an outlined one.
 * A change of `rating` starts a spring on the shared value `fill`, which drives both the opacity
 * and the scale of the gold layer. The effect compares the new rating with the previous one to
 * work out the star's delay. The parent holds the rating and learns of a choice through `onPress`.
 */
import { useEffect, useRef } from 'react';
import Animated, { useAnimatedStyle, useSharedValue, withDelay, withSpring } from 'react-native-reanimated';
import Svg, { Path } from 'react-native-svg';
import { Pressable } from '@/design/press/pressables';
import { useScaleAnimation } from '@/design/press/use-scale-animation';
import { useTranslate } from '@/i18n/translate';
import { starTexts } from './StarRating';

const STAR = 'M24 5L29.9 17.4L43.5 19.2L33.5 28.6L36 42.1L24 35.5L12 42.1L14.5 28.6L4.5 19.2L18.1 17.4z';
const OUTLINE = { fill: '#FFF9E5', stroke: '#F2B500' };
const FULL = '#FBC504';
const STEP_MS = 100;
/**
 * The damping is low for this stiffness, so a filling star swells a little past its full size
 * before it settles.
 */
const spring = { mass: 1, damping: 10, stiffness: 200 };

/** Keeps the drawn outline equally thick at every size. */
const starOutlineWidth = (size: number) => 49.5 / size;

interface RatingStarProps {
  /** From 1 to 5. */
  place: number;
  rating: number;
  size: number;
  /**
   * Without a width the star takes an equal share of the row.
   */
  width?: number;
  onPress(): void;
}

/** One star. It fills and empties in turn with the others. */
export function RatingStar({ place, rating, size, width, onPress }: RatingStarProps) {
  const t = useTranslate();
  const fill = useSharedValue(0);
  // The rating at the last run of the effect. It starts at 0, so stars given before mounting also
  // fill one after another.
  const before = useRef(0);
  const { handlers, animatedStyle } = useScaleAnimation();

  useEffect(() => {
    const previous = before.current;
    before.current = rating;
    const isFull = rating >= place;
    // Going from 2 to 5 stars, the third waits 0 ms, the fourth 100 and the fifth 200. Stars that
    // were already full get a negative count, which is cut to 0 below.
    const steps = isFull ? place - 1 - previous : previous - rating - (place - 1);
    fill.set(withDelay(Math.max(0, steps * STEP_MS), withSpring(isFull ? 1 : 0, spring)));
  }, [fill, rating, place]);

  const filling = useAnimatedStyle(() => ({
    position: 'absolute',
    opacity: fill.get(),
    transform: [{ scale: fill.get() }],
  }));
  return (
    <Pressable
      testID={`rating-star-${place}`}
      eventName="rating-star"
      eventProps={{ place }}
      accessibilityRole="radio"
      accessibilityLabel={t(starTexts.StarsOutOf, [place, 5])}
      aria-checked={rating === place}
      onPress={onPress}
      {...handlers}
      style={{ flex: width ? undefined : 1, width, paddingVertical: 8, alignItems: 'center' }}
    >
      <Animated.View style={animatedStyle}>
        <Svg width={size} height={size} viewBox="0 0 48 48">
          <Path d={STAR} {...OUTLINE} strokeWidth={starOutlineWidth(size)} strokeLinejoin="round" />
        </Svg>
        <Animated.View style={filling}>
          <Svg width={size} height={size} viewBox="0 0 48 48">
            <Path d={STAR} fill={FULL} stroke={FULL} strokeWidth={1.5} strokeLinejoin="round" />
          </Svg>
        </Animated.View>
      </Animated.View>
    </Pressable>
  );
}
