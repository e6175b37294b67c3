/*
 * Adds the calls that read and cancel a booking to the shared api. The two status calls have one
 * definition and only log their answer, while the details call also passes its answer to the
 * stores. The onQueryStarted handlers stop quietly when a call fails; the caller still gets the
 * error from the call itself.
 */
import { type BookingAPIEntity, decodeBookingAPIEntity } from '@/api/entities/rides/bookings';
import {
  logBookingDetailsResponse,
  logBookingStatusResponse,
} from '@/app/analytics/telemetry/booking/booking-logs';
import { inOrder } from '@/app/async/in-order';
import { quietly } from '@/app/async/quietly';
import { type BookingStatusAPIEntity, decodeBookingStatusAPIEntity } from '@/app/endpoints/booking-status';
import { url } from '@/app/http/address';
import { answer } from '@/app/http/answer';
import { api } from '@/app/http/api';
import { liveActivity } from '../live-activity';
import { setBookingAndRideDetails } from '../store/set-booking-and-ride-details';

export interface CancellationBody {
  additionalInfo?: string;
  /** Another driver is wanted, not the end of the ride. */
  reallocate: boolean;
  reasonCode?: string;
  reasonStage: 'OnSearch' | 'OnAssign';
}

/**
 * Spread into a query and a mutation. The query adds a cache time of 0, so its answer is dropped
 * once nobody uses it.
 */
const statusCall = {
  query: (bookingId: string) => url`/rideBooking/v2/${bookingId}`,
  transformResponse: answer(decodeBookingStatusAPIEntity),
  async onQueryStarted(
    _: string,
    asked: { queryFulfilled: Promise<{ data: BookingStatusAPIEntity }>; requestId: string },
  ) {
    // A failed call rejects queryFulfilled. Caught here, it gives no data, so nothing is logged
    // and no rejection goes unhandled.
    const { data } = (await asked.queryFulfilled.catch(() => undefined)) ?? {};
    if (data) await quietly('No booking log:', () => logBookingStatusResponse(data, asked.requestId));
  },
};

/**
 * Lives outside the endpoint, since the order has to span separate calls.
 */
const askForDetails = inOrder();

/** The calls about one booking. */
export const bookingApi = api.injectEndpoints({
  endpoints: build => ({
    getBookingStatus: build.query<BookingStatusAPIEntity, string>({ ...statusCall, keepUnusedDataFor: 0 }),
    getBookingStatusById: build.mutation<BookingStatusAPIEntity, string>(statusCall),

    /**
     * Its answer is in the booking store, and each of its rides in the ride store, before the caller goes on.
     */
    getBookingDetails: build.mutation<BookingAPIEntity, string>({
      query: bookingId => ({ url: url`/rideBooking/${bookingId}`, method: 'POST' }),
      transformResponse: answer(decodeBookingAPIEntity),
      extraOptions: { retryTransient: true },
      async onQueryStarted(_, { queryFulfilled, requestId }) {
        // Taken before the wait, so that the order is that of asking. If A is asked before B and B
        // answers first, A's late answer is dropped.
        const isNewest = askForDetails();
        const { data: booking } = (await queryFulfilled.catch(() => undefined)) ?? {};
        if (!booking || !isNewest(booking.id)) return;
        setBookingAndRideDetails(booking);
        await quietly('No booking log:', () => logBookingDetailsResponse(booking, requestId));
        if (booking.status === 'COMPLETED' && booking.rideList.length > 0) liveActivity.removeEndedRides();
      },
    }),

    cancelBooking: build.mutation<unknown, { bookingId: string; data: CancellationBody }>({
      // Used in place of a plain query so that a missing id can end in an error without a request.
      async queryFn({ bookingId, data }, _api, _options, baseQuery) {
        if (bookingId) {
          return baseQuery({ url: url`/rideBooking/${bookingId}/cancel`, method: 'POST', body: data });
        }
        const error = 'cancelBooking called without a bookingId (no booking exists to cancel)';
        return { error: { status: 'CUSTOM_ERROR', error } };
      },
    }),
  }),
});
