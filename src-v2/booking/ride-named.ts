import { selectActiveBookingIds } from '@/app/rider/user-selectors';
import type { AppState } from '@/app/store/store';
import { selectRideIdWithBookingId } from './store/booking-selectors';

interface News {
  ride?: string;
}

/** Whether a push is about a ride. It names either the booking or its ride. */
export const notificationConcernsCurrentRide = (
  { ride }: News,
  rideId: string | undefined,
  bookingId: string,
) => !!ride && (ride === bookingId || ride === rideId);

/** The booking of the rider's ride that a push is about. */
export const selectRideNamed = (state: AppState, news: News) =>
  selectActiveBookingIds(state).find(id =>
    notificationConcernsCurrentRide(news, selectRideIdWithBookingId(state, id), id),
  );
