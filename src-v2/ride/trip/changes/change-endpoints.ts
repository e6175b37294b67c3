/*
 * Declares the backend calls behind changes of a booked trip: moving an end of it, extending a
 * journey's leg, rental stops, another vehicle type and the search for a better driver. Reads are
 * queries and changes are mutations, and nearly all answers pass through a decoder before a caller
 * sees them. Some changes take two steps, in which the first call gives a result, a fare or quotes
 * and a later one commits to it.
 */
import { type APISuccess, decodeAPISuccess } from '@/api/entities/api-success';
import {
  decodeEditLocationResp,
  decodeEditLocationResultAPIResp,
  decodeExtendLegGetFareResp,
  type EditLocationResp,
  type EditLocationResultAPIResp,
  type ExtendLegGetFareResp,
} from '@/api/entities/rides/booking-updates';
import { decodeGetQuotesRes, type GetQuotesRes } from '@/api/entities/rides/ride-search';
import { url } from '@/app/http/address';
import { answer } from '@/app/http/answer';
import { api } from '@/app/http/api';
import type { LatLong, LocationAddress } from '@/app/session/places';

/**
 * The point is given as `lat` and `lon`, whereas the app's own places have `lng`; `editLocationOf`
 * converts between them.
 */
export interface EditLocation {
  address: LocationAddress;
  gps: LatLong;
}

/** Where the leg that is to be extended begins: at one of the journey's legs, or at a point. */
export type ExtendLegStart =
  { tag: 'StartLegOrder'; value: { contents?: number } } | { tag: 'StartLocation'; value: object };

/**
 * Both the fare call and the extension itself take this body, so a fare can be asked for exactly
 * what is sent later.
 */
export interface ExtendLegBody {
  startLocation: ExtendLegStart;
  endLocation: EditLocation;
  bookingUpdateRequestId?: string;
}

type ForBooking<Body> = { rideBookingId: string; body: Body };
type ForJourney = { journeyId: string; body: ExtendLegBody };
type ForUpdate = { bookingUpdateRequestId: string };
type TierChoice = { quoteId: string; serviceTier?: string };

/**
 * Flattens the start into a tag with its `contents`. A leg order `{ contents: 2 }` becomes
 * `contents: 2`, and 0 is kept as 0. A missing order becomes null, because an undefined field
 * would vanish from the JSON. For a start at a point, the whole value becomes the `contents`.
 */
function inBackendForm({ startLocation: { tag, value }, ...rest }: ExtendLegBody) {
  return {
    ...rest,
    startLocation: { tag, contents: tag === 'StartLegOrder' ? (value.contents ?? null) : value },
  };
}

/**
 * Calls that name everything in their address leave out the body, which is then undefined.
 */
const post = (address: string, body?: object) => ({ url: address, method: 'POST', body });
/**
 * Shared by the calls that answer with nothing but success.
 */
const acknowledged = answer(decodeAPISuccess);

/** The calls that change a booked trip. None is repeated by itself: `changeTrip` sends them. */
export const changeApi = api.injectEndpoints({
  endpoints: build => ({
    rideBookingRideBookingIdEditLocationPost: build.mutation<
      EditLocationResp,
      ForBooking<{ origin?: EditLocation; destination?: EditLocation }>
    >({
      // Serves pickup and destination alike: both ends are optional in the body, so a caller can
      // send just the one that moves.
      query: ({ rideBookingId, body }) => post(url`/rideBooking/${rideBookingId}/edit/location?`, body),
      transformResponse: answer(decodeEditLocationResp),
    }),
    editBookingUpdateRequestIdResultGet: build.query<EditLocationResultAPIResp, ForUpdate>({
      // Reads what became of an edit, under the same request id by which the next call confirms
      // it.
      query: ({ bookingUpdateRequestId }) => url`/edit/${bookingUpdateRequestId}/result?`,
      transformResponse: answer(decodeEditLocationResultAPIResp),
    }),
    editResultBookingUpdateRequestIdConfirmPost: build.mutation<APISuccess, ForUpdate>({
      query: ({ bookingUpdateRequestId }) => post(url`/edit/result/${bookingUpdateRequestId}/confirm?`),
      transformResponse: acknowledged,
    }),

    multimodalExtendJourneyIdLegGetfarePost: build.mutation<ExtendLegGetFareResp, ForJourney>({
      query: ({ journeyId, body }) =>
        post(url`/multimodal/extend/${journeyId}/leg/getfare?`, inBackendForm(body)),
      transformResponse: answer(decodeExtendLegGetFareResp),
    }),
    multimodalExtendJourneyIdLegPost: build.mutation<APISuccess, ForJourney>({
      // Converts the start just as the fare call does, so both describe the same leg to the
      // backend.
      query: ({ journeyId, body }) => post(url`/multimodal/extend/${journeyId}/leg?`, inBackendForm(body)),
      transformResponse: acknowledged,
    }),

    rideBookingRideBookingIdAddStopPost: build.mutation<APISuccess, ForBooking<EditLocation>>({
      query: ({ rideBookingId, body }) => post(url`/rideBooking/${rideBookingId}/addStop?`, body),
      transformResponse: acknowledged,
    }),
    rideBookingRideBookingIdEditStopPost: build.mutation<unknown, ForBooking<EditLocation>>({
      // The answer stays undecoded and is typed as unknown. That is enough for `changeTrip`, which
      // looks only at whether the call succeeded.
      query: ({ rideBookingId, body }) => post(url`/rideBooking/${rideBookingId}/editStop`, body),
    }),

    bookingBookingIdChangeServiceTierQuotesGet: build.query<GetQuotesRes, { bookingId: string }>({
      query: ({ bookingId }) => url`/booking/${bookingId}/changeServiceTier/quotes?`,
      transformResponse: answer(decodeGetQuotesRes),
      // Not cached, since the fares hold only for the trip as it is now.
      keepUnusedDataFor: 0,
    }),
    bookingBookingIdChangeServiceTierConfirmPost: build.mutation<
      APISuccess,
      { bookingId: string; body: TierChoice }
    >({
      // The `quoteId` is the id of an item from the quotes call above, so those quotes have to be
      // fetched first.
      query: ({ bookingId, body }) => post(url`/booking/${bookingId}/changeServiceTier/confirm?`, body),
      transformResponse: acknowledged,
    }),

    rideBookingRideBookingIdBetterDriverSearchPost: build.mutation<APISuccess, { rideBookingId: string }>({
      query: ({ rideBookingId }) => post(url`/rideBooking/${rideBookingId}/betterDriverSearch`),
      transformResponse: acknowledged,
    }),
  }),
});
