/*
 * Lists who shares a ride or a location with the rider, as rows in one card. Both lists come from
 * the store and are brought into the same row shape, rides first. A press opens the followRide
 * screen, in the mode that fits the kind of row.
 */
import { selectFollowers } from '@/app/rider/user-selectors';
import { navigate } from '@/app/routes/navigate';
import { selectSosFollowers } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { ContactAvatar } from '../contacts/ContactAvatar';
import { SafetyActionRows } from '../parts/SafetyActionRow';
import { SafetyCard } from '../parts/SafetyCard';
import type { Follower } from './follow-ride-api';
import { followTexts } from './follow-texts';

/** One row for each person who shares a ride or their location with the rider. */
export function SharedRides() {
  const followers = useAppSelector(selectFollowers) as Follower[];
  const sosFollowers = useAppSelector(selectSosFollowers);
  // A follower without a name or a bookingId gets no row, so the fallback to an empty name below
  // serves only the type.
  const rides = followers
    .filter(({ name, bookingId }) => name && bookingId)
    .map(follower => ({
      testID: 'home_shared_rides_book_now',
      name: follower.name ?? '',
      titleTextKey: followTexts.followerHaveSharedRideWithYou,
      onPress: () => navigate('followRide', { mode: 'RIDE', defaultFollower: follower }),
    }));
  const locations = sosFollowers.map(({ sosId, personName }) => ({
    testID: 'home_shared_location_book_now',
    name: personName,
    titleTextKey: followTexts.followerHaveSharedLocationWithYou,
    onPress: () => navigate('followRide', { mode: 'NONRIDE', sosId }),
  }));
  // The index runs over the joined list: after two rides, the first location has index 2.
  const rows = [...rides, ...locations].map(({ name, ...row }, index) => ({
    ...row,
    titleArgs: [name],
    icon: <ContactAvatar name={name} index={index} />,
  }));
  // Returns before the card, which would otherwise stand there as an empty frame.
  if (rows.length === 0) return null;
  return (
    <SafetyCard>
      <SafetyActionRows rows={rows} />
    </SafetyCard>
  );
}
