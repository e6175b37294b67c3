/*
 * Picks one of two closing flows by the configured feedback screen type and hands it the journey's
 * id. Any type but 'share-type' leads to MultiTransitFeedbackFlow.
 */
import type { ScreenProps } from '@/app/routes/screen-params';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';
import { MultiTransitFeedbackFlow } from './multi-transit/MultiTransitFeedbackFlow';
import { JourneyCompleteFlow } from './review/JourneyCompleteFlow';

/** Where a journey with a taxi leg ends, in the edition's design. */
export function JourneyEnd({ journeyId }: ScreenProps<'multiTransitFeedback'>) {
  const { feedbackScreenType } = useAppSelector(
    state => selectAppConfig(state).screenConfig.reviewAndFeedbackScreenConfig,
  );
  const Flow = feedbackScreenType === 'share-type' ? JourneyCompleteFlow : MultiTransitFeedbackFlow;
  // The key remounts the flow for another journey, so no local state is carried over.
  return <Flow key={journeyId} journeyId={journeyId} />;
}
