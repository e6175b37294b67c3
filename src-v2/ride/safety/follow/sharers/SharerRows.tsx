/*
 * Draws the rows of the sheet that lists who shares a location or a ride. Both exported rows work
 * out their texts and hand them to one common layout, which shows a loading bar in place of a text
 * that is missing. A ride's row changes twice: when its trip arrives, and when its friend needs
 * help.
 */
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { isInNeed } from '@/app/session/session-selectors';
import type { SosFollower } from '@/app/session/session-state';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';
import { cardShadow } from '@/design/lists/card-shadow';
import { ContentLoader, Rect } from '@/design/loading/ContentLoader';
import { Image } from '@/design/pictures/Image';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { ContactAvatar } from '@/safety/contacts/ContactAvatar';
import type { FollowedRide } from '../calls-for-help';
import { needTitleOf, sharerTitleOf } from './SharerCards';
import { sharerTexts as texts } from './sharer-texts';
import type { FollowerTrip } from './use-follower-trips';

interface SharerRowProps {
  testID: string;
  badge: ReactNode;
  /** Missing while it loads. */
  title?: string;
  subtitle?: string;
  /**
   * True if left out. A row that will have no second line must turn it off, or its loading bar
   * never goes away.
   */
  hasSubtitle?: boolean;
  /** They have raised an SOS. */
  isAlarm?: boolean;
  picture?: ReactNode;
  onPress(): void;
}

const Bar = ({ width }: { width: number }) => (
  <ContentLoader width={width} height={20}>
    <Rect width={width} height={20} rx={8} />
  </ContentLoader>
);

function SharerRow({
  testID,
  badge,
  title,
  subtitle,
  hasSubtitle = true,
  isAlarm,
  picture,
  onPress,
}: SharerRowProps) {
  const theme = useTheme();
  return (
    <Pressable
      testID={testID}
      eventName={testID}
      accessibilityRole="button"
      onPress={onPress}
      style={[theme.style('flex-row items-center gap-3 p-3 rounded-2xl bg-surface'), cardShadow]}
    >
      {badge}
      <View style={theme.style('flex-1 gap-1')}>
        {title ? (
          <Text
            textWithoutTranslation={title}
            type="subhead-1"
            tone={isAlarm ? 'danger' : undefined}
            numberOfLines={2}
          />
        ) : (
          <Bar width={200} />
        )}
        {hasSubtitle &&
          (subtitle ? (
            <Text textWithoutTranslation={subtitle} type="body-subtext" tone="muted" numberOfLines={1} />
          ) : (
            <Bar width={100} />
          ))}
      </View>
      {picture}
    </Pressable>
  );
}

interface RowProps {
  /** The place in the list, which picks the badge's colour. */
  index: number;
  onPress(): void;
}

/** Somebody who shares a location, in the list of all who share. */
export function SingleSosFollowerDesc({
  sosFollower,
  index,
  onPress,
}: RowProps & { sosFollower: SosFollower }) {
  const t = useTranslate();
  const { personName } = sosFollower;
  // A shared location has nothing to load for a second line, so that line is turned off.
  return (
    <SharerRow
      testID="home_shared_location_explore"
      badge={<ContactAvatar name={personName} index={index} />}
      title={t(sharerTitleOf(sosFollower), [personName])}
      isAlarm={isInNeed(sosFollower)}
      hasSubtitle={false}
      onPress={onPress}
    />
  );
}

interface SingleSharedRideDescProps extends RowProps {
  follower: FollowedRide;
  needsHelp: boolean;
  /** Missing while it loads. */
  trip?: FollowerTrip;
}

/** Somebody who shares a ride, with where it goes. */
export function SingleSharedRideDesc({
  follower,
  needsHelp,
  trip,
  index,
  onPress,
}: SingleSharedRideDescProps) {
  const t = useTranslate();
  const { shareRideImage } = useAppSelector(selectAppConfig).assets;
  const distance = trip?.distance && t(texts.RideOfDistance, [trip.distance]);
  // Stays undefined until the trip is there, which keeps the bar. Then it reads "Nila Menon →
  // Airport", or just the name where the destination has no area.
  const route = trip && [follower.name, trip.destinationAdd].filter(Boolean).join(' → ');
  // In need, the title is the call for help, so the route moves down here and the distance is
  // dropped.
  const subtitle = needsHelp ? route : distance;
  // While the trip loads, the second line is a bar. A trip that failed comes as an empty object:
  // the title is then the name alone, and the second line goes away unless help is needed.
  return (
    <SharerRow
      testID="home_shared_rides_explore"
      badge={<ContactAvatar name={follower.name} index={index} />}
      title={needsHelp ? t(needTitleOf(follower.name), [follower.name]) : route}
      isAlarm={needsHelp}
      subtitle={subtitle}
      hasSubtitle={!trip || !!subtitle}
      picture={<Image image={shareRideImage} resizeMode="contain" style={{ width: 56, height: 40 }} />}
      onPress={onPress}
    />
  );
}
