/*
 * Shows the vehicle of a card, either as a drawing, as a loaded image or as two drawings that
 * alternate. The alternation runs on one shared progress value that both drawings read, so they
 * cannot drift apart. The image is laid over the drawing and takes its place once it has loaded.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import Animated, {
  Easing,
  type SharedValue,
  useAnimatedStyle,
  useReducedMotion,
  withDelay,
  withRepeat,
  withSequence,
  withTiming,
} from 'react-native-reanimated';
import { useEndless } from '@/design/motion/use-endless';
import { DrawnPicture } from '@/design/pictures/DrawnPicture';
import { Image } from '@/design/pictures/Image';
import type { EstimateCard } from './estimate-card';

const STEP_MS = 1000;

/** A picture pops in at 0.8, overshoots to 1.1 and settles, as `share` runs from 0 to 1. */
function popScale(share: number) {
  'worklet';
  // Both branches meet at 1.1 when share is 0.7, so there is no jump. For example, 0 gives 0.8,
  // 0.35 gives about 1.06, 0.85 gives 1.075 and 1 gives exactly 1.
  return share <= 0.7 ? 0.8 + (1 - (1 - share / 0.7) ** 3) * 0.3 : 1.1 - ((share - 0.7) / 0.3) ** 2 * 0.1;
}

function Swapped({ name, progress }: { name: 'auto' | 'sedan'; progress: SharedValue<number> }) {
  const style = useAnimatedStyle(() => {
    // Maps one half of the progress to 0..1 for each drawing. At progress 0.75 the auto has share
    // 0.5 and the sedan -0.5, so just the auto is visible; at 0 the sedan stands at full size.
    const share = (progress.get() - 0.5) * (name === 'auto' ? 2 : -2);
    // A negative share means hidden, and is raised to 0 so that the scale stays at 0.8 or above.
    return { opacity: share > 0 ? 1 : 0, transform: [{ scale: popScale(Math.max(0, share)) }] };
  });
  return (
    <Animated.View style={[StyleSheet.absoluteFill, style]}>
      <DrawnPicture name={name} />
    </Animated.View>
  );
}

/** A cab and an auto that take turns. */
function AutoCabSwapImage() {
  const progress = useEndless(0, () => {
    const toAuto = withTiming(1, { duration: STEP_MS, easing: Easing.out(Easing.cubic) });
    const toCab = withTiming(0, { duration: STEP_MS, easing: Easing.in(Easing.cubic) });
    // One round is hold, change, hold, change, at 1000 ms each, so 4 seconds. It ends at 0 where
    // it began, which lets the endless repeat (-1) go on without a jump.
    return withRepeat(withSequence(withDelay(STEP_MS, toAuto), withDelay(STEP_MS, toCab)), -1);
  });
  return (
    <>
      <Swapped name="sedan" progress={progress} />
      <Swapped name="auto" progress={progress} />
    </>
  );
}

/**
 * The vehicle of a card; it fills its container. The drawing stands in until the backend's picture has come.
 */
export function CardPicture({ card: { picture, pictureUrl, isSelected } }: { card: EstimateCard }) {
  const isStill = useReducedMotion();
  // Keeps the address that has loaded, not a flag. When `pictureUrl` changes, the comparison below
  // fails at once and the drawing returns until the new image reports its own load.
  const [loadedUrl, setLoadedUrl] = useState<string>();
  // With reduced motion, or while unselected, the card falls through to the still drawing. The
  // hooks stand above this return because they must run on every render.
  if (picture === 'anyVehicle' && isSelected && !isStill) return <AutoCabSwapImage />;
  const isLoaded = !!pictureUrl && loadedUrl === pictureUrl;
  // The image is mounted at opacity 0 while it loads, since it has to be mounted for `onLoad` to
  // fire. If loading fails, the drawing simply stays.
  return (
    <>
      {!isLoaded && <DrawnPicture name={picture} />}
      {pictureUrl && (
        <Image
          aria-hidden
          image={pictureUrl}
          resizeMode="contain"
          onLoad={() => setLoadedUrl(pictureUrl)}
          style={[StyleSheet.absoluteFill, { opacity: isLoaded ? 1 : 0 }]}
        />
      )}
    </>
  );
}
