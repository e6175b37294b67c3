import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { quietly } from '@/app/async/quietly';
import { dispatch } from '@/app/store/store';
import { formatDistance } from '@/i18n/formats/distance';
import { type Follower, followRideApi } from '../follow-ride-api';
import { FollowRideSosOptions, followRideSosStatusOf } from '../follow-status';

export interface FollowerTrip {
  /** The area of the destination. */
  destinationAdd?: string;
  distance?: string;
  needsHelp?: boolean;
}

async function tripOf({ bookingId = '' }: Follower): Promise<FollowerTrip> {
  const asked = dispatch(followRideApi.endpoints.getFollowedBooking.initiate(bookingId, { track: false }));
  const { bookingDetails, estimatedDistance, sosStatus } = await asked.unwrap();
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
    needsHelp: followRideSosStatusOf(sosStatus) === FollowRideSosOptions.TRIGGERED,
  };
}

/**
 * Where the people who share their ride are going, and whether they need help. Of a trip that doesn't load, nothing is known.
 * Each answer about who shares a ride, as after a friend's SOS, is a new list, for which they are asked about anew.
 */
export function useFollowerTrips(followers: readonly Follower[]) {
  const [trips, setTrips] = useState<Record<string, FollowerTrip | undefined>>({});
  const isLoading = useRef(false);

  async function callAPIAndSetData(followers: readonly Follower[]) {
    if (isLoading.current) return;
    isLoading.current = true;
    const found = await Promise.all(
      followers.map(follower => quietly('Error fetching booking details:', () => tripOf(follower))),
    );
    setTrips(Object.fromEntries(followers.map(({ bookingId = '' }, i) => [bookingId, found[i] ?? {}])));
    isLoading.current = false;
  }
  const askAnew = useEffectEvent(callAPIAndSetData);
  useEffect(() => void askAnew(followers), [followers]);
  return { trips, callAPIAndSetData };
}
