/*
 * Draws what lies on the swipe card and ties it to the drag. One shared value, `animatedPosition`,
 * drives everything that moves: its distance from zero fades the words, and its sign picks which
 * of the two thumbs grows. Both animated styles read it in worklets, so a drag doesn't render the
 * component again. The position is only read here; the card around this content sets it.
 */
import { Image, useWindowDimensions, View } from 'react-native';
import Animated, { clamp, type SharedValue, useAnimatedStyle } from 'react-native-reanimated';
import { LineIcon } from '@/design/icons/LineIcon';
import { ThumbsDown, ThumbsUp } from '@/design/icons/thumbs';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { SWIPE_THRESHOLD } from './SwipeToRateCard';
import { swipeTexts as texts } from './swipe-texts';

/**
 * The words are gone after 75 points, before the 100 of `SWIPE_THRESHOLD`. At 30 points their
 * opacity is 1 - 30 / 75 = 0.6.
 */
const TEXT_FADE_SPAN = 75;
const THUMB_SIZE = 100;
const PHOTO_HEIGHT = 200;

/**
 * Both thumbs are mounted all the time. `side` turns the position's sign, so the clamp holds the
 * thumb of the other side at zero.
 */
function RisingThumb({ animatedPosition, side }: { animatedPosition: SharedValue<number>; side: 1 | -1 }) {
  const rising = useAnimatedStyle(() => {
    // With the card at -40, side -1 gives 40 / 100 = 0.4, so that thumb is 40 high, and side 1
    // gives -0.4, clamped to 0. Past the threshold the share stays 1.
    const share = clamp((side * animatedPosition.get()) / SWIPE_THRESHOLD, 0, 1);
    // Just the outer box grows, upwards from its fixed bottom edge. The icon inside keeps its full
    // size and is clipped, so it seems to rise instead of being squeezed.
    return { height: share * THUMB_SIZE, opacity: share };
  });
  return (
    <Animated.View
      aria-hidden
      style={[tailwind.style('absolute bottom-6 left-0 right-0 items-center overflow-hidden'), rising]}
    >
      <View style={{ width: THUMB_SIZE, height: THUMB_SIZE }}>
        {side > 0 ? <ThumbsUp stroke="#53BB6F" /> : <ThumbsDown stroke="#E55454" />}
      </View>
    </Animated.View>
  );
}

interface SwipeCardContentProps {
  animatedPosition: SharedValue<number>;
  driver: { driverImage?: string; driverName?: string };
}

/** The driver and the question. As the card moves, the words give way to a thumb. */
export function SwipeCardContent({
  animatedPosition,
  driver: { driverImage, driverName = '' },
}: SwipeCardContentProps) {
  const t = useTranslate();
  const theme = useTheme();
  // Short windows get a smaller photo, to leave room for the rest: 800 gives 280, cut to 200; 667
  // gives 147; 568 gives 48, raised to 88. Below 200 the round style is used, 131 across for 147.
  const photoHeight = clamp(useWindowDimensions().height - 520, 88, PHOTO_HEIGHT);
  // The photo is round: a strip as wide as the card would cut off the face.
  const round = { height: photoHeight - 16, aspectRatio: 1, borderRadius: PHOTO_HEIGHT };
  const fading = useAnimatedStyle(() => ({
    opacity: clamp(1 - Math.abs(animatedPosition.get()) / TEXT_FADE_SPAN, 0, 1),
  }));
  return (
    <View pointerEvents="none" style={theme.style('rounded-[18px] bg-surface overflow-hidden')}>
      <View
        accessibilityRole="image"
        accessibilityLabel={t(texts.PhotoOfDriver, [driverName])}
        style={{
          height: photoHeight,
          alignItems: 'center',
          justifyContent: 'center',
          backgroundColor: '#F3F0FF',
        }}
      >
        {driverImage ? (
          <Image
            source={{ uri: driverImage }}
            resizeMode="cover"
            style={photoHeight < PHOTO_HEIGHT ? round : tailwind.style('w-full h-full')}
          />
        ) : (
          <LineIcon name="user" size={64} strokeWidth={1.25} color="#963AFF" />
        )}
      </View>
      <Animated.View style={[tailwind.style('items-center gap-1 p-4'), fading]}>
        <Text textWithoutTranslation={driverName} type="body-5" />
        <Text
          textKey={texts.WouldYouEndorseYourDriver}
          type="subhead-700"
          style={tailwind.style('text-center')}
        />
        <Text
          textKey={texts.SwipeToRateRideAndDriver}
          type="body-subtext"
          style={tailwind.style('text-center')}
        />
      </Animated.View>
      <RisingThumb animatedPosition={animatedPosition} side={1} />
      <RisingThumb animatedPosition={animatedPosition} side={-1} />
    </View>
  );
}
