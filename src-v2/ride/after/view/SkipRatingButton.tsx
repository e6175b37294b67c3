import { LineIcon } from '@/design/icons/LineIcon';
import { Pressable } from '@/design/press/pressables';
import { tailwind } from '@/design/styling/utility-classes';
import { colors } from '@/design/tokens/colors';

interface SkipRatingButtonProps {
  onPress(): void;
  accessibilityLabel: string;
}

export const SkipRatingButton = ({ onPress, accessibilityLabel }: SkipRatingButtonProps) => (
  <Pressable
    testID="review_feedback_skip_to_home"
    eventName="review_feedback_skip_to_home"
    accessibilityRole="button"
    accessibilityLabel={accessibilityLabel}
    onPress={onPress}
    style={[tailwind.style('items-center justify-center rounded-full bg-white'), { width: 44, height: 44 }]}
  >
    <LineIcon name="close" size={20} color={colors.neutral600} />
  </Pressable>
);
