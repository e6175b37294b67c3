/*
 * Draws a round close button that floats in the corner of its parent, at the upper edge of the
 * safe area. It shows only an icon, so the translated `labelKey` goes to screen readers.
 */
import { View } from 'react-native';
import { LineIcon } from '@/design/icons/LineIcon';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { Pressable } from '@/design/press/pressables';
import { useTheme } from '@/design/theme/theme';
import type { TextKey } from '@/i18n/english';
import { useGlimraTranslation } from '@/i18n/translate';

/** Leads home without a rating, from the upper corner of the screen. */
export function SkipRatingButton({
  onPress,
  labelKey = 'SkipRating',
}: {
  onPress(): void;
  /**
   * `LoadingReview` passes `Close` here, as it shows no stars that could be skipped.
   */
  labelKey?: TextKey;
}) {
  const theme = useTheme();
  // The view is placed absolutely, so a parent's padding doesn't move it down and it has to add
  // the inset itself.
  const { top } = useSafeAreaInsets();
  const label = useGlimraTranslation(labelKey);
  return (
    <View style={[theme.style('absolute end-4'), { top }]}>
      <Pressable
        testID="review_feedback_skip_to_home"
        eventName="review_feedback_skip_to_home"
        accessibilityRole="button"
        accessibilityLabel={label}
        onPress={onPress}
        style={[
          theme.style('items-center justify-center rounded-full bg-surface'),
          { width: 44, height: 44 },
        ]}
      >
        <LineIcon name="close" size={20} color={theme.faint} />
      </Pressable>
    </View>
  );
}
