import { useEffect } from 'react';
import { Keyboard } from 'react-native';
import { useOneAtATime } from '@/app/async/use-one-at-a-time';
import { useDebounceBackPress } from '@/app/back-press/use-debounce-back-press';
import { feedbackApi } from '@/app/endpoints/feedback';
import { logger } from '@/app/log/logger';
import { navigationRef } from '@/app/routes/navigation-ref';
import type { ScreenProps } from '@/app/routes/screen-params';
import { dispatch, store } from '@/app/store/store';
import { bookingApi } from '@/booking/endpoints/booking-endpoints';
import { rideActions } from '@/booking/ride-slice';
import { selectBookingDetailsWithId } from '@/booking/store/booking-selectors';
import { useRide } from '@/booking/use-ride';
import { selectAppConfig } from '@/config/selectors';
import { finishRide, finishRideInBackground, skipRating } from './finish/finish-ride';
import { askWhetherFirstRide } from './finish/first-ride';
import { submitRating } from './finish/submit-rating';
import { historyActions } from './history-slice';
import { openRideDetails } from './open-ride-details';
import { useRideRating } from './use-ride-rating';
import { LoadingReview } from './view/LoadingReview';
import { ReviewAndFeedbackUI } from './view/ReviewAndFeedbackUI';

/** Loads the questions after the stars, and asks whether this was the rider's first ride. */
function prepare(bookingId: string) {
  void dispatch(feedbackApi.util.prefetch('feedbackFormGet', { bookingId }, {}));
  void askWhetherFirstRide();
}

/** Asks how the ride was, once it is over, and then brings the rider home. */
export function ReviewAndFeedBack({ bookingId }: ScreenProps<'reviewAndFeedback'>) {
  const { booking, ride, rideId } = useRide(bookingId);
  const review = useRideRating(rideId, ride?.driverNumber);
  const { isRunning: isSending, run } = useOneAtATime();
  const [load, { isError: hasFailed, error }] = bookingApi.endpoints.getBookingDetails.useMutation();
  useEffect(() => {
    if (!selectBookingDetailsWithId(store.getState(), bookingId)) void load(bookingId);
    prepare(bookingId);
  }, [bookingId, load]);

  const { rating, initiallyFavorite, showLogo } = review.ratingProps;
  const finish = () => finishRide(bookingId, rating);
  const send = async () => {
    if (!rideId) return;
    try {
      const { isRefused } = await submitRating(rideId, initiallyFavorite);
      // The history may have loaded this ride before it had stars, so they are added there.
      if (!isRefused) dispatch(historyActions.rideRated({ bookingId, rideRating: rating }));
      Keyboard.dismiss();
      const { showRideEndThankYouScreen } = selectAppConfig(store.getState()).screenConfig
        .reviewAndFeedbackScreenConfig;
      const hasLeft = navigationRef.getCurrentRoute()?.name !== 'reviewAndFeedback';
      if (showRideEndThankYouScreen || hasLeft)
        dispatch(rideActions.setShowLogo({ id: rideId, payload: true }));
      else finish();
      if (hasLeft) finishRideInBackground(bookingId);
    } catch (error) {
      logger.error('Ratings api error', error);
    }
  };
  // Who leaves before the ride has loaded hasn't seen what to rate. They are asked again another time.
  const skip = () => (ride ? skipRating(bookingId) : finishRide(bookingId));
  useDebounceBackPress(() => {
    const { feedbackScreenVariant } = selectAppConfig(store.getState()).screenConfig
      .reviewAndFeedbackScreenConfig;
    // In the Ferrox design, throwing the card gives the stars. Back then brings the card back.
    if (!showLogo && rating > 0 && feedbackScreenVariant === 'ferrox') {
      if (!isSending) review.ratingSetters.onTakeBackRating();
    } else (showLogo ? finish : skip)();
    return true;
  });

  if (!booking || !ride)
    return (
      <LoadingReview hasFailed={hasFailed} error={error} onRetry={() => void load(bookingId)} onSkip={skip} />
    );
  return (
    <ReviewAndFeedbackUI
      booking={booking}
      ride={ride}
      {...review}
      isSending={isSending}
      onSend={() => run(send)}
      onSkip={skip}
      onFinish={finish}
      onOpenDetails={() => openRideDetails({ bookingDetail: booking })}
    />
  );
}
