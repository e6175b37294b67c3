/*
 * Asks what a new destination would cost and returns the answer together with the call that
 * accepts it. For a booked ride the edit is posted first, and its update request is then polled
 * until it has a fare. For a journey's leg a single call returns the fare. In both cases confirm
 * holds on to the update request's id, so the rider's yes belongs to the fare that was shown.
 */
import type { BookingUpdateRequest } from '@/api/entities/rides/booking-updates';
import { wait } from '@/app/async/wait';
import { answerOf } from '@/app/http/answer-of';
import { dispatch, store } from '@/app/store/store';
import { selectBookingWithId } from '@/booking/store/booking-selectors';
import { formatDistance } from '@/i18n/formats/distance';
import { untilAnswered } from '@/payments/lost-answers/until-answered';
import { changeApi, type EditLocation } from '../changes/change-endpoints';
import {
  answerInTime,
  CHANGE_LIMIT_MS,
  type ChangeResult,
  changeTrip,
  isAt,
  notDone,
  refreshBooking,
} from '../changes/change-trip';
import type { MultimodalExtendLegProps } from './edit-destination-params';

/** What a new destination would cost. Nothing has changed until `confirm` is called. */
export interface RevisedFare {
  /** Its lower and upper end. */
  fare?: [number, number];
  /**
   * Left out for a journey's leg, as is oldDistance; the card then shows no earlier value.
   */
  oldFare?: number;
  distance?: string;
  oldDistance?: string;
  confirm(): Promise<ChangeResult>;
}

const calls = changeApi.endpoints;
/**
 * The results are read from the returned promises, so the store needn't track these mutations.
 */
const once = { track: false };
const ASK_EVERY_MS = 1000;

/** Asks each second until the update request has its fare. Its failures have the form of a failed call. */
async function pricedRequest(
  bookingUpdateRequestId: string,
  signal: AbortSignal,
): Promise<BookingUpdateRequest> {
  // This limit spans the whole polling, besides the one answerInTime sets on each question. The
  // signal is checked before every question, and an abort leaves the loop by the same error as a
  // timeout, which the caller ignores once it has aborted.
  const endsAt = Date.now() + CHANGE_LIMIT_MS;
  while (Date.now() < endsAt && !signal.aborted) {
    // The arguments are the same each time, so without forceRefetch the cached answer that has no
    // fare yet could come back.
    const asked = dispatch(
      calls.editBookingUpdateRequestIdResultGet.initiate({ bookingUpdateRequestId }, { forceRefetch: true }),
    );
    // Gives the query the two members answerInTime works with: one to get the answer, one to give
    // up on it.
    const { bookingUpdateRequestDetails: request } = await answerInTime({
      unwrap: () => answerOf(asked),
      abort: asked.abort,
    });
    // An error inside a successful answer is thrown like a failed call, so callers handle both
    // alike.
    if (request.errorObj) throw { status: 400, data: request.errorObj };
    // Compared with undefined, so a fare of 0 ends the polling too.
    if (request.estimatedFare !== undefined) return request;
    await wait(ASK_EVERY_MS);
  }
  throw { status: 'TIMEOUT_ERROR' };
}

/**
 * The fare of another destination; "changed" where the backend has changed the trip without asking for a yes.
 */
export async function reviseRideFare(
  bookingId: string,
  destination: EditLocation,
  signal: AbortSignal,
): Promise<RevisedFare | 'changed'> {
  const wish = { rideBookingId: bookingId, body: { destination } };
  const { bookingUpdateRequestId } = await answerInTime(
    dispatch(calls.rideBookingRideBookingIdEditLocationPost.initiate(wish, once)),
  );
  // Without an id there is nothing to confirm: either the drop has already moved, or the edit came
  // to nothing. The booking is loaded anew first, since the stored one may still hold the old last
  // stop.
  if (!bookingUpdateRequestId) {
    await refreshBooking(bookingId);
    const { bookedStops } = selectBookingWithId(store.getState(), bookingId);
    if (isAt(bookedStops.at(-1), destination.gps)) return 'changed';
    throw new Error('The edit has no update request');
  }
  const request = await pricedRequest(bookingUpdateRequestId, signal);
  const { estimatedFare = 0, distanceUnit } = request;
  const distanceText = (value?: number) =>
    value === undefined ? undefined : formatDistance(value, distanceUnit);
  // A ride has one estimate, so both ends of the range are the same.
  return {
    fare: [estimatedFare, estimatedFare],
    oldFare: request.oldEstimatedFare,
    distance: distanceText(request.estimatedDistance),
    oldDistance: distanceText(request.oldEstimatedDistance),
    confirm: () =>
      changeTrip({
        bookingId,
        what: 'destination',
        send: () =>
          dispatch(
            calls.editResultBookingUpdateRequestIdConfirmPost.initiate({ bookingUpdateRequestId }, once),
          ),
        // The change counts as made when the booking's last stop lies at the new destination, the
        // same test as above.
        isMade: ({ bookedStops }) => isAt(bookedStops.at(-1), destination.gps),
      }),
  };
}

/**
 * Takes no signal, since there is no polling to stop; the caller drops an answer that comes too
 * late.
 */
export async function reviseLegFare(
  { journeyId, startLocation }: MultimodalExtendLegProps,
  endLocation: EditLocation,
): Promise<RevisedFare> {
  const body = { startLocation, endLocation };
  const { totalFare, distance, bookingUpdateRequestId } = await answerInTime(
    dispatch(calls.multimodalExtendJourneyIdLegGetfarePost.initiate({ journeyId, body }, once)),
  );
  // Repeats both ends of the leg and adds the id from the fare call, which ties the extension to
  // that fare.
  const extension = { journeyId, body: { ...body, bookingUpdateRequestId } };
  return {
    fare: totalFare && [totalFare.estimatedMinFare, totalFare.estimatedMaxFare],
    distance: formatDistance(distance.value, distance.unit),
    // Success and failure both become a ChangeResult, so the caller can read isDone instead of
    // catching errors.
    confirm: () =>
      untilAnswered(() =>
        dispatch(calls.multimodalExtendJourneyIdLegPost.initiate(extension, once)).unwrap(),
      ).then(() => ({ isDone: true }), notDone),
  };
}
