import type { AppState } from '../../../store/store';

/**
 * Whether a journey by several means of transport is under way; its rides are no bookings of their own. Journeys live
 * on a higher floor, so they put their reader in here when they load.
 */
export const journeyProgress = { isUnderWay: (_state: AppState): boolean => false };
