import type { Value } from '@/api/codec/decoder';
import { each } from '@/api/codec/lists';
import { record } from '@/api/codec/record';
import { decodeBookingAPIEntity } from '@/api/entities/rides/bookings';
import { logBookingListResponse } from '../analytics/telemetry/booking/booking-logs';
import { quietly } from '../async/quietly';
import { params, quoted } from '../http/address';
import { answer } from '../http/answer';
import { api } from '../http/api';
import type { BookingStatus } from './booking-status';

export const decodeBookingListRes = record({ list: each(decodeBookingAPIEntity) });
type BookingListRes = Value<typeof decodeBookingListRes>;

interface BookingListWishes {
  limit?: number;
  offset?: number;
  onlyActive?: boolean;
  status?: BookingStatus;
  clientId?: string;
}

/** The rider's bookings, the newest first. */
export const bookingListApi = api.injectEndpoints({
  endpoints: build => ({
    rideBookingListGet: build.query<BookingListRes, BookingListWishes>({
      query: ({ limit, offset, onlyActive, status, clientId }) =>
        `/rideBooking/list?${params({ limit, offset, onlyActive, status: quoted(status), clientId })}`,
      transformResponse: answer(decodeBookingListRes),
      providesTags: found =>
        found
          ? found.list.map(({ id }) => ({ type: 'RideBookingList' as const, id }))
          : [{ type: 'RideBookingList', id: 'LIST' }],
      async onQueryStarted(_, { queryFulfilled, requestId }) {
        const { data } = (await queryFulfilled.catch(() => undefined)) ?? {};
        if (data) await quietly('No booking list log:', () => logBookingListResponse(data, requestId));
      },
    }),
  }),
});
