import { useNavigation, useRoute } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { dispatch, store } from '@/app/store/store';
import { useDebounceBackPress } from '@/design/press/use-debounce-back-press';
import { bookingApi } from '../booking/booking-endpoints';
import { selectBookingDetailsWithId } from '../booking/booking-selectors';
import { useRide } from '../trip/use-ride';
import { finishRide, skipRating } from './finish/finish-ride';
import { submitRating } from './finish/submit-rating';
import { useRideRating } from './use-ride-rating';
import { ReviewScreen } from './view/ReviewScreen';

/** Asks how the ride was, once it is over, and then brings the rider home. */
export function ReviewAndFeedBack() {
  const { bookingId } = useRoute().params as { bookingId: string };
  const navigation = useNavigation();
  const { booking, ride, rideId } = useRide(bookingId);
  const review = useRideRating(rideId);
  const [isSending, setIsSending] = useState(false);

  useEffect(() => {
    if (!selectBookingDetailsWithId(store.getState(), bookingId))
      void dispatch(bookingApi.endpoints.getBookingDetails.initiate(bookingId, { track: false }));
  }, [bookingId]);

  /** The trips tab shows its first screen again, empty by then. */
  const leave = (finish: (id: string) => void) => {
    finish(bookingId);
    navigation.dispatch(state => ({
      type: 'RESET',
      payload: { ...state, index: 0, routes: [{ name: 'rideConfirmed' }] },
    }));
  };
  const send = async () => {
    if (!rideId) return;
    setIsSending(true);
    await submitRating(rideId).catch(error => console.error('Ratings api error', error));
    leave(finishRide);
  };
  useDebounceBackPress(() => {
    leave(skipRating);
    return true;
  });

  if (!booking || !ride) return null;
  return (
    <ReviewScreen
      booking={booking}
      ride={ride}
      review={review}
      isSending={isSending}
      onSend={() => void send()}
      onSkip={() => leave(skipRating)}
    />
  );
}
