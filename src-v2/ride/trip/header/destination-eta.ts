import { RideStatus } from '../../stage/ride-status';
import { isStageInGroup } from '../../stage/stage-table';

const destinationStages: readonly RideStatus[] = [RideStatus.RIDE_STARTED, RideStatus.BRIDGE_TO_DESTINATION];

/** The minutes to the destination, while that is where the ride goes next. */
export const deriveDisplayDestinationEta = (isWanted: boolean, stage: RideStatus, minutes?: number) =>
  isWanted && isStageInGroup(stage, destinationStages) && minutes !== undefined && minutes > 0
    ? minutes
    : undefined;
