import '@/app/endpoints/feedback';
import { logEvent } from '@/app/analytics/log-event';
import type { RateRideReq } from '@/app/endpoints/feedback';
import { handleApiCallWithOfflineFallback } from '@/app/http/connection/offline-fallback';
import { dispatch, store } from '@/app/store/store';
import { selectRideWithId } from '../../trip/ride-selectors';
import { rideActions } from '../../trip/ride-slice';
import { buildFeedbackSubmissionPayload } from '../feedback/feedback-answers';

/** Sends what the rider said of a ride. Without a connection it is kept and sent later, so the rider can go on. */
export async function submitRating(rideId: string, shouldFavDriver: boolean): Promise<void> {
  const { rating, feedback, submitApiData } = selectRideWithId(store.getState(), rideId);
  const mutationConfig: RateRideReq = {
    ...buildFeedbackSubmissionPayload(rideId, rating, feedback, submitApiData),
    shouldFavDriver,
  };
  await handleApiCallWithOfflineFallback({ endpoint: 'rateRide', mutationConfig });
  logEvent('VR_USER_RIDE_GIVE_FEEDBACK', { Rating: rating });
  dispatch(rideActions.setIsFavorite({ id: rideId, payload: shouldFavDriver }));
}
