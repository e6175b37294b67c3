import type { BatchConfig } from '@/api/entities/rides/rides';
import { logEvent } from '@/app/analytics/log-event';
import { quietly } from '@/app/async/quietly';
import type { BookingStatusAPIEntity } from '@/app/endpoints/booking-status';
import { answerOf } from '@/app/http/answer-of';
import { isUnanswered, mayGetThroughLater } from '@/app/http/api-error';
import { hear } from '@/app/http/heard';
import { changeRider } from '@/app/rider/change-rider';
import {
  selectActiveBookingIds,
  selectAwaitedBookingId,
  selectConfirmedEstimateId,
  selectSearchId,
} from '@/app/rider/user-selectors';
import { endDriverSearch, gotoSelectQuote, resetIds } from '@/app/session/booking-flow-actions';
import { BottomSheetStage } from '@/app/session/session-enums';
import { selectPickupTime } from '@/app/session/session-selectors';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { serverNow } from '@/app/time/each-second';
import { isBookingReallocated, isCancelledAtCost } from '@/booking/booking-kind';
import { bookingApi } from '@/booking/endpoints/booking-endpoints';
import { leaveSearch } from '@/places/search/steps/leave-search';
import { TripMode } from '../../search/pricing/pricing-item';
import { selectIsAutoAssign, selectSelectedPricingItems } from '../../search/record/search-selectors';
import { searchActions } from '../../search/record/search-slice';
import { selectIsSchedulable } from '../../search/time/use-schedule-ride';
import { leadToTicket } from '../booked/lead-to-ticket';
import { askFlowStatusBriefly } from '../flow-status/check-flow-status';
import { openFoundRide } from '../open-ride';
import { stopAsking } from './call-off';
import { endSearch } from './end-search';
import { estimateApi, type QuotesResultResponse } from './estimate-endpoints';
import { getLookingForRidesState, lookingForRidesActions } from './looking-for-rides-slice';
import { lostBookingIdsOf } from './lost-bookings';
import { isTimeUp } from './search-progress';
import { buildSearchSeed } from './search-seed';
import { keepSearchStart, searchStartOf } from './search-start';
import { type DriverSearchState, type PollResult, type SearchOutcome, startDriverSearch, step } from './step';
import { isValidQuote } from './valid-quotes';

const POLL_EVERY_MS = 1000;
/** So often the search asks what became of a request without an answer. */
const SETTLE_EVERY_MS = 2000;
/**
 * So many polls may be refused before the search ends without them. One that gets no answer never ends it.
 */
const REFUSED_POLLS = 10;
/** So often the backend is asked to call the drivers off. */
const CALL_OFFS = 4;

const fresh = { forceRefetch: true } as const;
const resultsOf = (estimateId: string) =>
  answerOf(dispatch(estimateApi.endpoints.estimateResults.initiate(estimateId, fresh)));
const statusOf = (bookingId: string) =>
  answerOf(dispatch(bookingApi.endpoints.getBookingStatus.initiate(bookingId, fresh)));

const hasValidQuote = (results?: QuotesResultResponse) =>
  !!results?.selectedQuotes?.selectedQuotes.some(quote => isValidQuote(quote));

/** The answer of a call; nothing when it failed. */
const ifAnswered = <T>(call: Promise<T>) => call.catch(() => undefined);

/** Times that had ended when drivers were asked are those of an earlier request for the same estimate. */
const isOfThisRequest = ({ batchingExpireAt }: BatchConfig, searchId: string | null) =>
  !(Date.parse(batchingExpireAt) <= (searchStartOf(searchId) ?? 0));

/**
 * Finds out what became of a request for a ride without an answer, and goes on from there. `ridesBefore` are
 * the bookings that the rider had already. Fails while nobody can tell.
 */
export type SettleRequest = (ridesBefore: readonly string[]) => Promise<void>;

/**
 * Looks for the driver of the search on screen until there is one or there will be none. The returned
 * function stops it; what is still being asked then counts no more.
 */
