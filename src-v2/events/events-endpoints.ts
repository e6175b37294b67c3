/*
 * Adds the calls for ticket places, their services and bookings to the app's shared `api`. Each
 * endpoint builds its address from typed arguments and passes the reply through `answer` with the
 * decoder for its type. Components use the exported hooks, while code outside React, such as
 * `openBoating` and `bookAndPay`, dispatches the endpoints themselves.
 */
import {
  decodeTicketBookingAPIEntityV2Array,
  decodeTicketBookingDetails,
  decodeTicketBookingStatus,
  type TicketBookingStatus,
} from '@/api/entities/transit/ticket-bookings';
import { decodeTicketPlaceArray, decodeTicketPlaceResp } from '@/api/entities/transit/ticket-places';
import {
  decodeTicketPlaceAvailabilityArray,
  decodeTicketServiceRespArray,
} from '@/api/entities/transit/ticket-services';
import { params, quoted, url } from '@/app/http/address';
import { answer } from '@/app/http/answer';
import { api } from '@/app/http/api';
import { decodeCreateOrderResp } from '@/payments/orders/payment-order';
import { keepTicket } from './tickets/kept-tickets';

/** What is booked. Nothing in it has a count of 0. */
export interface TicketBookingReq {
  /**
   * `bookAndPay` compares this as text with today's date in India, so it must have the same form
   * as `todayInIndia` gives.
   */
  visitDate: string;
  /**
   * The request also serves as the identity of a purchase: `wishOf` turns it into JSON. The same
   * choice has to list its keys, services and categories in the same order, or an open order for
   * it isn't recognised.
   */
  services: {
    serviceId: string;
    businessHourId: string;
    categories: {
      categoryId: string;
      peopleCategories: { peopleCategoryId: string; numberOfUnits: number }[];
    }[];
  }[];
}

type OfBooking = { ticketBookingShortId: string };

/** Reads that must never come from the cache, such as seats and a booking's status, are mutations. */
export const eventsApi = api.injectEndpoints({
  endpoints: build => ({
    ticketPlacesGet: build.mutation({
      query: (_: void) => '/ticket/places?',
      transformResponse: answer(decodeTicketPlaceArray),
    }),
    ticketPlacePlaceIdGet: build.query({
      query: ({ placeId }: { placeId: string }) => url`/ticket/place/${placeId}/?`,
      transformResponse: answer(decodeTicketPlaceResp),
    }),
    ticketPlacePlaceIdAvailabilityGet: build.query({
      // RTK Query caches by argument, so a reply asked for with `forceFresh` is kept apart from
      // one asked for without it.
      query: ({
        placeId,
        forceFresh,
        isClosed,
      }: {
        placeId: string;
        forceFresh?: boolean;
        isClosed?: boolean;
      }) => url`/ticket/place/${placeId}/availability?` + params({ forceFresh, isClosed }),
      transformResponse: answer(decodeTicketPlaceAvailabilityArray),
    }),
    ticketPlacesPlaceIdServicesGet: build.mutation({
      query: ({ placeId, date, subPlaceId }: { placeId: string; date?: string; subPlaceId?: string }) =>
        url`/ticket/places/${placeId}/services?` + params({ date, subPlaceId }),
      transformResponse: answer(decodeTicketServiceRespArray),
    }),
    ticketPlacesPlaceIdBookPost: build.mutation({
      // Nothing here holds back a second order. `bookAndPay` looks for an earlier order for the
      // same tickets before it posts.
      query: ({ placeId, body }: { placeId: string; body: TicketBookingReq }) => ({
        url: url`/ticket/places/${placeId}/book?`,
        method: 'POST',
        body,
      }),
      transformResponse: answer(decodeCreateOrderResp),
    }),
    ticketBookingsV2Get: build.query({
      query: ({ limit, offset, status }: { limit?: number; offset?: number; status?: TicketBookingStatus }) =>
        `/ticket/bookings/v2?${params({ limit, offset, status: quoted(status) })}`,
      transformResponse: answer(decodeTicketBookingAPIEntityV2Array),
    }),
    ticketBookingsTicketBookingShortIdDetailsGet: build.mutation({
      query: ({ ticketBookingShortId }: OfBooking) => url`/ticket/bookings/${ticketBookingShortId}/details?`,
      transformResponse: answer(decodeTicketBookingDetails),
      // Keeping the ticket is tied to the call itself, so whoever fetches the details also stores
      // them, with no step of their own to forget.
      async onQueryStarted(_, { queryFulfilled }) {
        // `queryFulfilled` rejects when the call fails. Caught here, it becomes undefined and
        // nothing is kept, while the caller still gets the error from its own result.
        const ticket = (await queryFulfilled.catch(() => undefined))?.data;
        if (ticket) keepTicket(ticket);
      },
    }),
    ticketBookingsTicketBookingShortIdStatusGet: build.mutation({
      query: ({ ticketBookingShortId }: OfBooking) => url`/ticket/bookings/${ticketBookingShortId}/status?`,
      transformResponse: answer(decodeTicketBookingStatus),
    }),
  }),
});

/**
 * RTK Query derives these names from the endpoints' names, so renaming an endpoint renames its
 * hook.
 */
export const {
  useTicketPlacesGetMutation,
  useTicketPlacePlaceIdGetQuery,
  useTicketPlacePlaceIdAvailabilityGetQuery,
  useTicketPlacesPlaceIdServicesGetMutation,
  useLazyTicketBookingsV2GetQuery,
  useTicketBookingsTicketBookingShortIdDetailsGetMutation,
} = eventsApi;
