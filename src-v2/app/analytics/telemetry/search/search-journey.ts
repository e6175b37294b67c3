/*
 * Follows one search attempt at a time, from the rider's entry through the request and its steps
 * to the fares, and sends an event at the main points. All marks work on one shared current
 * attempt, which is open until its first outcome; a new entry closes an open one as abandoned. The
 * steps are only collected along the way and go out as durations with the rendered event. The app
 * shares the single journey made at the end, while tests can create their own.
 */
import { journeyEvents } from '../journey-event';
import { msBetween, newAttemptId, steadyNow } from '../steady-clock';
import { type SearchStep, stepDurations } from './search-steps';

/** Where the rider began a search. */
export const SearchEntrySource = {
  WhereAreYouGoing: 'where_are_you_going',
  OneClickRide: 'one_click_ride',
  Suggestion: 'suggestion',
  LocationMemoryOneClickSuggestion: 'location_memory_one_click_suggestion',
  RecentTrip: 'recent_trip',
  SavedLocation: 'saved_location',
  ServiceTile: 'service_tile',
  Shortcut: 'shortcut',
  DeepLink: 'deep_link',
  Other: 'other',
} as const;
export type SearchEntrySource = (typeof SearchEntrySource)[keyof typeof SearchEntrySource];

export const SearchOutcome = {
  EstimatesShown: 'estimates_shown',
  NoEstimates: 'no_estimates',
  Failed: 'failed',
  Abandoned: 'abandoned',
} as const;
export type SearchOutcome = (typeof SearchOutcome)[keyof typeof SearchOutcome];

/** One try to find a ride. It is open until it has an outcome. */
interface Attempt {
  id: string;
  entrySource?: SearchEntrySource;
  entrySourceRaw?: string;
  entryAt: number;
  /** False when the search began without an entry; then nothing is counted from it. */
  entryMarked: boolean;
  requestedAt?: number;
  /**
   * When each step was first reached, since the latest request.
   */
  steps: Map<SearchStep, number>;
  searchId?: string;
  renderedAt?: number;
  outcome?: SearchOutcome;
}

const emit = journeyEvents('searchJourney');

/** Follows the rider from the wish to go somewhere to the fares, one attempt at a time. */
export function createSearchJourney() {
  let current: Attempt | undefined;

  // Replaces the current attempt without a word, so an open one must be given its outcome first.
  const begin = (entry: Pick<Attempt, 'entrySource' | 'entrySourceRaw' | 'entryMarked'>): Attempt => {
    current = { id: newAttemptId(), ...entry, entryAt: steadyNow(), steps: new Map() };
    return current;
  };
  const sinceEntry = ({ entryMarked, entryAt }: Attempt, now: number) =>
    entryMarked ? msBetween(entryAt, now) : undefined;

  function markSearchOutcome(outcome: SearchOutcome, attemptId?: string) {
    // The first outcome stands. A caller that answers late can pass the id it was given, so that
    // its result doesn't end a newer attempt; without an id the current one is meant.
    if (!current || current.outcome || (attemptId && attemptId !== current.id)) return;
    const now = steadyNow();
    current.outcome = outcome;
    emit('VR_SEARCH_OUTCOME', {
      attempt_id: current.id,
      search_id: current.searchId,
      entry_source: current.entrySource,
      outcome,
      reached_request: current.requestedAt !== undefined,
      ms_since_request: msBetween(current.requestedAt, now),
      ms_total: sinceEntry(current, now),
    });
  }

  return {
    markSearchEntry(entrySource?: SearchEntrySource, entrySourceRaw?: string) {
      // Must come before the new attempt begins, or the outcome would be set on the new one. It
      // does nothing when the last attempt has already ended.
      markSearchOutcome(SearchOutcome.Abandoned);
      const { id } = begin({ entrySource, entrySourceRaw, entryMarked: true });
      emit('VR_SEARCH_ENTRY', {
        attempt_id: id,
        entry_source: entrySource,
        entry_source_raw: entrySourceRaw,
      });
    },

    markSearchRequested(search: { stopCount: number; fareProductType: string; syncSearch: boolean }): string {
      const attempt =
        current && !current.outcome
          ? current
          : begin({ entrySource: SearchEntrySource.Other, entryMarked: false });
      // An open attempt may be requested again, as on a retry. It keeps its id, but the time since
      // entry is told only for the first request.
      const isFirst = attempt.requestedAt === undefined;
      const now = steadyNow();
      attempt.requestedAt = now;
      // Steps of an earlier request lie before the new start and would give negative lengths, for
      // which no durations are told.
      attempt.steps.clear();
      emit('VR_RIDE_SEARCH_REQUESTED', {
        attempt_id: attempt.id,
        entry_source: attempt.entrySource,
        entry_source_raw: attempt.entrySourceRaw,
        ms_since_entry: isFirst ? sinceEntry(attempt, now) : undefined,
        stop_count: search.stopCount,
        fare_product_type: search.fareProductType,
        sync_search: search.syncSearch,
      });
      return attempt.id;
    },

    markSearchCreated(searchId?: string) {
      if (current && searchId) current.searchId = searchId;
    },

    markSearchStep(step: SearchStep) {
      // Steps count only between the request and the drawing or another outcome; marks outside
      // that span are dropped.
      if (current?.requestedAt === undefined || current.renderedAt !== undefined || current.outcome) return;
      if (!current.steps.has(step)) current.steps.set(step, steadyNow());
    },

    markEstimatesRendered({ searchId, estimateCount }: { searchId?: string; estimateCount: number }) {
      // An outcome doesn't stop this: fares drawn after a failure are still reported, but once per
      // attempt.
      if (!current || current.renderedAt !== undefined) return;
      const now = steadyNow();
      const { requestedAt, steps } = current;
      current.renderedAt = now;
      // Set before the outcome is sent below, so that both events carry the same search id.
      current.searchId = searchId ?? current.searchId;
      emit('VR_ESTIMATES_RENDERED', {
        attempt_id: current.id,
        search_id: current.searchId,
        entry_source: current.entrySource,
        ms_since_request: msBetween(requestedAt, now),
        ms_since_entry: sinceEntry(current, now),
        estimate_count: estimateCount,
        ...(requestedAt !== undefined && stepDurations(requestedAt, steps, now)),
      });
      // Sent last, so the outcome follows the rendered event. An outcome given earlier, such as
      // no_estimates, is kept.
      markSearchOutcome(SearchOutcome.EstimatesShown);
    },

    markSearchOutcome,
    /** Whether the rider has begun a search that was not sent yet. */
    hasPendingSearchEntry: () => !!current && current.requestedAt === undefined && !current.outcome,
    /** The latest attempt, also when it has ended. */
    currentSearchAttemptId: () => current?.id,
  };
}

const searchJourney = createSearchJourney();

/**
 * The functions reach their state by closure and not through "this", so they work when taken out
 * of the object.
 */
export const {
  markSearchEntry,
  markSearchRequested,
  markSearchCreated,
  markSearchStep,
  markEstimatesRendered,
  markSearchOutcome,
  hasPendingSearchEntry,
  currentSearchAttemptId,
} = searchJourney;
