/*
 * Adds the requests for past bookings and journeys, and for waiving a cancellation fee, to the
 * shared `api`. Both queries drop their cached answer as soon as nothing subscribes to it. What
 * they loaded lives on in the history slice, which listens for their fulfilled actions.
 */
import { fieldsOf } from '@/api/codec/decoder';
import { type BookingAPIEntity, decodeBookingAPIEntity } from '@/api/entities/rides/bookings';
import { decodeJourneyInfoResp, type JourneyInfoResp } from '@/api/entities/transit/journeys';
import { url } from '@/app/http/address';
import { answer } from '@/app/http/answer';
import { api } from '@/app/http/api';

export const historyApi = api.injectEndpoints({
  endpoints: build => ({
    /** Unlike `getBookingDetails`, it leaves the stores and the logs of the ride under way alone. */
    pastBookingGet: build.query<BookingAPIEntity, string>({
      // The backend serves this read by POST, so the method has to be named; a query would
      // otherwise go out as GET.
      query: bookingId => ({ url: url`/rideBooking/${bookingId}`, method: 'POST' }),
      transformResponse: answer(decodeBookingAPIEntity),
      keepUnusedDataFor: 0,
    }),

    pastJourneyGet: build.query<JourneyInfoResp, string>({
      query: journeyId => url`/multimodal/${journeyId}/booking/info?`,
      transformResponse: answer(decodeJourneyInfoResp),
      keepUnusedDataFor: 0,
    }),

    rideCancellationChargesWaiveOffPost: build.mutation<{ waivedOffSuccess: boolean }, { bookingId: string }>(
      {
        query: ({ bookingId }) => ({
          url: url`/rideBooking/${bookingId}/cancellationChargesWaiveOff`,
          method: 'POST',
        }),
        // Just a literal `true` counts as waived. A missing field or the string "true" gives
        // `false`.
        transformResponse: body => ({ waivedOffSuccess: fieldsOf(body).waivedOffSuccess === true }),
      },
    ),
  }),
});

export const { usePastBookingGetQuery, usePastJourneyGetQuery } = historyApi;
