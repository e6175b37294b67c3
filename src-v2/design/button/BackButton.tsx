/*
 * A round button with a cross that reports a press to its caller and leaves the actual going back
 * to it.
 */
import Animated from 'react-native-reanimated';
import { useTranslate } from '@/i18n/translate';
import { CrossIcon } from '../icons/CrossIcon';
import { Icon } from '../icons/Icon';
import { Pressable } from '../press/pressables';
import { useScaleAnimation } from '../press/use-scale-animation';
import { tailwind } from '../styling/utility-classes';
import { useThemeColors } from '../tokens/use-theme-colors';

/** Closes a screen and goes back. */
export function BackButton({ onPress }: { onPress: () => void }) {
  const t = useTranslate();
  // The two halves go to different views: the outer one feels the press and the inner circle
  // moves, so the area that takes touches keeps its size.
  const { handlers, animatedStyle } = useScaleAnimation();
  const { CrossButton_bg } = useThemeColors();
  // The circle is 36 wide, and a `hitSlop` of 4 on each side makes 44 to touch.
  return (
    <Pressable
      {...handlers}
      onPress={onPress}
      hitSlop={4}
      testID="back-button"
      eventName="back-button"
      accessibilityRole="button"
      accessibilityLabel={t('BackButton')}
    >
      <Animated.View
        style={[
          tailwind.style('w-9 h-9 rounded-full items-center justify-center'),
          { backgroundColor: CrossButton_bg },
          animatedStyle,
        ]}
      >
        <Icon icon={<CrossIcon />} size={16} />
      </Animated.View>
    </Pressable>
  );
}
