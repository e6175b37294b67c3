/*
 * Draws home's cards for whoever shares a ride or a location with the rider or calls for help, and
 * the sheet that lists them. Selectors give three lists from the store: friends in need, followed
 * rides and sharers of a location. A lone ride opens straight from its card, while several share
 * one card that opens the sheet. A row of the sheet dismisses it before it navigates.
 */
import { useRef } from 'react';
import { View } from 'react-native';
import { shallowEqual } from 'react-redux';
import { useAppSelector } from '@/app/store/hooks';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { ActivityCard } from '@/design/lists/ActivityCard';
import { PopUpModal } from '@/design/sheet/PopUpModal';
import type { SheetHandle } from '@/design/sheet/shared-refs/refs-context';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { bannerTexts } from '../../../banners/banner-texts';
import {
  type FollowedRide,
  type FriendInNeed,
  selectFollowedRides,
  selectFriend,
  selectFriendsInNeed,
} from '../calls-for-help';
import { followLocation, followRide } from '../open-followed';
import { selectSharers } from '../safe-follower';
import { MultipleSharedRides, SingleSharedRide, SingleSosFollower } from './SharerCards';
import { SingleSharedRideDesc, SingleSosFollowerDesc } from './SharerRows';
import { sharerTexts as texts } from './sharer-texts';
import { useFollowerTrips } from './use-follower-trips';

const MIN_HEIGHT = 300;

interface SharedRideRowsProps {
  followers: readonly FollowedRide[];
  inNeed: readonly FriendInNeed[];
  /** How many rows stand above. */
  after: number;
  onChoose(follower: FollowedRide): void;
}

/**
 * Matches by booking and not by person: a friend with two rides is marked only in the one from
 * which they call.
 */
const isIn = (list: readonly FriendInNeed[], ride: FollowedRide) =>
  list.some(({ bookingId }) => bookingId === ride.bookingId);

function SharedRideRows({ followers, inNeed, after, onChoose }: SharedRideRowsProps) {
  const trips = useFollowerTrips(followers);
  // Counts on from the rows above, since the index picks the badge's colour: below two sharers of
  // a location the first ride gets 2.
  return followers.map((follower, index) => (
    <SingleSharedRideDesc
      key={follower.bookingId}
      follower={follower}
      needsHelp={isIn(inNeed, follower)}
      trip={trips[follower.bookingId]}
      index={after + index}
      onPress={() => onChoose(follower)}
    />
  ));
}

/** Somebody has called for help, and no booking has told yet in which ride. */
function CallForHelp({ personId }: { personId: string }) {
  const friend = useAppSelector(state => selectFriend(state, personId), shallowEqual);
  // The page is opened by person alone, as there is no booking to give it yet.
  return (
    <ActivityCard
      testID="home_ride_in_need"
      activityStatus="needsHelp"
      titleTextKey={friend.name ? texts.NameNeedsHelp : bannerTexts.SOSTriggeredTakeActionsIfNeeded}
      titleArgs={[friend.name]}
      onPress={() => followRide({ personId })}
    />
  );
}

/**
 * A card for each person who shares their location, and one for the rides: it
 * leads to the ride, or to a list.
 */
export function SharedRides() {
  const theme = useTheme();
  const { bottom } = useSafeAreaInsets();
  const sheet = useRef<SheetHandle>(null);
  const inNeed = useAppSelector(selectFriendsInNeed);
  // A ride whose friend has no name yet is left out, unless its booking is in need. The filter
  // makes a new array at each render; useFollowerTrips bears that, as its effect depends on the
  // joined booking ids.
  const followers = useAppSelector(selectFollowedRides, shallowEqual).filter(
    ride => ride.name || isIn(inNeed, ride),
  );
  // One ride in need is enough to turn the card for all of them into a call for help.
  const needsHelp = followers.some(ride => isIn(inNeed, ride));
  const sosFollowers = useAppSelector(selectSharers, shallowEqual);
  const [first] = followers;

  // Gives a press handler and does nothing by itself, which is why `onChoose` below has to call
  // the result at once.
  const leave = (open: () => void) => () => {
    sheet.current?.dismiss();
    open();
  };
  // Friends in need with a booking are left to the ride cards and those with an SOS id to the
  // sharers' cards, so CallForHelp is only for those with neither. Two rides of one friend make
  // the card for several, with that name once.
  return (
    <>
      {inNeed
        .filter(({ bookingId, sosId }) => !bookingId && !sosId)
        .map(({ personId }) => (
          <CallForHelp key={personId} personId={personId} />
        ))}
      {sosFollowers.map((sosFollower, index) => (
        <SingleSosFollower
          key={sosFollower.sosId}
          sosFollower={sosFollower}
          index={index}
          onPress={() => followLocation(sosFollower.sosId)}
        />
      ))}
      {first && followers.length === 1 && (
        <SingleSharedRide follower={first} needsHelp={needsHelp} onPress={() => followRide(first)} />
      )}
      {followers.length > 1 && (
        <MultipleSharedRides
          names={[...new Set(followers.flatMap(({ name }) => name ?? []))]}
          needsHelp={needsHelp}
          onPress={() => sheet.current?.present()}
        />
      )}
      <PopUpModal sheetRef={sheet} showHandle borderRadius={24}>
        <View
          style={[theme.style('px-5 pt-4 gap-3'), { minHeight: MIN_HEIGHT, paddingBottom: bottom || 20 }]}
        >
          <Text textKey={texts.SharedWithYou} type="title-3" accessibilityRole="header" />
          <Text textKey={texts.SharedWithYouDescription} type="body-2" tone="muted" />
          {sosFollowers.map((sosFollower, index) => (
            <SingleSosFollowerDesc
              key={sosFollower.sosId}
              sosFollower={sosFollower}
              index={index}
              onPress={leave(() => followLocation(sosFollower.sosId))}
            />
          ))}
          <SharedRideRows
            followers={followers}
            inNeed={inNeed}
            after={sosFollowers.length}
            onChoose={follower => leave(() => followRide(follower))()}
          />
        </View>
      </PopUpModal>
    </>
  );
}
