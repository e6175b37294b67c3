/*
 * Shows a button that opens the help pages after a low rating, if the feature flag allows it; the
 * caller decides only its look.
 */
import { View } from 'react-native';
import { useAppSelector } from '@/app/store/hooks';
import { selectFeatureFlags } from '@/config/selectors';
import { Button, type ButtonProps } from '@/design/button/Button';
import { tailwind } from '@/design/styling/utility-classes';
import { defineTexts } from '@/i18n/define-texts';
import { openHelpHome } from '@/support/open-help';

const texts = defineTexts({ NeedHelpWithRide: 'Need help?' });

interface NeedHelpButtonProps extends Pick<ButtonProps, 'type' | 'size' | 'bgColor' | 'textColor'> {
  rating: number;
}

/** For whoever gives fewer than four stars, where the city's tracking mode offers help. */
export function NeedHelpButton({ rating, ...look }: NeedHelpButtonProps) {
  const { showNeedHelpInFeedback } = useAppSelector(selectFeatureFlags);
  // Ratings from 1 up to but not including 4 pass. A rating of 0 means that no stars have been
  // given yet, so there is nothing to help with.
  if (!showNeedHelpInFeedback || rating < 1 || rating >= 4) return null;
  return (
    <View style={tailwind.style('shrink')}>
      <Button
        testID="review_feedback_need_help"
        textKey={texts.NeedHelpWithRide}
        onPress={openHelpHome}
        {...look}
      />
    </View>
  );
}
