/*
 * Shows a sentence with a heart button beside it, which pops when pressed. The choice itself
 * belongs to the parent: `isOn` comes in, `onChange` reports the opposite, and nothing is
 * remembered here but the scale of the animation.
 */
import { View } from 'react-native';
import Animated, {
  FadeIn,
  LinearTransition,
  useAnimatedStyle,
  useSharedValue,
  withSpring,
} from 'react-native-reanimated';
import Svg, { Path } from 'react-native-svg';
import { Tag } from '@/design/selection/Tag';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useThemeColors } from '@/design/tokens/use-theme-colors';
import { defaultTranslation } from '@/i18n/english';

/**
 * The outline runs from 4.3 to 19.7 across. Half of the stroke of 2 widens that to 3.3 and 20.7,
 * which still fits the `viewBox` below, from 3 to 21. A larger shape or stroke would be cut off.
 */
const HEART =
  'M12 20.2s-7.7-4.7-7.7-10.4A4.3 4.3 0 0 1 12 7.2a4.3 4.3 0 0 1 7.7 2.6c0 5.7-7.7 10.4-7.7 10.4z';
/**
 * One key serves both the visible sentence and the button's accessibility label, so the two can't
 * drift apart.
 */
const TEXT_KEY = 'Favouritethisdriversothatwecanassignhimagain';

interface FavouriteDriverProps {
  isOn: boolean;
  onChange(isOn: boolean): void;
}

/** Lets the rider ask for the same driver again. */
export function FavouriteDriver({ isOn, onChange }: FavouriteDriverProps) {
  const theme = useTheme();
  const { Fill_redHigh } = useThemeColors();
  // A shared value, so the pop runs without rendering the component again.
  const scale = useSharedValue(1);
  const popping = useAnimatedStyle(() => ({ transform: [{ scale: scale.get() }] }));
  const toggle = () => {
    // The second spring starts from the callback of the first, so the heart grows before it
    // shrinks back. The first is loose, with a damping ratio of 4 / (2 × √200) ≈ 0.14, and wobbles
    // past 1.3; the second, at 0.5, settles sooner.
    scale.set(
      withSpring(1.3, { mass: 1, damping: 4, stiffness: 200 }, () => {
        scale.set(withSpring(1, { mass: 1, damping: 10, stiffness: 100 }));
      }),
    );
    // Reported at once, without waiting for the animation.
    onChange(!isOn);
  };
  return (
    <Animated.View
      entering={FadeIn}
      layout={LinearTransition}
      style={theme.style('flex-row items-center justify-between')}
    >
      <View style={{ width: '80%' }}>
        <Text textKey={TEXT_KEY} type="body-1" tone="muted" />
      </View>
      <Animated.View style={popping}>
        <Tag
          type="secondary"
          testID="review_feedback_favorite_driver"
          accessibilityLabel={defaultTranslation[TEXT_KEY]}
          selected={isOn}
          onPress={toggle}
          icon={
            <Svg width={16} height={16} viewBox="3 4 18 18" fill="none">
              <Path
                d={HEART}
                fill={isOn ? '#FFFFFF' : 'none'}
                stroke={isOn ? '#FFFFFF' : theme.faint}
                strokeWidth={2}
                strokeLinejoin="round"
              />
            </Svg>
          }
          style={isOn && { backgroundColor: Fill_redHigh, borderColor: Fill_redHigh }}
        />
      </Animated.View>
    </Animated.View>
  );
}
