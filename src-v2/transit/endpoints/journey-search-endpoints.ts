/*
 * Searches for multi-leg journeys, prices a chosen one and reads its booking details. The search
 * builds its own payload and decodes its own answer, because it may have to fail before anything
 * is sent. The other two calls take a `journeyId` and both return the full journey record.
 */
import { readAnswer } from '@/api/codec/read-answer';
import { decodeMultimodalSearchResp, type MultimodalSearchResp } from '@/api/entities/transit/journey-search';
import { decodeJourneyInfoResp, type JourneyInfoResp } from '@/api/entities/transit/journeys';
import { url } from '@/app/http/address';
import { answer } from '@/app/http/answer';
import { api } from '@/app/http/api';
import {
  getRideSearchPayload,
  pickupTimeOf,
  type SearchOptions,
  type Trip,
} from '@/ride/search/request/ride-search-payload';

export interface JourneySearchRequest extends Trip, Pick<SearchOptions, 'publicTransport'> {
  /** How the railway knows this phone. */
  deviceID?: string;
}

/**
 * Shapes a local failure like a fetch error of RTK Query, so callers handle both alike. `as const`
 * keeps the status a literal, as that type demands.
 */
const failure = (error: string) => ({ error: { status: 'CUSTOM_ERROR', error } }) as const;

export const journeySearchApi = api.injectEndpoints({
  endpoints: build => ({
    /** Searches for journeys. Fails without a call when the origin or the destination is missing. */
    multimodalSearchPost: build.mutation<MultimodalSearchResp, { body: JourneySearchRequest }>({
      // `deviceID` is split off here so that it travels as a header and stays out of the search
      // payload.
      queryFn: async ({ body: { deviceID, ...trip } }, _api, _options, send) => {
        const body = getRideSearchPayload({ ...trip, pickupTime: pickupTimeOf(trip) });
        if (!body) return failure('The search lacks its origin or its destination');
        // Spreading an undefined or empty `deviceID` adds nothing, so the header is then absent.
        const headers = { initateJourney: 'true', ...(deviceID && { 'imei-number': deviceID }) };
        const { data, error } = await send({ url: '/multimodalSearch?', method: 'POST', headers, body });
        if (error) return { error };
        const found = readAnswer(decodeMultimodalSearchResp, data);
        // An answer that can't be decoded becomes an error with the decoder's reason, instead of
        // reaching the caller half read.
        return found.ok ? { data: found.value } : failure(found.reason);
      },
    }),

    /** Prices one of a search's journeys. */
    multimodalJourneyIdInitiatePost: build.mutation<JourneyInfoResp, { journeyId: string }>({
      query: ({ journeyId }) => ({ url: url`/multimodal/${journeyId}/initiate?`, method: 'POST', body: {} }),
      transformResponse: answer(decodeJourneyInfoResp),
    }),

    multimodalJourneyIdBookingInfoGet: build.mutation<JourneyInfoResp, { journeyId: string }>({
      // Though it is a GET, it is a mutation: it runs when triggered and asks the backend each
      // time, with no cached answer per journey.
      query: ({ journeyId }) => ({ url: url`/multimodal/${journeyId}/booking/info?`, method: 'GET' }),
      transformResponse: answer(decodeJourneyInfoResp),
    }),
  }),
});

/** @public Each call also has its hook, for the next screen that needs one. */
export const {
  useMultimodalSearchPostMutation,
  useMultimodalJourneyIdInitiatePostMutation,
  useMultimodalJourneyIdBookingInfoGetMutation,
} = journeySearchApi;
