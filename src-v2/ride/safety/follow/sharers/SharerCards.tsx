import { View } from 'react-native';
import { isInNeed } from '@/app/session/session-selectors';
import type { SosFollower } from '@/app/session/session-state';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';
import { ActivityCard } from '@/design/lists/ActivityCard';
import { Image } from '@/design/pictures/Image';
import { useTheme } from '@/design/theme/theme';
import { ContactAvatar } from '@/safety/contacts/ContactAvatar';
import type { FollowedRide } from '../calls-for-help';
import { followTexts } from '../follow-texts';
import { sharerTexts as texts } from './sharer-texts';

/** Who needs help is told of before their name is known. */
export const needTitleOf = (name?: string) => (name ? texts.NameNeedsHelp : texts.FriendNeedsHelp);

/** What is said of somebody who shares their location. Its argument is their name. */
export function sharerTitleOf(sharer: SosFollower) {
  if (!isInNeed(sharer)) return followTexts.followerHaveSharedLocationWithYou;
  return needTitleOf(sharer.personName);
}

const statusOf = (needsHelp: boolean) => (needsHelp ? 'needsHelp' : 'live');

interface SharedRideProps {
  /** Whether they have raised an SOS in their ride. */
  needsHelp: boolean;
  onPress(): void;
}

/** The one person who shares a ride. */
export function SingleSharedRide({
  follower,
  needsHelp,
  onPress,
}: SharedRideProps & { follower: FollowedRide }) {
  const { shareRideImage } = useAppSelector(selectAppConfig).assets;
  return (
    <ActivityCard
      testID="home_shared_rides_book_now"
      activityStatus={statusOf(needsHelp)}
      titleTextKey={needsHelp ? needTitleOf(follower.name) : followTexts.followerHaveSharedRideWithYou}
      titleArgs={[follower.name]}
      rightComponent={<Image image={shareRideImage} resizeMode="contain" style={{ width: 64, height: 50 }} />}
      onPress={onPress}
    />
  );
}

interface SingleSosFollowerProps {
  sosFollower: SosFollower;
  /** The place among all who share, which picks the colour. */
  index: number;
  onPress(): void;
}

/** Somebody who shares their live location. */
export const SingleSosFollower = ({ sosFollower, index, onPress }: SingleSosFollowerProps) => (
  <ActivityCard
    testID="home_shared_location_book_now"
    activityStatus={statusOf(isInNeed(sosFollower))}
    titleTextKey={sharerTitleOf(sosFollower)}
    titleArgs={[sosFollower.personName]}
    rightComponent={<ContactAvatar name={sosFollower.personName} index={index} size={48} />}
    onPress={onPress}
  />
);

const MOST_BADGES = 3;

/** Several rides are shared: the way to the list of them. `names` has each person once. */
export function MultipleSharedRides({
  names,
  needsHelp,
  onPress,
}: SharedRideProps & { names: readonly string[] }) {
  const theme = useTheme();
  const sharedKey =
    names.length === 1
      ? followTexts.followerHaveSharedRideWithYou
      : texts.multiplePeopleHaveSharedRideWithYou;
  return (
    <ActivityCard
      testID="home_shared_rides_view_all"
      activityStatus={statusOf(needsHelp)}
      titleTextKey={needsHelp ? texts.FriendNeedsHelp : sharedKey}
      titleArgs={names.slice(0, 1)}
      rightComponent={
        <View style={theme.style('flex-row ps-2.5')}>
          {names.slice(0, MOST_BADGES).map((name, index) => (
            <View key={name} style={theme.style('-ms-2.5 rounded-full border-2 border-surface')}>
              <ContactAvatar name={name} index={index} size={30} />
            </View>
          ))}
        </View>
      }
      onPress={onPress}
    />
  );
}
