import { resetIds } from '@/app/session/booking-flow-actions';
import { store } from '@/app/store/store';
import { selectBookingDetailsWithId } from '@/booking/store/booking-selectors';
import { learnUnderWay } from '../news/learn-under-way';
import { tellRideNews } from '../news/ride-news';

/** Puts away a ride that ended beside another ride or a running search, and tells the rider in a toast. */
export function leaveAside(reason: 'cancelled' | 'driverCancelled' | 'reallocated', bookingId: string) {
  const booking = selectBookingDetailsWithId(store.getState(), bookingId);
  resetIds(bookingId);
  if (booking && reason !== 'cancelled')
    tellRideNews(reason === 'reallocated' ? 'lost' : 'cancelled', booking);
  // The next driver may get another booking, or is still being looked for.
  if (reason === 'reallocated') void learnUnderWay();
}
