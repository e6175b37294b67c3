/*
 * Turns the followers in the store into cards and, for several shared rides, a sheet that lists
 * them. People who share a location get a card each; a single shared ride opens directly, while
 * two or more fold into one card that presents the sheet and starts loading their trips. The rows
 * appear at once and fill in as trips arrive under their booking ids. Choosing a row closes the
 * sheet before the follow screen opens.
 */
import { useRef } from 'react';
import { View } from 'react-native';
import { selectFollowers } from '@/app/rider/user-selectors';
import { navigate } from '@/app/routes/navigate';
import { selectSosFollowers } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { Image } from '@/design/pictures/Image';
import { PopUpModal } from '@/design/sheet/PopUpModal';
import type { SheetHandle } from '@/design/sheet/shared-refs/refs-context';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { ContactAvatar } from '@/safety/contacts/ContactAvatar';
import type { Follower } from '@/safety/follow/follow-ride-api';
import { followTexts } from '@/safety/follow/follow-texts';
import { ActivityCard } from './ActivityCard';
import { activityTexts as texts } from './activity-texts';
import { SharerRow } from './SharerRow';
import { useFollowerTrips } from './use-follower-trips';

const MIN_HEIGHT = 300;

/**
 * A ride hands over the whole follower, a location just its sosId; mode marks which of the two was
 * passed.
 */
const followRide = (follower: Follower) =>
  navigate('followRide', { mode: 'RIDE', defaultFollower: follower });
const followLocation = (sosId: string) => navigate('followRide', { mode: 'NONRIDE', sosId });

/**
 * Shows at most three avatars, each pulled over the one before. The left padding of the row makes
 * up for the negative margin of the first, which would otherwise stick out.
 */
const Badges = ({ names }: { names: string[] }) => {
  const theme = useTheme();
  return (
    <View style={theme.style('flex-row pl-2.5')}>
      {names.slice(0, 3).map((name, index) => (
        <View key={name} style={theme.style('-ml-2.5 rounded-full border-2 border-surface')}>
          <ContactAvatar name={name} index={index} size={30} />
        </View>
      ))}
    </View>
  );
};

/** A card for each person who shares their location, and one for the rides: it leads to the ride, or to a list. */
export function SharedRides() {
  const t = useTranslate();
  const theme = useTheme();
  const { bottom } = useSafeAreaInsets();
  const sheet = useRef<SheetHandle>(null);
  const { trips, callAPIAndSetData } = useFollowerTrips();
  const allFollowers = useAppSelector(selectFollowers) as Follower[];
  // Followers without a name or a booking id are dropped before anything is counted, since the
  // name is what the rows show and the booking id is the key of both row and trip. Of three
  // followers with one nameless, two remain, and the card for several rides shows.
  const followers = allFollowers.filter(({ name, bookingId }) => name && bookingId);
  const sosFollowers = useAppSelector(selectSosFollowers).filter(({ personName }) => personName);
  const [first] = followers;

  // The sheet doesn't wait for the trips: it opens at once, and rows whose trip is missing show
  // loading bars.
  const showAll = () => {
    sheet.current?.present();
    void callAPIAndSetData(followers);
  };
  // Returns a handler instead of acting itself, because it is called during rendering. The sheet
  // is dismissed first, so that it doesn't stay above the screen that opens.
  const leave = (open: () => void) => () => {
    sheet.current?.dismiss();
    open();
  };
  return (
    <>
      {sosFollowers.map(({ sosId, personName }, index) => (
        <ActivityCard
          key={sosId}
          testID="home_shared_location_book_now"
          eventName="home_shared_location_book_now"
          activityStatus="live"
          titleTextKey={followTexts.followerHaveSharedLocationWithYou}
          titleArgs={[personName]}
          rightComponent={<ContactAvatar name={personName} index={index} size={48} />}
          onPress={() => followLocation(sosId)}
        />
      ))}
      {first && followers.length === 1 && (
        <ActivityCard
          testID="home_shared_rides_book_now"
          eventName="home_shared_rides_book_now"
          activityStatus="live"
          titleTextKey={followTexts.followerHaveSharedRideWithYou}
          titleArgs={[first.name]}
          rightComponent={<Image image="sedan" resizeMode="contain" style={{ width: 64, height: 50 }} />}
          onPress={() => followRide(first)}
        />
      )}
      {followers.length > 1 && (
        <ActivityCard
          testID="home_shared_rides_view_all"
          eventName="home_shared_rides_view_all"
          activityStatus="live"
          titleTextKey={texts.multiplePeopleHaveSharedRideWithYou}
          rightComponent={<Badges names={followers.map(({ name = '' }) => name)} />}
          onPress={showAll}
        />
      )}
      <PopUpModal sheetRef={sheet} showHandle borderRadius={24}>
        <View
          style={[theme.style('px-5 pt-4 gap-3'), { minHeight: MIN_HEIGHT, paddingBottom: bottom || 20 }]}
        >
          <Text textKey={texts.SharedWithYou} type="title-3" accessibilityRole="header" />
          <Text textKey={texts.SharedWithYouDescription} type="body-2" tone="muted" />
          {sosFollowers.map(({ sosId, personName }, index) => (
            <SharerRow
              key={sosId}
              testID="home_shared_location_explore"
              badge={<ContactAvatar name={personName} index={index} />}
              title={t(followTexts.followerHaveSharedLocationWithYou, [personName])}
              hasSubtitle={false}
              picture={null}
              onPress={leave(() => followLocation(sosId))}
            />
          ))}
          {followers.map((follower, index) => {
            // The defaults are there for the types; the filter above has already ruled out missing
            // values.
            const { name = '', bookingId = '' } = follower;
            // Undefined until the trip has loaded, which leaves the title out and keeps
            // hasSubtitle true, so both lines show as loading. A trip titled Airport then gives
            // "Ravi → Airport", one without a title just "Ravi". A loaded trip without a distance
            // turns hasSubtitle off, or its bar would stay for good. Avatar indexes go on from the
            // location sharers: after two of them, the first ride gets 2.
            const trip = trips[bookingId];
            return (
              <SharerRow
                key={bookingId}
                testID="home_shared_rides_explore"
                badge={<ContactAvatar name={name} index={sosFollowers.length + index} />}
                title={trip && [name, trip.title].filter(Boolean).join(' → ')}
                subtitle={trip?.distance && t(texts.RideOfDistance, [trip.distance])}
                hasSubtitle={!trip || !!trip.distance}
                picture={<Image image="sedan" resizeMode="contain" style={{ width: 56, height: 40 }} />}
                onPress={leave(() => followRide(follower))}
              />
            );
          })}
        </View>
      </PopUpModal>
    </>
  );
}
