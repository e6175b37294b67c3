import '@/api/endpoints/feedback';
import type { RateRideReq } from '@/api/endpoints/feedback';
import { logEvent } from '@/app/analytics/log-event';
import { handleApiCallWithOfflineFallback } from '@/app/http/connection/offline-fallback';
import { store } from '@/app/store/store';
import { selectRideWithId } from '../../trip/ride-selectors';
import { buildFeedbackArray } from '../feedback/feedback-answers';

/** Sends what the rider said of a ride. Without a connection it is kept and sent later, so the rider can go on. */
export async function submitRating(rideId: string): Promise<void> {
  const {
    rating,
    feedback = '',
    isFavorite = false,
    submitApiData,
  } = selectRideWithId(store.getState(), rideId);
  const mutationConfig: RateRideReq = {
    rideId,
    rating,
    feedbackDetails: feedback,
    shouldFavDriver: isFavorite,
    feedbackAnswers: buildFeedbackArray(submitApiData),
  };
  await handleApiCallWithOfflineFallback({ endpoint: 'rateRide', mutationConfig });
  logEvent('VR_USER_RIDE_GIVE_FEEDBACK', { Rating: rating });
}
