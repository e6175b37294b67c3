import '@/app/endpoints/feedback';
import { logEvent } from '@/app/analytics/log-event';
import type { RateRideReq, SubmitFeedbackReq } from '@/app/endpoints/feedback';
import { handleApiCallWithOfflineFallback } from '@/app/http/connection/offline-fallback';
import { dispatch, store } from '@/app/store/store';
import { selectRideWithId } from '@/booking/ride-selectors';
import { rideActions } from '@/booking/ride-slice';
import { buildFeedbackSubmissionPayload } from '../feedback/feedback-answers';

/** From so many stars on the rider may want the same driver again. */
export const FAVOURITE_RATING = 4;

/**
 * Sends what the rider said of a ride. Without a connection it is kept and sent later, so the rider can go
 * on. For a ride of the history the backend takes the chosen answers in a call of their own.
 */
export async function submitRating(
  rideId: string,
  shouldFavDriver: boolean,
  { sendsAnswersApart = false } = {},
) {
  const { rating, feedback, submitApiData = [] } = selectRideWithId(store.getState(), rideId);
  const { feedbackAnswers, ...said } = buildFeedbackSubmissionPayload(
    rideId,
    rating,
    feedback,
    submitApiData,
  );
  const mutationConfig: RateRideReq = {
    ...said,
    shouldFavDriver,
    ...(!sendsAnswersApart && { feedbackAnswers }),
  };
  let isRefused = false;
  const onFailure = () => {
    isRefused = true;
  };
  await handleApiCallWithOfflineFallback({ endpoint: 'rateRide', mutationConfig, onFailure });
  if (sendsAnswersApart && !isRefused) {
    const answers: SubmitFeedbackReq = {
      rideId,
      feedback: submitApiData.map(({ id, question }) => ({ questionId: id, answer: [question] })),
    };
    await handleApiCallWithOfflineFallback({ endpoint: 'submitFeedback', mutationConfig: answers });
  }
  logEvent('VR_USER_RIDE_GIVE_FEEDBACK', { Rating: rating });
  dispatch(rideActions.setIsFavorite({ id: rideId, payload: shouldFavDriver }));
  return { isRefused };
}
