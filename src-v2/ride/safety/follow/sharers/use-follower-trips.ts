import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { quietly } from '@/app/async/quietly';
import { dispatch } from '@/app/store/store';
import { formatDistance } from '@/i18n/formats/distance';
import { type Follower, followRideApi } from '../follow-ride-api';

export interface FollowerTrip {
  /** The area of the destination. */
  destinationAdd?: string;
  distance?: string;
}

async function tripOf({ bookingId = '' }: Follower): Promise<FollowerTrip> {
  const asked = dispatch(followRideApi.endpoints.getFollowedBooking.initiate(bookingId, { track: false }));
  const { bookingDetails, estimatedDistance } = await asked.unwrap();
  const { contents } = bookingDetails;
  // A rental has no destination, but may have a stop.
  const end =
    'stopLocation' in contents
      ? contents.stopLocation
      : 'toLocation' in contents
        ? contents.toLocation
        : undefined;
  return {
    destinationAdd: end?.area ?? undefined,
    distance: estimatedDistance ? formatDistance(estimatedDistance) : undefined,
  };
}

/**
 * Where the people who share their ride are going, by booking. A trip that
 * doesn't load stays as it was known.
 */
export function useFollowerTrips(followers: readonly Follower[]) {
  const [trips, setTrips] = useState<Record<string, FollowerTrip | undefined>>({});
  const asked = useRef<readonly Follower[]>(undefined);

  async function callAPIAndSetData(followers: readonly Follower[]) {
    if (asked.current === followers) return;
    asked.current = followers;
    const found = await Promise.all(
      followers.map(follower => quietly('Error fetching booking details:', () => tripOf(follower))),
    );
    if (asked.current !== followers) return;
    asked.current = undefined;
    setTrips(known =>
      Object.fromEntries(
        followers.map(({ bookingId = '' }, i) => [bookingId, found[i] ?? known[bookingId] ?? {}]),
      ),
    );
  }
  const askAnew = useEffectEvent(callAPIAndSetData);
  useEffect(() => void askAnew(followers), [followers]);
  return trips;
}
