import type { Pickup } from './pickup';
import type { LocationObject } from './places';

/** What the rider wishes for a trip, beside its places. It stays with the ride that comes of the search. */
export interface TripWishes extends Pick<Pickup, 'pickupFollowsRider'> {
  fareProductType: string | null;
  ambulanceServiceClicked: boolean;
  isPetRide: boolean;
  /** Seconds. */
  rideDuration: number;
  rentalDuration: number;
  /** Metres. */
  rentalDistance: number;
}

export const tripWishesOf = ({
  pickupFollowsRider,
  fareProductType,
  ambulanceServiceClicked,
  isPetRide,
  rideDuration,
  rentalDuration,
  rentalDistance,
}: TripWishes): TripWishes => ({
  pickupFollowsRider,
  fareProductType,
  ambulanceServiceClicked,
  isPetRide,
  rideDuration,
  rentalDuration,
  rentalDistance,
});

/** A trip that is to be searched for once more. */
export interface TripAgain extends Pickup, Partial<Omit<TripWishes, keyof Pickup>> {
  searchedStops: (LocationObject | null)[];
  /** When the rider wants to be back from a round trip. */
  dropTime?: string | null;
}
