/*
 * Asks the backend for a page of bookings and decodes it leniently, so one unreadable booking
 * doesn't cost the rider the whole list. The decoded answer also records whether anything was
 * lost. It is then cached under one tag per booking, and a successful answer is passed on to the
 * log.
 */
import { decoder, fieldsOf, itemsOf, type Value } from '@/api/codec/decoder';
import { someOfEach } from '@/api/codec/lists';
import { record } from '@/api/codec/record';
import { decodeBookingAPIEntity } from '@/api/entities/rides/bookings';
import { logBookingListResponse } from '../analytics/telemetry/booking/booking-logs';
import { quietly } from '../async/quietly';
import { params, quoted } from '../http/address';
import { answer } from '../http/answer';
import { api } from '../http/api';
import type { BookingStatus } from './booking-status';

const readableBookings = record({ list: someOfEach(decodeBookingAPIEntity) });

/** `isComplete` is false when the backend has listed a booking that this release can't read. */
export const decodeBookingListRes = decoder({
  ...readableBookings,
  // Compares the decoded entries with the raw ones in the same JSON: if three were sent and two
  // could be read, isComplete is false. When the record itself can't be read, that result is
  // passed on unchanged.
  read(json) {
    const found = readableBookings.read(json);
    return found && { ...found, isComplete: found.list.length === itemsOf(fieldsOf(json).list).length };
  },
});
type BookingListRes = Value<typeof decodeBookingListRes>;

interface BookingListFilter {
  limit?: number;
  offset?: number;
  onlyActive?: boolean;
  status?: BookingStatus;
  clientId?: string;
}

/** The rider's bookings, the newest first. */
export const bookingListApi = api.injectEndpoints({
  endpoints: build => ({
    rideBookingListGet: build.query<BookingListRes, BookingListFilter>({
      query: ({ limit, offset, onlyActive, status, clientId }) =>
        `/rideBooking/list?${params({ limit, offset, onlyActive, status: quoted(status), clientId })}`,
      transformResponse: answer(decodeBookingListRes),
      providesTags: found =>
        found
          ? found.list.map(({ id }) => ({ type: 'RideBookingList' as const, id }))
          : [{ type: 'RideBookingList', id: 'LIST' }],
      async onQueryStarted(_, { queryFulfilled, requestId }) {
        // A failed request becomes an empty object here, so it is not logged and this async
        // function doesn't reject.
        const { data } = (await queryFulfilled.catch(() => undefined)) ?? {};
        if (data) await quietly('No booking list log:', () => logBookingListResponse(data, requestId));
      },
    }),
  }),
});
