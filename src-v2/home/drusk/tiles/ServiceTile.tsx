/*
 * Draws a pressable picture with its name below, and leaves the meaning of a press to its parent.
 * While disabled it takes no press, its name is muted and a half-clear layer covers the picture.
 */
import { StyleSheet, View } from 'react-native';
import Animated from 'react-native-reanimated';
import Svg, { Path } from 'react-native-svg';
import { Image } from '@/design/pictures/Image';
import { Pressable } from '@/design/press/pressables';
import { useScaleAnimation } from '@/design/press/use-scale-animation';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import type { AnyTextKey } from '@/i18n/translate';

interface ServiceTileProps {
  /**
   * Goes into the test id and the event's label; the rider sees labelKey instead.
   */
  modeKey: string;
  labelKey: AnyTextKey;
  picture: string;
  hasSparkle?: boolean;
  isDisabled: boolean;
  onPress(): void;
}

/**
 * Placed by "end" rather than "right", so it changes corners in a right-to-left layout. The scrim
 * is drawn after it and dims it as well.
 */
const Sparkle = () => (
  <Svg width={16} height={16} viewBox="0 0 16 16" style={styles.sparkle}>
    <Path d="M8 0l1.800 6.200L16 8l-6.200 1.800L8 16l-1.800-6.200L0 8l6.200-1.800z" fill="#F5B301" />
  </Svg>
);

/** One way of travelling, as a picture with its name. */
export function ServiceTile({
  modeKey,
  labelKey,
  picture,
  hasSparkle,
  isDisabled,
  onPress,
}: ServiceTileProps) {
  const theme = useTheme();
  // The handlers belong to the whole tile, but the style goes to the picture's frame alone, so the
  // name below keeps still during a press.
  const { handlers, animatedStyle } = useScaleAnimation();
  return (
    <Pressable
      testID={`drusk_service_tile_${modeKey}`}
      eventName="drusk_service_tile_press"
      eventProps={{ label: modeKey }}
      accessibilityRole="button"
      disabled={isDisabled}
      aria-disabled={isDisabled}
      onPress={onPress}
      {...handlers}
      style={styles.tile}
    >
      <Animated.View style={[theme.style('bg-page'), styles.frame, animatedStyle]}>
        <Image aria-hidden image={picture} resizeMode="contain" style={styles.picture} />
        {hasSparkle && <Sparkle />}
        {isDisabled && <View style={[theme.style('bg-surface'), styles.scrim]} />}
      </Animated.View>
      <Text
        textKey={labelKey}
        type="body-2"
        tone={isDisabled ? 'muted' : 'text'}
        numberOfLines={2}
        style={[theme.style('text-center'), styles.label]}
      />
    </Pressable>
  );
}

/**
 * The label is 88 wide in a tile of 76, so it stands out by 6 on either side. With the 12 between
 * tiles in ServicesGrid, neighbouring labels just meet.
 */
const styles = StyleSheet.create({
  tile: { width: 76, alignItems: 'center', gap: 6 },
  frame: {
    width: 76,
    height: 76,
    borderRadius: 20,
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
  },
  /** Up to the next tile's, so that long words stay whole. */
  label: { width: 88, maxWidth: 88 },
  picture: { width: 62, height: 48 },
  sparkle: { position: 'absolute', top: 8, end: 8 },
  scrim: { ...StyleSheet.absoluteFill, opacity: 0.6 },
});
