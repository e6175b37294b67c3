/*
 * Watches API calls and bottom sheet changes as they pass through the store, and turns them into
 * marks on `bookingJourney` and `bootJourney`. A pending confirm can open an attempt; when the
 * call settles, its request id leads back to that attempt through the module's maps. The handlers
 * run after `next`, so they see the reduced state. What they throw is logged and doesn't reach the
 * dispatcher.
 */
import type { Middleware } from '@reduxjs/toolkit';
import { fieldsOf } from '@/api/codec/decoder';
import { logger } from '../../../log/logger';
import { selectSearchId } from '../../../rider/user-selectors';
import '../../../rider/user-slice';
import type { BottomSheetStage } from '../../../session/session-enums';
import { sessionActions } from '../../../session/session-slice';
import type { AppState } from '../../../store/store';
import { bootJourney, flowStatusLabel } from '../boot/boot-journey';
import { BootOutcome } from '../boot/boot-marks';
import { type CallAction, readCallAction, textOf } from '../cache-actions';
import { bookingJourney } from './booking-journey';
import { journeyProgress } from './journey-progress';

const tripModes: Readonly<Record<string, string>> = {
  postSelect2: 'dynamic_offer',
  rideSearchQuotesQuoteIdConfirmPost: 'quote_confirm',
};
const searchingStages: readonly BottomSheetStage[] = [
  'LookingForRides',
  'RetryBoostedSearch',
  'SelectQuote',
  'SearchErrorStates',
];
const confirmStages: readonly BottomSheetStage[] = ['ChooseRide', 'ChooseTripMode', ...searchingStages];
const stagesAfterSearching: readonly BottomSheetStage[] = ['ChooseRide', 'Home'];

/**
 * Links a confirm request to the attempt it opened, so that a late answer is credited to that
 * attempt and not to whichever is open by then.
 */
const attemptIdByRequest = new Map<string, string>();
/** Quotes confirmed within an attempt that was open already. */
const followUps = new Set<string>();
const profileStartByRequest = new Map<string, number>();

/**
 * Reads and removes in one step, so an entry is used once at most and settled requests don't pile
 * up in the map.
 */
function take<T>(from: Map<string, T>, key: string): T | undefined {
  const value = from.get(key);
  from.delete(key);
  return value;
}

/** The value inside an answer that is still the result of a decoder, else the answer itself. */
const answerOf = (payload: unknown) => {
  // `{ ok: true, value: { bookingId: 'b1' } }` and `{ bookingId: 'b1' }` both lead to the fields
  // that hold 'b1'.
  const fields = fieldsOf(payload);
  return 'ok' in fields ? fieldsOf(fields.value) : fields;
};

function confirm({ endpoint, requestId, originalArgs }: CallAction, tripMode: string, state: AppState) {
  if (!requestId) return;
  const stage = state.session.bottomSheetStage;
  const isQuote = endpoint === 'rideSearchQuotesQuoteIdConfirmPost';
  // Picking a quote while an attempt is open continues that attempt. Calling `markConfirmed` here
  // would end it as superseded, so the request is only remembered, for the booking id in its
  // answer.
  if (isQuote && stage === 'SelectQuote' && bookingJourney.openAttemptId()) {
    followUps.add(requestId);
    return;
  }
  // A confirm from another stage, or during a journey by several means of transport, opens no
  // attempt. With no entry in the map, `settleConfirm` ignores its answer as well.
  if (!confirmStages.includes(stage) || journeyProgress.isUnderWay(state)) return;
  const { estimateId, quoteId } = fieldsOf(originalArgs);
  const attemptId = bookingJourney.markConfirmed({
    searchId: selectSearchId(state) ?? undefined,
    estimateId: textOf(estimateId) ?? textOf(quoteId),
    tripMode,
  });
  attemptIdByRequest.set(requestId, attemptId);
}

