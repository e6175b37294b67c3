/*
 * Fills one place on the ride's screen with the people around the ride. SharedRideSlot chooses
 * between the rider's own contacts and the rides of others, from the design variant, the ride's
 * status and whether the rider follows somebody. The contacts' section in turn offers to set up a
 * first contact when there are none.
 */
import { useRef } from 'react';
import { ScrollView, View } from 'react-native';
import Animated, { FadeIn } from 'react-native-reanimated';
import { selectEmergencyContacts } from '@/app/rider/user-selectors';
import { navigate } from '@/app/routes/navigate';
import { useAppSelector } from '@/app/store/hooks';
import { useRide } from '@/booking/use-ride';
import { selectAppConfig } from '@/config/selectors';
import { LineIcon } from '@/design/icons/LineIcon';
import { UtilityBanner } from '@/design/lists/UtilityBanner';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useMouseScroll } from '@/platform/pointer/use-mouse-scroll';
import { useSafetyStageReturn } from '@/safety/contacts/use-safety-stage-return';
import { sharingTexts as texts } from '@/safety/sharing/views/sharing-texts';
import { toolIcons } from '@/safety/tool-icons';
import { selectFollowsSomebody } from '../follow/open-followed';
import { SharedRides } from '../follow/sharers/SharedRides';
import { RideContacts } from './RideContacts';

const EnrouteHeader = () => (
  <View>
    <Text textKey={texts.EnrouteToDestination} type="subhead" tone="success" accessibilityRole="header" />
    <Text textKey={texts.notifyTrustedContactsWhenInNeed} type="body" tone="muted" />
  </View>
);

const SetupContactsCTA = ({ onPress }: { onPress(): void }) => (
  <UtilityBanner
    titleTextKey={texts.setUpemergencyContact}
    titleTextStyleFontSize={14}
    titleTextFontWeight="600"
    LeftIcon={<LineIcon name={toolIcons.addContact} />}
    marginBottom={0}
    onPress={onPress}
  />
);

/**
 * Stands for a ride in progress in the modern design. The choice between list and banner is read
 * from the store, so a first contact added elsewhere swaps the banner for the list without further
 * wiring.
 */
function ModernSharedRideSection({ rideId }: { rideId: string }) {
  const theme = useTheme();
  // Selecting a boolean instead of the list spares a new render when a second or third contact is
  // added.
  const hasContacts = useAppSelector(state => selectEmergencyContacts(state).length > 0);
  const { armContactsAdded } = useSafetyStageReturn();
  const onSetupContactsPress = () => {
    // Arms the return before the safety screen opens, so that it is already set when the rider
    // adds a contact there.
    armContactsAdded();
    navigate('safetyScreen', { safetyStageId: 'trustedContacts' });
  };
  return (
    <View testID="trusted-contacts-section" style={theme.style('gap-3')}>
      <EnrouteHeader />
      {hasContacts ? <RideContacts rideId={rideId} /> : <SetupContactsCTA onPress={onSetupContactsPress} />}
    </View>
  );
}

/** The rides of others in the sheet of the rider's own: cards side by side, up to the sheet's edges. */
function RidesOfOthers() {
  const theme = useTheme();
  const row = useRef<ScrollView>(null);
  // Works on the scroll view through the same ref that is handed to it below, so the two must stay
  // together.
  useMouseScroll(row);
  // The negative margin lets the row reach past the sheet's padding, and the equal padding inside
  // puts the first card back in line with the rest. Change both together. The tab index lets the
  // keyboard focus the row.
  return (
    <Animated.View entering={FadeIn}>
      <ScrollView
        ref={row}
        horizontal
        tabIndex={0}
        showsHorizontalScrollIndicator={false}
        style={theme.style('-mx-5')}
        contentContainerStyle={theme.style('gap-3 px-5')}
      >
        <SharedRides />
      </ScrollView>
    </Animated.View>
  );
}

/**
 * The people around a ride: on board in the modern design the rider's contacts,
 * else those whom the rider follows.
 */
export function SharedRideSlot({ bookingId }: { bookingId: string }) {
  const { ride } = useRide(bookingId);
  const isModern = useAppSelector(selectAppConfig).uiConfig.rideConfirmedVariants.sharedRide === 'modern';
  const followsSomebody = useAppSelector(selectFollowsSomebody);
  // This case comes first: a rider on board in the modern design sees the contacts even while
  // following somebody. A ride that isn't loaded yet has no status and falls through to the line
  // below.
  if (isModern && ride?.status === 'INPROGRESS') return <ModernSharedRideSection rideId={ride.id} />;
  return followsSomebody ? <RidesOfOthers /> : null;
}
