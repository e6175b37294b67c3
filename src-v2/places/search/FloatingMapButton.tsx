/*
 * Draws a rounded button at the lower edge of its parent and lifts it with an animated transform.
 * The keyboard's height and progress drive that lift together with the safe area and the caller's
 * `above`, so the button follows the keyboard without a new layout. What a press does is left to
 * the caller.
 */
import Animated, { interpolate, useAnimatedStyle } from 'react-native-reanimated';
import { LineIcon } from '@/design/icons/LineIcon';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { useAppKeyboardAnimation } from '@/design/motion/use-app-keyboard-animation';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';

const ABOVE_INSET = 16;
const ABOVE_KEYBOARD = 20;
const CLICK_EVENT = '82b88ff2-9ec7-4840-ad61-9948e30e686f';

interface FloatingMapButtonProps {
  handleOnPress(): void;
  /** The height of what stands at the screen's lower edge, which the keyboard covers. */
  above?: number;
}

/** Leads from a list of places to choosing one on the map. It floats just above the keyboard. */
export const FloatingMapButton = ({ handleOnPress, above = 0 }: FloatingMapButtonProps) => {
  const theme = useTheme();
  const { bottom } = useSafeAreaInsets();
  const { height, progress } = useAppKeyboardAnimation();
  const lifted = useAnimatedStyle(() => {
    // The inset and `above` fade out as the keyboard covers them. With a bottom inset of 34 and
    // `above` at 68, the gap shrinks from 118 to 20.
    const gap = interpolate(progress.get(), [0, 1], [bottom + above + ABOVE_INSET, ABOVE_KEYBOARD]);
    return { transform: [{ translateY: -(height.get() + gap) }] };
  });
  // The wrapper spans the full width, so `box-none` lets touches beside the button reach the list
  // below.
  return (
    <Animated.View
      pointerEvents="box-none"
      style={[theme.style('absolute left-0 right-0 bottom-0 items-center'), lifted]}
    >
      <Pressable
        testID="set-on-map"
        eventName={CLICK_EVENT}
        accessibilityRole="button"
        onPress={() => handleOnPress()}
        style={[
          theme.style('flex-row items-center gap-2 h-11 px-5 rounded-full bg-surface border border-line'),
          { boxShadow: '0 4px 16px rgba(20, 23, 31, 0.12)' },
        ]}
      >
        <LineIcon name="map" size={18} />
        <Text textKey="SetLocationOnMap" type="callout-2" />
      </Pressable>
    </Animated.View>
  );
};
