import { useEffect, useEffectEvent, useState } from 'react';
import { latestRun } from '@/app/async/latest-only';
import { quietly } from '@/app/async/quietly';
import { dispatch } from '@/app/store/store';
import { formatDistance } from '@/i18n/formats/distance';
import type { FollowedRide } from '../calls-for-help';
import { followRideApi } from '../follow-ride-api';

export interface FollowerTrip {
  /** The area of the destination. */
  destinationAdd?: string;
  distance?: string;
}

async function tripOf({ bookingId }: FollowedRide): Promise<FollowerTrip> {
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
 * Where the people who share their ride are going, by booking. A trip that doesn't load stays as it was known.
 */
export function useFollowerTrips(followers: readonly FollowedRide[]) {
  const [trips, setTrips] = useState<Record<string, FollowerTrip | undefined>>({});
  const [begin] = useState(latestRun);

  const callAPIAndSetData = useEffectEvent(async () => {
    const isLatest = begin();
    const found = await Promise.all(
      followers.map(follower => quietly('Error fetching booking details:', () => tripOf(follower))),
    );
    if (!isLatest()) return;
    setTrips(known =>
      Object.fromEntries(
        followers.map(({ bookingId }, i) => [bookingId, found[i] ?? known[bookingId] ?? {}]),
      ),
    );
  });
  // The list is asked for all the time while somebody needs help, and mostly names the same rides.
  const ids = followers.map(({ bookingId }) => bookingId).join();
  useEffect(() => void (ids && callAPIAndSetData()), [ids]);
  return trips;
}
