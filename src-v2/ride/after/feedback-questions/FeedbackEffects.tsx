import { useFeedbackEffects } from './use-feedback-effects';
import { useFeedbackSource } from './use-feedback-source';

/** Asks for the questions of the host around it. */
export function FeedbackEffects() {
  useFeedbackEffects(useFeedbackSource());
  return null;
}
