import { RideStatus } from '../stage/ride-status';

const destinationStages: readonly RideStatus[] = [RideStatus.RIDE_STARTED, RideStatus.BRIDGE_TO_DESTINATION];

/** The minutes to the destination, while that is where the ride goes next. */
export const deriveDisplayDestinationEta = (isWanted: boolean, stage: RideStatus, minutes?: number) =>
  isWanted && destinationStages.includes(stage) && minutes !== undefined && minutes > 0 ? minutes : undefined;
