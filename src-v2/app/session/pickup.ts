import type { LocationObject } from './places';

/** Where the trip begins, and how that was chosen: neither is set, kept or put back without the other. */
export interface Pickup {
  searchedSource: LocationObject | null;
  /** The pickup is where the rider is, also when they move on. Else somebody has chosen it. */
  pickupFollowsRider: boolean;
}

export const pickupOf = ({ searchedSource, pickupFollowsRider }: Pickup): Pickup => ({
  searchedSource,
  pickupFollowsRider,
});
