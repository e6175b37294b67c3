import { View } from 'react-native';
import { LineIcon } from '@/design/icons/LineIcon';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { Pressable } from '@/design/press/pressables';
import { tailwind } from '@/design/styling/utility-classes';
import { colors } from '@/design/tokens/colors';
import { useGlimraTranslation } from '@/i18n/translate';

/** Leads home without a rating, from the upper corner of the screen. */
export function SkipRatingButton({ onPress }: { onPress(): void }) {
  const { top } = useSafeAreaInsets();
  const label = useGlimraTranslation('SkipRating');
  return (
    <View style={[tailwind.style('absolute right-4'), { top }]}>
      <Pressable
        testID="review_feedback_skip_to_home"
        eventName="review_feedback_skip_to_home"
        accessibilityRole="button"
        accessibilityLabel={label}
        onPress={onPress}
        style={[
          tailwind.style('items-center justify-center rounded-full bg-white'),
          { width: 44, height: 44 },
        ]}
      >
        <LineIcon name="close" size={20} color={colors.neutral600} />
      </Pressable>
    </View>
  );
}
