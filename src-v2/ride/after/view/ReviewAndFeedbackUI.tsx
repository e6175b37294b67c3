import { createVariantComponent } from '@/config/create-variant-component';
import { ClassicReviewAndFeedback } from './ClassicReviewAndFeedback';

export const ReviewAndFeedbackUI = createVariantComponent({
  name: 'reviewAndFeedback',
  variants: { classic: ClassicReviewAndFeedback },
});
