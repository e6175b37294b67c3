/*
 * Sends a ride search to the backend, fetches its results and prices a nearby pickup or drop, as
 * endpoints added to the shared `api`. A search is announced as requested before its answer is
 * awaited, and then ends as created or aborted in the store. Its options reach the record through
 * `applySearchResults`, either at once, when the first answer already holds results, or from the
 * later results query. Failures end up in `searchError` and in flags of the session, while a
 * cancelled request raises neither.
 */
import {
  decodeGetQuotesRes,
  decodeSearchResp,
  decodeSuggestedEstimatesAPIEntity,
  type GetQuotesRes,
  type SearchResp,
  type SuggestedEstimatesAPIEntity,
} from '@/api/entities/rides/ride-search';
import {
  markSearchCreated,
  markSearchOutcome,
  markSearchRequested,
  markSearchStep,
  SearchOutcome,
} from '@/app/analytics/telemetry/search/search-journey';
import { SearchStep } from '@/app/analytics/telemetry/search/search-steps';
import { watched } from '@/app/async/watched';
import { url } from '@/app/http/address';
import { answer } from '@/app/http/answer';
import { api } from '@/app/http/api';
import { logger } from '@/app/log/logger';
import { selectToken } from '@/app/rider/auth-slice';
import { selectRider, selectSearchesInUse, selectSearchId } from '@/app/rider/user-selectors';
import { forgetSearch } from '@/app/session/booking-flow-actions';
import type { LatLong } from '@/app/session/places';
import { sessionActions } from '@/app/session/session-slice';
import type { AppState } from '@/app/store/store';
import { getTranslationString } from '@/i18n/translate';
import { rideSearchAborted, rideSearchCreated, rideSearchRequested } from '../record/ride-search-actions';
import { selectPricingItems, selectSearch } from '../record/search-selectors';
import { searchActions } from '../record/search-slice';
import { applySearchResults } from './apply-search-results';
import type { SourceType } from './process-pricing-items';
import { chosenBefore, searchSeedOf } from './repeated-choice';
import { getRideSearchPayload, pickupTimeOf, type SearchOptions, type Trip } from './ride-search-payload';
import { tripKeyOf } from './trip-key';

export interface RideSearchArgs extends Trip, SearchOptions {
  /** Asks for the first results in the answer to the search itself. */
  enableSyncSearch?: boolean;
  /**
   * When left out, vehicles with and without air conditioning are both kept.
   */
  sourceType?: SourceType;
}

interface SearchResultsArgs {
  searchId: string;
  toastMessage: string;
  sourceType?: SourceType;
  /** The ride options are known; only suggestions to walk a little are still coming. */
  alternatesOnly?: boolean;
}

/**
 * The first match wins: a trip marked both intercity and ambulance is reported as INTERCITY, and
 * one with no mark at all as RENTAL.
 */
const productName = ({ isInterCity, isAmbulance, isFareProductOneway }: Trip) => {
  if (isInterCity) return 'INTERCITY';
  if (isAmbulance) return 'AMBULANCE';
  return isFareProductOneway ? 'ONEWAY' : 'RENTAL';
};

/**
 * A failed request rejects with an object that wraps the cause in `error`. Anything else thrown
 * gives undefined here, hence the `?? failure` of the callers.
 */
const errorOf = (failure: unknown) => (failure as { error?: unknown } | undefined)?.error;
/**
 * Looks at the value itself and one level below it, as the abort may come bare or wrapped.
 */
const isAborted = (error: unknown) =>
  [error, errorOf(error)].some(cause => (cause as { name?: string } | undefined)?.name === 'AbortError');
/**
 * Falls back to an empty text, so that callers can search it without a check.
 */
const messageOf = (error: unknown) =>
  (error as { data?: { errorMessage?: string } } | undefined)?.data?.errorMessage ?? '';

/** Why the last search or its results failed. */
export const searchError = watched<unknown>(undefined);

