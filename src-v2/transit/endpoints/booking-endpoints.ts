/*
 * Declares the calls that take a rider from a ticket search to a paid booking. For one ride, a
 * search gives an id, the id gives quotes, a chosen quote is confirmed, and the booking's status
 * can then be read. A whole journey is confirmed leg by leg in one request, and its payment is
 * read separately. Successful answers pass through a decoder before they reach the cache, and both
 * confirmations mark the cached booking list as stale.
 */
import { type APISuccess, decodeAPISuccess } from '@/api/entities/api-success';
import {
  decodeFRFSQuoteAPIResArray,
  decodeFRFSSearchAPIRes,
  type FRFSQuoteAPIRes,
  type FRFSSearchAPIRes,
} from '@/api/entities/transit/ticket-quotes';
import { params, quoted, url } from '@/app/http/address';
import { answer } from '@/app/http/answer';
import { api } from '@/app/http/api';
import type { VehicleType } from '../modes/modes';
import {
  decodeFRFSTicketBookingStatusAPIRes,
  decodeJourneyBookingPaymentStatus,
  type FRFSTicketBookingStatusAPIRes,
  type JourneyBookingPaymentStatus,
  type JourneyConfirmReqElement,
  type QuoteConfirmReq,
} from './booking-records';

export interface FRFSSearchReq {
  fromStationCode: string;
  toStationCode: string;
  routeCode?: string;
  vehicleNumber?: string;
  /** Where the rider saw the bus whose code they entered. */
  busLocationData?: unknown;
  recentLocationId?: string;
  serviceTier?: string;
}

/**
 * `body` is sent as JSON, while `vehicleType` and `newServiceTiers` go into the address.
 * `deviceId` joins the body under another name, and only when it isn't empty.
 */
interface TicketSearch {
  vehicleType: VehicleType;
  newServiceTiers?: readonly string[];
  deviceId?: string;
  body: FRFSSearchReq;
}

interface QuoteConfirmation {
  quoteId: string;
  isMockPayment?: boolean;
  body: QuoteConfirmReq;
}

/**
 * `forceBookLegOrder` and `isMockPayment` travel in the address. Each element of the body names
 * its leg by `journeyLegOrder`.
 */
interface JourneyConfirmation {
  journeyId: string;
  forceBookLegOrder?: number;
  isMockPayment?: boolean;
  body: { journeyConfirmReqElements: JourneyConfirmReqElement[]; enableOffer: true };
}

/**
 * Gives empty text when off, so the parameter is absent rather than false.
 */
const mockPayment = (isOn?: boolean) => (isOn ? 'isMockPayment=true' : '');

/** Buying tickets: for one ride under /frfs, for a whole journey under /multimodal. */
export const ticketBookingApi = api.injectEndpoints({
  endpoints: build => ({
    frfsSearchPost: build.mutation<FRFSSearchAPIRes, TicketSearch>({
      query: ({ vehicleType, newServiceTiers, deviceId, body }) => ({
        url: `/frfs/search?${params({ vehicleType: quoted(vehicleType), newServiceTiers })}`,
        method: 'POST',
        body: deviceId ? { ...body, imeiNumber: deviceId } : body,
      }),
      transformResponse: answer(decodeFRFSSearchAPIRes),
    }),

    frfsSearchSearchIdQuoteGet: build.query<FRFSQuoteAPIRes[], { searchId: string }>({
      // A query, so components that ask with the same `searchId` share one cached answer. The
      // search itself is a mutation and is sent anew each time it is triggered.
      query: ({ searchId }) => url`/frfs/search/${searchId}/quote?`,
      transformResponse: answer(decodeFRFSQuoteAPIResArray),
    }),

    frfsQuoteV2QuoteIdConfirmPost: build.mutation<FRFSTicketBookingStatusAPIRes, QuoteConfirmation>({
      // The answer is already a booking status, the same record that the status call below
      // returns, so its `bookingId` can be used to ask again.
      query: ({ quoteId, isMockPayment, body }) => ({
        url: url`/frfs/quote/v2/${quoteId}/confirm?` + mockPayment(isMockPayment),
        method: 'POST',
        body,
      }),
      transformResponse: answer(decodeFRFSTicketBookingStatusAPIRes),
      invalidatesTags: ['RideBookingListV2Get'],
    }),

    frfsBookingBookingIdStatusGet: build.query<FRFSTicketBookingStatusAPIRes, { bookingId: string }>({
      query: ({ bookingId }) => url`/frfs/booking/${bookingId}/status?`,
      transformResponse: answer(decodeFRFSTicketBookingStatusAPIRes),
    }),

    multimodalJourneyIdConfirmPost: build.mutation<APISuccess, JourneyConfirmation>({
      // Unlike the confirmation of a single quote, this answers with no booking or payment order.
      // The order comes from the payment status call below.
      query: ({ journeyId, forceBookLegOrder, isMockPayment, body }) => ({
        // Sent as text, since `params` leaves out a 0, which is the first leg's order.
        url:
          url`/multimodal/${journeyId}/confirm?` +
          params({ forceBookLegOrder: forceBookLegOrder?.toString() }) +
          mockPayment(isMockPayment),
        method: 'POST',
        body,
      }),
      transformResponse: answer(decodeAPISuccess),
      invalidatesTags: ['RideBookingListV2Get'],
    }),

    multimodalJourneyIdBookingPaymentStatusGet: build.query<
      JourneyBookingPaymentStatus,
      { journeyId: string }
    >({
      // `paymentOrder` is optional in this answer, so a caller must be ready for a journey that
      // has none yet.
      query: ({ journeyId }) => url`/multimodal/${journeyId}/booking/paymentStatus?`,
      transformResponse: answer(decodeJourneyBookingPaymentStatus),
    }),
  }),
});
