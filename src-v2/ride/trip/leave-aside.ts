import { quietly } from '@/app/async/quietly';
import { resetIds } from '@/app/session/booking-flow-actions';
import { isSearchRunning } from '@/app/session/driver-search';
import { store } from '@/app/store/store';
import { selectBookingDetailsWithId } from '@/booking/store/booking-selectors';
import { askFlowStatusBriefly } from '../booking/flow-status/check-flow-status';
import { resumeSearch } from '../booking/resume-search';
import { learnRides } from '../follower/learn-rides';
import { tellRideNews } from '../follower/ride-news';

/** Where the backend asks drivers again, home shows that search. The rider stays with their other ride. */
async function followSearch() {
  const flow = isSearchRunning() ? undefined : await askFlowStatusBriefly();
  if (flow?.status !== 'WAITING_FOR_DRIVER_OFFERS') return;
  const { searchRequestId: searchId, estimateId, otherSelectedEstimates = [] } = flow;
  const estimateIds = [estimateId, ...otherSelectedEstimates];
  await resumeSearch({ searchId, estimateIds, source: 'ride_reallocated', isAside: true });
}

/** Puts away a ride that ended beside another ride or a running search, and tells the rider in a toast. */
export function leaveAside(reason: 'cancelled' | 'driverCancelled' | 'reallocated', bookingId: string) {
  const booking = selectBookingDetailsWithId(store.getState(), bookingId);
  resetIds(bookingId);
  if (booking && reason !== 'cancelled')
    tellRideNews(reason === 'reallocated' ? 'lost' : 'cancelled', booking);
  // The next driver may get another booking, of which the app has to learn.
  if (reason === 'reallocated')
    void quietly('No look for the next driver’s booking:', async () => {
      await learnRides();
      await followSearch();
    });
}
