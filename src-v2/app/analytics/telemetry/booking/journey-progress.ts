import type { AppState } from '../../../store/store';

/**
 * Whether a journey by several means of transport is under way: its rides don't count as booking attempts.
 * `app` can't import the code of journeys, so that code sets this reader when it loads.
 */
export const journeyProgress = { isUnderWay: (_state: AppState): boolean => false };
