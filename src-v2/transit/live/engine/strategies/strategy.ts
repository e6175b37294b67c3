import { type LiveJourneyLeg, withRealTime } from '../../../journey/live-leg';
import type { StrategyContext, StrategyVerdict } from '../checks/verdicts';

/**
 * One situation that a rider can be in. `verify` tells whether the fixes
 * confirm it, and `update` returns the leg as it is in that situation.
 */
export interface LegStateStrategy {
  verify(context: StrategyContext): StrategyVerdict;
  update(context: StrategyContext): LiveJourneyLeg;
  /** How far the rider is from where it takes place. */
  metresOff(leg: LiveJourneyLeg): number;
}

export const withWayToGo = (leg: LiveJourneyLeg, { distance, time }: { distance: number; time: number }) =>
  withRealTime(
    { ...leg, distanceValue: Math.round(distance) },
    { destinationStopETAInMinutes: Math.round(time / 60) },
  );