export function watchSearch(settleRequest: SettleRequest): () => void {
  const state = store.getState();
  const ridesBefore = selectActiveBookingIds(state);
  const searchId = selectSearchId(state);
  const [selectedPricingItem] = selectSelectedPricingItems(state);
  let estimateId = selectConfirmedEstimateId(state);
  // Without the option that was chosen, the booking tells: only at a fixed fare
  // is there one before its driver.
  const tripModeFor = (awaitedId: string | null) =>
    selectedPricingItem?.tripMode ??
    (awaitedId && !estimateId ? TripMode.StaticOffer : TripMode.DynamicOffer);
  let search = startDriverSearch(
    tripModeFor(selectAwaitedBookingId(state)),
    selectAwaitedBookingId(state),
    // The ride was asked for before its time, which may have come since.
    selectIsSchedulable(state) && selectPickupTime(state) !== null,
    lostBookingIdsOf(state),
  );
  let isOn = true;
  let refusedPolls = 0;
  let callOffs = 0;
  let isReallocated = false;
  let timer: ReturnType<typeof setTimeout> | undefined;

  if (searchStartOf(searchId) === undefined) keepSearchStart(searchId, serverNow());
  if (getLookingForRidesState().seed?.searchId !== searchId)
    dispatch(lookingForRidesActions.searchStarted(buildSearchSeed(state)));

  function noteResults({ selectedQuotes, batchConfig: batches }: QuotesResultResponse) {
    const batchConfig = batches && isOfThisRequest(batches, searchId) ? batches : undefined;
    if (batchConfig) keepSearchStart(searchId, Date.parse(batchConfig.batchingStartedAt));
    dispatch(lookingForRidesActions.searchAnswered({ batchConfig, quotes: selectedQuotes?.selectedQuotes }));
  }

  async function poll({ bookingId, tripMode }: DriverSearchState): Promise<PollResult> {
    const askedId = tripMode === TripMode.DynamicOffer && !bookingId ? estimateId : undefined;
    let isRefused = false;
    const noteFailure = (error: unknown) => {
      isRefused ||= !mayGetThroughLater(error);
      return undefined;
    };
    const [results, booking] = await Promise.all([
      askedId ? resultsOf(askedId).catch(noteFailure) : undefined,
      bookingId ? statusOf(bookingId).catch(noteFailure) : undefined,
    ]);
    const isComplete = (!askedId || !!results) && (!bookingId || !!booking);
    if (isComplete) refusedPolls = 0;
    else if (isRefused) refusedPolls++;
    // There is no more to be heard from a backend that goes on refusing.
    const isAnswered = isComplete || (isRefused && refusedPolls > REFUSED_POLLS);
    if (isOn && isAnswered) hear(`search ${searchId}`);
    // Drivers may be asked anew for a search from long ago. So its time is judged by
    // what the backend has just said.
    if (isOn && results) noteResults(results);
    return {
      results,
      booking,
      isComplete: isAnswered,
      isTimeUp: isTimeUp(searchId),
      hasOffers: !selectIsAutoAssign(store.getState(), searchId) && hasValidQuote(results),
    };
  }

  function noteReallocation({ id, bookingStatus }: BookingStatusAPIEntity) {
    const wasReallocated = isReallocated;
    isReallocated = isBookingReallocated(bookingStatus);
    if (isReallocated && !wasReallocated)
      logEvent('VR_USER_RIDE_REALLOCATED', { source: 'lfr_status_poll', bookingId: id });
  }

  function note({ booking }: PollResult, next: DriverSearchState) {
    if (booking) noteReallocation(booking);
    if (next.bookingId === search.bookingId) return;
    if (search.bookingId) {
      resetIds(search.bookingId);
      dispatch(searchActions.bookingLost({ id: searchId, payload: search.bookingId }));
    }
    changeRider.setAwaitedBookingId(next.bookingId);
  }

  /** Calls the drivers off and ends the search. False while the backend is to be asked once more. */
  async function commitSearchExpired(): Promise<boolean> {
    const stopped = await stopAsking(estimateId).catch(error => (isUnanswered(error) ? undefined : 'kept'));
    if (!isOn) return true;
    callOffs++;
    if (!stopped || (stopped !== 'done' && callOffs < CALL_OFFS)) return false;
    const flow = stopped === 'done' ? undefined : await ifAnswered(askFlowStatusBriefly());
    if (!isOn) return true;
    // Whoever can't be called off may still come.
    if (flow?.status === 'WAITING_FOR_DRIVER_OFFERS') {
      callOffs = 0;
      return false;
    }
    // A driver may come all the same, or the rider has another ride. The backend
    // is asked once it can be reached.
    dispatch(sessionActions.setRecallFlowStatus(true));
    endSearch({ type: 'expired' }, search.tripMode);
    return true;
  }

  /** Leads to the ticket of a ride for later. False when the backend has made it a ride for now. */
  async function endWithTicket(bookingId: string): Promise<boolean> {
    const isForLater = await leadToTicket(bookingId, selectedPricingItem?.fareBreakup);
    search = { ...search, isForLater };
    if (!isForLater) return false;
    endDriverSearch();
    leaveSearch('booked_for_later');
    return true;
  }

  /** Whether the booking that was lost last costs the rider something. */
  async function isLostAtCost(): Promise<boolean> {
    const bookingId = search.lostBookingIds.at(-1);
    if (!bookingId) return false;
    const asked = dispatch(bookingApi.endpoints.getBookingDetails.initiate(bookingId, { track: false }));
    const booking = await ifAnswered(asked.unwrap());
    return !!booking && isCancelledAtCost(booking);
  }

  /** True when the search is over. */
  async function settle(outcome: SearchOutcome): Promise<boolean> {
    switch (outcome.type) {
      case 'found':
        if (search.isForLater) return endWithTicket(outcome.bookingId);
        openFoundRide(outcome.bookingId, 'booking_status', search.tripMode === TripMode.RideOtp);
        return true;
      case 'offers':
        if (store.getState().session.bottomSheetStage === BottomSheetStage.LookingForRides)
          gotoSelectQuote(
            isTimeUp(searchId) ? 'searchExpired_revalidated_quotes' : 'gotoSelectQuote_quotesReceived',
          );
        return false;
      case 'expired':
        return commitSearchExpired();
      case 'cancelled': {
        const hasFee = await isLostAtCost();
        if (isOn) endSearch(outcome, search.tripMode, hasFee);
        return true;
      }
    }
  }

  /** Whether the search has an estimate or a booking. A search from another phone may lack both at first. */
  function isNamed(): boolean {
    // Its booking was cancelled, and the next look says what follows.
    if (search.isCancelled) return true;
    const now = store.getState();
    estimateId ??= selectConfirmedEstimateId(now);
    if (!estimateId && !search.bookingId) {
      const bookingId = selectAwaitedBookingId(now);
      search = { ...search, bookingId, tripMode: tripModeFor(bookingId) };
    }
    return !!estimateId || !!search.bookingId;
  }

  async function pollOn() {
    if (store.getState().session.appState === 'active') {
      if (!isNamed()) {
        await quietly('It isn’t known yet what became of a request:', () => settleRequest(ridesBefore));
        if (isOn) timer = setTimeout(pollOn, isNamed() ? 0 : SETTLE_EVERY_MS);
        return;
      }
      const polled = await poll(search);
      if (!isOn) return;
      const next = step(search, polled);
      note(polled, next.search);
      search = next.search;
      if (next.outcome && (await settle(next.outcome))) return;
      if (!isOn) return;
      if (next.pollAtOnce) return pollOn();
    }
    timer = setTimeout(pollOn, POLL_EVERY_MS);
  }

  void pollOn();
  return () => {
    isOn = false;
    clearTimeout(timer);
  };
}
