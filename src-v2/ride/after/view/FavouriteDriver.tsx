/*
 * Draws a row with a heart that acts as a switch. It keeps no on or off state of its own: a press
 * makes the heart pop and hands the opposite of `isOn` to the parent, and the colours change when
 * the parent passes the new value back.
 */
import Animated, { useAnimatedStyle, useSharedValue, withSpring } from 'react-native-reanimated';
import Svg, { Path } from 'react-native-svg';
import { Pressable } from '@/design/press/pressables';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { colors } from '@/design/tokens/colors';
import { useThemeColors } from '@/design/tokens/use-theme-colors';

const HEART =
  'M12 20.2s-7.7-4.7-7.7-10.4A4.3 4.3 0 0 1 12 7.2a4.3 4.3 0 0 1 7.7 2.6c0 5.7-7.7 10.4-7.7 10.4z';

interface FavouriteDriverProps {
  isOn: boolean;
  onChange(isOn: boolean): void;
}

/** Lets the rider ask for the same driver again. */
export function FavouriteDriver({ isOn, onChange }: FavouriteDriverProps) {
  const { Fill_redHigh } = useThemeColors();
  const scale = useSharedValue(1);
  const popping = useAnimatedStyle(() => ({ transform: [{ scale: scale.get() }] }));
  const toggle = () => {
    // The way back to 1 starts in the first spring's callback, since setting both at once would
    // let the second replace the first. With damping 4 and stiffness 200 the damping ratio is 4 /
    // (2 × √200), about 0.14, so the heart swings clearly; the way back has 10 / (2 × √100) = 0.5
    // and settles sooner.
    scale.set(
      withSpring(1.3, { mass: 1, damping: 4, stiffness: 200 }, () => {
        scale.set(withSpring(1, { mass: 1, damping: 10, stiffness: 100 }));
      }),
    );
    // Doesn't wait for the springs, so the choice is passed on at once.
    onChange(!isOn);
  };
  return (
    <Pressable
      testID="review_feedback_favorite_driver"
      eventName="review_feedback_favorite_driver"
      accessibilityRole="switch"
      accessibilityState={{ checked: isOn }}
      onPress={toggle}
      style={tailwind.style('flex-row items-center gap-3 p-4 rounded-2xl bg-neutral200')}
    >
      <Text
        textKey="Favouritethisdriversothatwecanassignhimagain"
        type="body-1"
        style={tailwind.style('flex-1')}
      />
      <Animated.View
        style={[
          tailwind.style('w-11 h-11 rounded-full items-center justify-center'),
          { backgroundColor: isOn ? Fill_redHigh : colors.white },
          popping,
        ]}
      >
        <Svg width={22} height={22} viewBox="0 0 24 24" fill="none">
          <Path
            d={HEART}
            fill={isOn ? colors.white : 'none'}
            stroke={isOn ? colors.white : colors.neutral600}
            strokeWidth={2}
            strokeLinejoin="round"
          />
        </Svg>
      </Animated.View>
    </Pressable>
  );
}