export const rideSearchApi = api.injectEndpoints({
  endpoints: build => ({
    search: build.mutation<SearchResp, RideSearchArgs>({
      query: args => ({
        url: args.enableSyncSearch ? '/rideSearch?enableSyncSearch=true' : '/rideSearch',
        method: 'POST',
        body: getRideSearchPayload({ ...args, pickupTime: pickupTimeOf(args) }),
      }),
      extraOptions: {
        onFetchStart: () => markSearchStep(SearchStep.FetchStarted),
        onFetchResponse: () => markSearchStep(SearchStep.ResponseReceived),
      },
      transformResponse(body) {
        // Decoding is timed apart from the network: the steps around it show which of the two was
        // slow.
        markSearchStep(SearchStep.DecodeStarted);
        const response = answer(decodeSearchResp)(body);
        markSearchStep(SearchStep.DecodeFinished);
        return response;
      },
      invalidatesTags: [{ type: 'RideBookingList', id: 'LIST' }],

      async onQueryStarted(args, { dispatch, getState, requestId, queryFulfilled }) {
        const state = getState as () => AppState;
        const userToken = selectToken(state());
        // Comes before the wait, since the catch block compares this `requestId` with the pending
        // one to learn whether the rider still awaits this very request.
        dispatch(rideSearchRequested({ userToken, requestId }));
        dispatch(sessionActions.setSearchFailed(false));
        dispatch(sessionActions.setSystemError(false));
        const attempt = markSearchRequested({
          stopCount: args.stops.length,
          fareProductType: productName(args),
          syncSearch: args.enableSyncSearch ?? false,
        });
        try {
          const { data: searchResponse } = await queryFulfilled;
          const { searchId, results } = searchResponse;
          const tripKey = tripKeyOf(args);
          markSearchStep(SearchStep.ResultsReceived);
          // This and the seed are looked up through `searchIdBeforeRequest`, so they are read
          // before the new search is recorded.
          const wantedOffers = chosenBefore(state(), tripKey);
          const seedPreferences = searchSeedOf(state());
          dispatch(
            rideSearchCreated({
              userToken,
              searchResponse,
              tripKey,
              wantedOffers,
              seedPreferences,
              searchesInUse: selectSearchesInUse(state()),
            }),
          );
          markSearchCreated(searchId);
          // Without results in the answer the search merely exists, and its options have to come
          // from the `searchResults` query.
          if (!results) return;
          const onPrepared = () => markSearchStep(SearchStep.CardsPrepared);
          const toastMessage = getTranslationString('VehicleNotAvailableNow');
          const options = { searchId, toastMessage, sourceType: args.sourceType, onPrepared };
          // Gets the state as a function, not as a snapshot, because it must find the record that
          // was created just above.
          applySearchResults(results, options, { getState: state, dispatch });
          markSearchStep(SearchStep.ResultsSaved);
        } catch (failure) {
          // The backend may have led the rider to a search for a driver meanwhile.
          const isAwaited = selectRider(state()).pendingSearchRequestId === requestId;
          // Makes the earlier search the current one again, if there was any.
          dispatch(rideSearchAborted({ userToken, requestId }));
          const error = errorOf(failure) ?? failure;
          // A cancelled search has still been taken back by `rideSearchAborted`, but the rider is
          // shown no failure for it.
          if (isAborted(error)) {
            markSearchOutcome(SearchOutcome.Abandoned, attempt);
            return;
          }
          logger.info('xyz Search API failed: ', error);
          // The fares of that search are for another time or place, and must not be booked for this trip.
          if (isAwaited && selectSearchId(state()) && selectSearch(state()).tripKey !== tripKeyOf(args))
            forgetSearch();
          // This refusal is recognised only by the backend's wording, so a changed text would
          // count as an ordinary failure. It sets the system error in addition to the failed flag.
          const isTimeRefused = messageOf(error).includes('Ride time should only be future time');
          if (isTimeRefused) dispatch(sessionActions.setSystemError(true));
          // Set before the flag, so that whatever reacts to the flag already finds the cause.
          searchError.set(error);
          dispatch(sessionActions.setSearchFailed(true));
          // While this flag stands, `searchSeedOf` copies the offer and preferences of the earlier
          // search, so a failed renewal must not leave it on for the next one.
          dispatch(sessionActions.setRetrySearch(false));
          markSearchOutcome(SearchOutcome.Failed, attempt);
        }
      },
    }),

    searchResults: build.query<{ data: GetQuotesRes; apiTime: number }, SearchResultsArgs>({
      query: ({ searchId }) => url`/rideSearch/${searchId}/results?allowMultiple=true`,
      keepUnusedDataFor: 0,
      // The time of arrival makes the outer object new even when a later answer brings the same
      // results.
      transformResponse: body => ({ data: answer(decodeGetQuotesRes)(body), apiTime: Date.now() }),
      async onQueryStarted({ searchId, alternatesOnly, ...options }, { dispatch, getState, queryFulfilled }) {
        const state = getState as () => AppState;
        /** Notes a failure only while there are no options: later answers merely add to those on screen. */
        const setFailed = (hasFailed: boolean) => {
          // With no options yet the flag follows the outcome; with three on screen, a failed
          // refresh leaves it untouched.
          if (selectPricingItems(state(), searchId).length === 0)
            dispatch(sessionActions.setSearchFailed(hasFailed));
        };
        try {
          const { data: results } = (await queryFulfilled).data;
          const { alternateSuggestions } = results;
          if (!alternatesOnly) {
            // Must precede `applySearchResults`: once that has stored options, `setFailed` does
            // nothing and an earlier failure would stay on.
            setFailed(false);
            applySearchResults(results, { searchId, ...options }, { getState: state, dispatch });
          } else if (alternateSuggestions) {
            // Only the suggestions are replaced here; the options and the rider's selection stay
            // as they are. An answer without suggestions changes nothing.
            dispatch(searchActions.setAlternateSuggestions({ id: searchId, payload: alternateSuggestions }));
          }
        } catch (failure) {
          const error = errorOf(failure) ?? failure;
          if (isAborted(error)) return;
          logger.info('Search Results API failed: ', error);
          // Missing suggestions don't make the search a failure, so they are only logged.
          if (alternatesOnly) return;
          searchError.set(error);
          setFailed(true);
        }
      },
    }),

    /** What the same ride costs from or to a point that is a short walk away. */
    suggestedFare: build.mutation<
      SuggestedEstimatesAPIEntity,
      { parentSearchId: string; suggestedPickup?: LatLong; suggestedDrop?: LatLong }
    >({
      // The fare isn't written to any search record here; it goes back to the caller alone.
      query: body => ({ url: '/rideSearch/suggestedFare', method: 'POST', body }),
      transformResponse: answer(decodeSuggestedEstimatesAPIEntity),
    }),
  }),
});
