import { fieldsOf, itemsOf, type Value } from '@/api/codec/decoder';
import { someOfEach } from '@/api/codec/lists';
import { optional, record } from '@/api/codec/record';
import { int } from '@/api/codec/scalars';
import { union } from '@/api/codec/union';
import { decodeBookingAPIEntity } from '@/api/entities/rides/bookings';
import { decodeJourneyInfoResp } from '@/api/entities/transit/journeys';
import type { ApiEnum } from '@/api/enums/api-enums';
import { params, quoted } from '../http/address';
import { answer } from '../http/answer';
import { answerOf } from '../http/answer-of';
import { api } from '../http/api';
import { dispatch } from '../store/store';

const decodeBookingAPIEntityV2 = union('tag', 'contents', {
  MultiModalRide: decodeJourneyInfoResp,
  Ride: decodeBookingAPIEntity,
});
export type BookingAPIEntityV2 = Value<typeof decodeBookingAPIEntityV2>;

/** Each offset says where the next page goes on. */
const decodeBookingListResV2 = record({
  bookingOffset: optional(int),
  journeyOffset: optional(int),
  list: someOfEach(decodeBookingAPIEntityV2),
});
/** `sent` also counts entries that this release can't read: a page with fewer than asked for is the last. */
export type BookingListResV2 = Value<typeof decodeBookingListResV2> & { sent: number };

export interface BookingListV2Request {
  limit?: number;
  offset?: number;
  bookingOffset?: number;
  journeyOffset?: number;
  fromDate?: string;
  toDate?: string;
  rideStatus?: ApiEnum<'RideBookingListV2RideStatus'>;
  journeyStatus?: ApiEnum<'RideBookingListV2JourneyStatus'>;
  isPaymentSuccess?: boolean;
  bookingRequestType?: ApiEnum<'RideBookingListV2BookingRequestType'>;
  billingCategory?: ApiEnum<'BillingCategory'>;
  rideType?: ApiEnum<'RideBookingListV2RideType'>;
}

export const bookingListV2Api = api.injectEndpoints({
  endpoints: build => ({
    /** Ride bookings and journeys in one list, the newest first. */
    rideBookingListV2Get: build.query<BookingListResV2, BookingListV2Request>({
      query: request =>
        `/rideBooking/listV2?${params({
          ...request,
          rideStatus: quoted(request.rideStatus),
          journeyStatus: quoted(request.journeyStatus),
          bookingRequestType: quoted(request.bookingRequestType),
          billingCategory: quoted(request.billingCategory),
          rideType: quoted(request.rideType),
        })}`,
      transformResponse: body => ({
        ...answer(decodeBookingListResV2)(body),
        sent: itemsOf(fieldsOf(body).list).length,
      }),
      providesTags: ['RideBookingListV2Get'],
    }),
  }),
});

export const { useRideBookingListV2GetQuery } = bookingListV2Api;

/** One page, fresh from the backend. Rejects when the call fails. */
export const fetchBookingListPage = (request: BookingListV2Request) =>
  answerOf(
    dispatch(bookingListV2Api.endpoints.rideBookingListV2Get.initiate(request, { forceRefetch: true })),
  );

type Offsets = Required<Pick<BookingListV2Request, 'bookingOffset' | 'journeyOffset'>>;

/**
 * Where the next page starts. If the answer has no offsets, the entries of this page are counted: with the
 * old offsets, the same page would come again.
 */
export function offsetsAfter(page: BookingListResV2, before: Offsets): Offsets {
  const rides = page.list.filter(({ tag }) => tag === 'Ride').length;
  return {
    bookingOffset: page.bookingOffset ?? before.bookingOffset + rides,
    journeyOffset: page.journeyOffset ?? before.journeyOffset + page.sent - rides,
  };
}
