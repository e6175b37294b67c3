import { deadline } from '@/app/async/deadline';
import { isBookingAlreadyCancelledError, isUnanswered } from '@/app/http/api-error';
import { logger } from '@/app/log/logger';
import { dispatch } from '@/app/store/store';
import { isBookingOver, isBookingReallocated } from '@/booking/booking-kind';
import { bookingApi, type CancellationBody } from '@/booking/endpoints/booking-endpoints';
import type { TextKey } from '@/i18n/english';
import { tellOutcome, untilAnswered } from '@/payments/lost-answers/until-answered';

/**
 * "wasOver": it had ended already, as when its driver was quicker or only the answer was lost. "kept": it
 * goes on. "notKnown": no answer came. The rider has been told of these two.
 */
type Cancellation = 'done' | 'wasOver' | 'kept' | 'notKnown';

const LONGEST_LOOK_MS = 8000;

/**
 * A ride that has begun is refused in the same way as one that is over, so the ride itself is asked first.
 * One that its driver has given back goes on: the next driver comes with a booking of their own.
 */
async function wasOver(bookingId: string, { reallocate }: CancellationBody, error: unknown) {
  const { getBookingDetails } = bookingApi.endpoints;
  const booking = await deadline(LONGEST_LOOK_MS, () =>
    dispatch(getBookingDetails.initiate(bookingId, { track: false })).unwrap(),
  ).catch(() => undefined);
  if (!booking) return isBookingAlreadyCancelledError(error);
  return isBookingReallocated(booking.status) ? reallocate : isBookingOver(booking.status);
}

interface Options {
  /** What the rider reads when the backend refuses. */
  refusedKey?: TextKey;
  /** Whether the rider has decided to keep the ride meanwhile. */
  isKept?(): boolean;
}

/** Cancels a ride, or asks for another driver. What follows from each outcome is the caller's to decide. */
export async function cancelBooking(
  bookingId: string,
  data: CancellationBody,
  { refusedKey = 'RidecancellationfailednPleaseretry', isKept }: Options = {},
): Promise<Cancellation> {
  try {
    const call = bookingApi.endpoints.cancelBooking.initiate({ bookingId, data }, { track: false });
    await untilAnswered(() => dispatch(call).unwrap(), isKept);
    return 'done';
  } catch (error) {
    logger.warn('cancel ride error', error);
    if (await wasOver(bookingId, data, error)) return 'wasOver';
    tellOutcome(error, refusedKey, 2100);
    return isUnanswered(error) ? 'notKnown' : 'kept';
  }
}
