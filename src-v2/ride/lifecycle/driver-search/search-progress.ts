import type { BatchConfig } from '@/api/entities/rides/rides';
import { SEARCH_KEPT_MS } from '@/app/session/goto-stage';
import { serverNow } from '@/app/time/each-second';
import { RIDE_SEARCH_TIME } from '@/config/shared-constants';
import { getLookingForRidesState } from './looking-for-rides-slice';
import { searchStartOf } from './search-start';

/** Answers may take this much longer than the backend plans. */
export const BUFFER_TIME_MS = 15_000;
/** What each of the three phases adds to the bar. */
export const SPLIT_PERCENT = 33.3;
/** The first drivers are asked quickly, the last ones slowly. */
const PHASE_SHARES = [0.15, 0.35, 0.5] as const;

interface SearchTimes {
  batchConfig?: BatchConfig;
  now: number;
  /** When drivers were first asked, as far as the app knows. */
  start?: number;
}

/** How far a search for a driver is. All times are in milliseconds, unless their name says otherwise. */
export interface SearchProgress {
  startTime: number;
  batchingDuration: number;
  /** Negative when the search should have ended already. */
  remainingTime: number;
  escalatedTimeSeconds: number;
  /** Points of the bar, from 0 to 99.9. */
  completedProgress: number;
  firstPhaseDuration: number;
  secondPhaseDuration: number;
  thirdPhaseDuration: number;
  shouldPersistStartTime: boolean;
}

export function computeSearchProgress({ batchConfig, now, start }: SearchTimes): SearchProgress {
  const startTime = batchConfig ? Date.parse(batchConfig.batchingStartedAt) : (start ?? now);
  const batchingTime = batchConfig
    ? batchConfig.batchTime * batchConfig.totalBatches * 1000
    : RIDE_SEARCH_TIME;
  const batchingDuration = batchingTime + BUFFER_TIME_MS;
  const end = batchConfig ? Date.parse(batchConfig.batchingExpireAt) : startTime + batchingDuration;
  const remainingTime = end + BUFFER_TIME_MS - now;

  let elapsed = now - startTime;
  let completedProgress = 0;
  const left = PHASE_SHARES.map(share => {
    const duration = share * batchingDuration;
    const spent = Math.min(elapsed, duration);
    elapsed -= spent;
    completedProgress += (spent / duration) * SPLIT_PERCENT;
    return duration - spent;
  });
  const [firstPhaseDuration = 0, secondPhaseDuration = 0, thirdPhaseDuration = 0] = left;
  return {
    startTime,
    batchingDuration,
    remainingTime,
    escalatedTimeSeconds: (batchingDuration - remainingTime) / 1000,
    completedProgress,
    firstPhaseDuration,
    secondPhaseDuration,
    thirdPhaseDuration,
    shouldPersistStartTime: batchConfig !== undefined,
  };
}

function remainingTimeOf(searchId: string | null, now: number) {
  const { batchConfig } = getLookingForRidesState();
  return computeSearchProgress({ batchConfig, now, start: searchStartOf(searchId) }).remainingTime;
}

/** Whether the drivers who were asked for a search should have answered by now. */
export const isTimeUp = (searchId: string | null, now = serverNow()) =>
  // A time that can't be read must not keep the search going for ever.
  !(remainingTimeOf(searchId, now) > 0);

/**
 * Whether they should have answered so long ago that the rider wants another trip by now, as after a night.
 */
export const isSearchLongOver = (searchId: string | null) =>
  remainingTimeOf(searchId, serverNow()) < -SEARCH_KEPT_MS;