function settleConfirm({ requestId = '', payload }: CallAction, isOk: boolean) {
  const bookingId = isOk ? textOf(answerOf(payload).bookingId) : undefined;
  // A follow-up that fails has no booking id, so it leaves the open attempt as it was and reports
  // no select result.
  if (followUps.delete(requestId)) {
    if (bookingId) bookingJourney.markBookingIdReceived(bookingId);
    return;
  }
  const attemptId = take(attemptIdByRequest, requestId);
  if (attemptId) bookingJourney.markSelectResult(attemptId, isOk, bookingId);
}

function settleFlowStatus({ payload }: CallAction, isOk: boolean) {
  // A fulfilled call can still carry a decoder result with `ok: false`, which counts as an error.
  // An answer that was decoded but has no label becomes 'unknown' instead.
  const isDecoded = isOk && fieldsOf(payload).ok !== false;
  const label = isDecoded ? (flowStatusLabel(answerOf(payload)) ?? 'unknown') : 'error';
  if (!isDecoded) bootJourney.noteBootFallback(BootOutcome.ErrorFallback);
  bootJourney.noteFlowStatusResolved(label, Date.now());
}

function onPending(call: CallAction, state: AppState) {
  const tripMode = tripModes[call.endpoint];
  if (tripMode) confirm(call, tripMode, state);
  else if (call.endpoint === 'knowYourDriverRideIdGet' && call.requestId)
    profileStartByRequest.set(call.requestId, Date.now());
  else if (call.endpoint === 'flowStatus') bootJourney.noteFlowStatusCheck(false, Date.now());
}

function onSettled(call: CallAction, isOk: boolean) {
  const { endpoint, requestId = '', payload, originalArgs } = call;
  if (tripModes[endpoint]) return settleConfirm(call, isOk);
  switch (endpoint) {
    case 'flowStatus':
      return settleFlowStatus(call, isOk);
    case 'knowYourDriverRideIdGet': {
      // Without a remembered start the latency stays undefined, while the load itself is still
      // passed on.
      const start = take(profileStartByRequest, requestId);
      return bookingJourney.markDriverProfileLoaded(
        isOk,
        start === undefined ? undefined : Date.now() - start,
      );
    }
    case 'estimateResults': {
      const bookingId = isOk && textOf(answerOf(payload).bookingIdV2);
      if (bookingId) bookingJourney.markBookingIdReceived(bookingId);
      return;
    }
    case 'getBookingStatus':
    case 'getBookingStatusById':
      // The id comes from the call's arguments. If `textOf` finds none there, `markCancelled` ends
      // whichever attempt is open.
      if (isOk && answerOf(payload).bookingStatus === 'CANCELLED')
        bookingJourney.markCancelled(textOf(originalArgs));
  }
}

/** Feeds the booking journey, and the report of the start, from the calls that the app makes anyway. */
export const bookingJourneyLogger: Middleware = store => next => action => {
  const state = () => store.getState() as AppState;
  const isStageChange = sessionActions.setBottomSheetStage.match(action);
  // Has to be read before `next`, because the reducer replaces the stage that the rider is
  // leaving.
  const before = isStageChange ? state().session.bottomSheetStage : undefined;
  const result = next(action);
  try {
    if (isStageChange) {
      // From 'LookingForRides' to 'Home' the search counts as left. From 'LookingForRides' to
      // 'SelectQuote' it goes on, since that stage isn't among those after searching.
      const wasSearching = !!before && searchingStages.includes(before);
      if (wasSearching && stagesAfterSearching.includes(action.payload.stage))
        bookingJourney.markSearchingLeft();
      return result;
    }
    const call = readCallAction(action);
    if (call?.phase === 'pending') onPending(call, state());
    else if (call && !call.wasSkipped) onSettled(call, call.phase === 'fulfilled');
  } catch (error) {
    logger.error('[bookingJourneyLogger] failed to track action', error);
  }
  return result;
};
