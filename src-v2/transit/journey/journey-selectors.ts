/*
 * Reads journeys out of the store by id, from their legs and status to the step of a running
 * cancellation. Most selectors go through one lookup that falls back to a blank journey, so
 * callers need no check for an unknown or missing id. Loading the module also registers the
 * journey slice and tells the telemetry how to find out whether a journey is under way.
 */
import { createSelector } from '@reduxjs/toolkit';
import { journeyProgress } from '@/app/analytics/telemetry/booking/journey-progress';
import type { Id } from '@/app/store/keyed-slice';
import type { AppState } from '@/app/store/store';
import { blankJourney, type JourneyRecord } from './journey-record';
import { isJourneyOver, journeyStageOf } from './journey-stage';
import './journey-slice';

/**
 * One shared object, so that an unknown id gives the same empty legs array on each call. A fresh
 * blank each time would look like a change to memoized selectors and to components that compare by
 * reference.
 */
const unknownJourney = blankJourney();

export const selectJourneyWithId = (state: AppState, id: Id): JourneyRecord | undefined =>
  state.journey[id ?? ''];

const selectJourney = (state: AppState, id: Id) => selectJourneyWithId(state, id) ?? unknownJourney;

export const selectJourneyLegs = (state: AppState, id: Id) => selectJourney(state, id).legs;
export const selectJourneyStatus = (state: AppState, id: Id) => selectJourney(state, id).status;

/** @public Screens add up the legs' fares today. */
export const selectJourneyEstimatedFare = createSelector(
  (state: AppState, id: Id) => selectJourney(state, id).estimatedMinFare,
  (state: AppState, id: Id) => selectJourney(state, id).estimatedMaxFare,
  (min, max) => [min, max] as const,
);

/**
 * Whether the backend has said so: without a connection, the last known status may be from before the start.
 */
export const selectIsJourneyOver = (state: AppState, id: Id) => isJourneyOver(selectJourneyStatus(state, id));

/**
 * A blank journey has '' as its creation time, which parses to NaN and would upset the sort. As 0
 * it goes last.
 */
const createdMs = (journey: JourneyRecord) => Date.parse(journey.createdAt) || 0;

/** The newest first. */
export const selectJourneysUnderWay = (state: AppState) =>
  Object.values(state.journey)
    .filter(({ status }) => journeyStageOf(status) === 'underWay')
    .sort((a, b) => createdMs(b) - createdMs(a));
journeyProgress.isUnderWay = state => selectJourneysUnderWay(state).length > 0;

const selectCancellation = (state: AppState, id: Id) => selectJourney(state, id).cancellationFlow;

export const selectCancellationStep = (state: AppState, id: Id) => selectCancellation(state, id).state.type;

/** @public The sheet tells each step apart today. */
export function selectIsCancellationActive(state: AppState, id: Id) {
  const { state: step, isLoading } = selectCancellation(state, id);
  return step.type === 'checking' || step.type === 'cancelling' || isLoading;
}

export function selectCancellationStatusData(state: AppState, id: Id) {
  const step = selectCancellation(state, id).state;
  // Only some steps carry data; for the others this gives undefined.
  return 'data' in step ? step.data : undefined;
}

export function selectCancellationError(state: AppState, id: Id) {
  const { state: step, error } = selectCancellation(state, id);
  // The message of a failed step goes before the flow's own error, which is null in a blank
  // journey.
  return step.type === 'error' ? step.message : error;
}
