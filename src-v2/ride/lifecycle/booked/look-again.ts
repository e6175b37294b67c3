import { deadline } from '@/app/async/deadline';
import { quietly } from '@/app/async/quietly';
import { dispatch, store } from '@/app/store/store';
import { bookingApi } from '@/booking/endpoints/booking-endpoints';
import { selectBookingDetailsWithId } from '@/booking/store/booking-selectors';

/**
 * For so long a rider waits for the news that their ride has ended elsewhere, before it is held against them.
 */
const LONGEST_WAIT_MS = 3000;

/** A booked ride as the backend knows it now, or else as this phone does. */
export async function lookAgain(bookingId: string) {
  const { getBookingDetails } = bookingApi.endpoints;
  await quietly('The booked ride could not be looked up:', () =>
    deadline(LONGEST_WAIT_MS, () => dispatch(getBookingDetails.initiate(bookingId, { track: false }))),
  );
  return selectBookingDetailsWithId(store.getState(), bookingId);
}
