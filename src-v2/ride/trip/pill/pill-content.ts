import type { RideStatus } from '../stage/ride-status';
import { stageTable } from '../stage/stage-table';

/** What the pill says of a ride; nothing when there is nothing to say. */
export function pillContentOf(stage: RideStatus, startCode?: string) {
  switch (stageTable[stage].pill) {
    case 'ARRIVED':
      return {
        kind: 'ARRIVED',
        labelTextKey: 'DriverArrivedExclaim',
        labelArgs: [{ type: 'TRANSLATION', key: 'DriverArrived' }],
        accessibilityLabelText: 'Driver arrived!',
        otpCode: startCode,
      } as const;
    case 'PICKUP':
      return {
        kind: 'PICKUP',
        labelTextKey: 'DriverOnTheWay',
        accessibilityLabelText: 'Driver on the way...',
      } as const;
    case 'IN_RIDE':
      return {
        kind: 'IN_RIDE',
        labelTextKey: 'RideInProgress',
        accessibilityLabelText: 'Ride in progress...',
      } as const;
    default:
      return undefined;
  }
}
export type PillContent = NonNullable<ReturnType<typeof pillContentOf>>;
