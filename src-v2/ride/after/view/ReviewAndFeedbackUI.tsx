/*
 * Exports one component that stands for two looks of the review, `classic` and `ferrox`, chosen by
 * `feedbackScreenVariant` in the screen configuration, with `classic` as the fallback.
 */
import { createVariantComponent } from '@/config/create-variant-component';
import { FerroxReviewAndFeedback } from '../ferrox/FerroxReviewAndFeedback';
import { ClassicReviewAndFeedback } from './ClassicReviewAndFeedback';

export const ReviewAndFeedbackUI = createVariantComponent({
  name: 'reviewAndFeedback',
  variants: { classic: ClassicReviewAndFeedback, ferrox: FerroxReviewAndFeedback },
  select: ({ screenConfig }) => screenConfig.reviewAndFeedbackScreenConfig.feedbackScreenVariant,
  fallback: 'classic',
});
