import { useIsFocused } from '@react-navigation/native';
import { skipToken } from '@reduxjs/toolkit/query';
import { useEffect, useState } from 'react';
import { View } from 'react-native';
import { shallowEqual } from 'react-redux';
import { usePolling } from '@/app/async/use-polling';
import { changeRider } from '@/app/rider/change-rider';
import { selectCurrentFollower, selectEmergencyContacts, selectFollowers } from '@/app/rider/user-selectors';
import { useHoldFront } from '@/app/routes/hold-front';
import { goBack } from '@/app/routes/navigate';
import type { ScreenProps } from '@/app/routes/screen-params';
import { useSetParams } from '@/app/routes/use-set-params';
import { isInNeed, selectCurrentLocationCoords, selectSosFollowers } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import type { AppState } from '@/app/store/store';
import { isBookingOver } from '@/booking/booking-kind';
import { useRide } from '@/booking/use-ride';
import { Text } from '@/design/text/Text';
import { MapProvider } from '@/maps/MapProvider';
import { dialableNumberOf } from '@/safety/contacts/shares-now';
import { SafetyCard } from '@/safety/parts/SafetyCard';
import { warmUpPosition } from '@/safety/sos/sos-position';
import { TripRoute } from '../../shared/details/TripRoute';
import { useBookedPins } from '../../tracking/booked-pins';
import { useRideCamera } from '../../tracking/ride-camera';
import { useDriverTracking } from '../../tracking/use-driver-tracking';
import { EndInfoScreen } from './EndInfoScreen';
import { FollowRideView } from './FollowRideView';
import { type Follower, useFollowRideRideIdCustomerDetailsGetQuery } from './follow-ride-api';
import { FollowRideSosOptions, followRideSosStatusOf, POLL_MS } from './follow-status';
import { followTexts } from './follow-texts';
import { learnFollowers, rememberSosFollower } from './learn-followers';
import { forgetIfOver } from './safe-follower';
import { useFollowedBooking } from './use-followed-booking';
import { useSosLocationTracking } from './use-sos-location-tracking';

const { NOT_TRIGGERED, SAFE, TRIGGERED } = FollowRideSosOptions;

interface ChatRequested {
  shouldOpenChat: boolean;
  onChatOpened(): void;
}

function FollowRideScreen({
  follower,
  isListed,
  bookingId,
  ...chatRequest
}: { follower: Follower; isListed: boolean; bookingId: string } & ChatRequested) {
  const { booking, ride, rideId } = useRide(bookingId);
  const isNamedInFull = !!follower.name && !!follower.mobileNumber;
  const { currentData: customer } = useFollowRideRideIdCustomerDetailsGetQuery(
    rideId && !isNamedInFull ? { rideId } : skipToken,
  );
  const name = follower.name ?? customer?.customerName ?? '';
  const camera = useRideCamera();
  const { seenAt } = useDriverTracking(bookingId, rideId, camera);
  useFollowedBooking(bookingId, { ...follower, name, isListed }, useIsFocused());
  useBookedPins(bookingId);
  useEffect(warmUpPosition, []);

  return (
    <FollowRideView
      {...chatRequest}
      person={{ name, mobileNumber: follower.mobileNumber ?? customer?.customerPhone }}
      isWaitingForPickup={ride?.status === 'NEW'}
      hasRideEnded={isBookingOver(booking?.status) || (!!follower.needsHelp && !isListed)}
      seenAt={seenAt}
      followRideSosStatus={
        isListed && follower.needsHelp ? TRIGGERED : followRideSosStatusOf(booking?.sosStatus)
      }
      rideId={rideId}
      chat={{ kind: 'follower', subjectId: rideId, partnerId: follower.personId }}
      onRecenter={camera.recenter}
      onBack={goBack}
    >
      {ride && (
        <SafetyCard>
          <View style={{ paddingVertical: 8 }}>
            <Text textWithoutTranslation={ride.vehicleNumber} type="callout" />
            <Text
              textKey={followTexts.FollowedVehicle}
              args={[ride.vehicleModel, ride.driverName]}
              type="body-4"
              tone="muted"
            />
          </View>
        </SafetyCard>
      )}
      {booking && <TripRoute bookingId={bookingId} />}
    </FollowRideView>
  );
}

/** Somebody has called for help in a ride that has yet to be loaded, or that the backend doesn't name. */
function CallForHelpScreen({ follower, isListed }: { follower: Follower; isListed: boolean }) {
  const contact = useAppSelector(selectEmergencyContacts).find(
    ({ contactPersonId }) => contactPersonId === follower.personId,
  );
  const camera = useRideCamera();
  // Their ride may reach the list a moment after their call.
  usePolling({
    callApiFn: learnFollowers,
    params: undefined,
    pollingInterval: POLL_MS,
    postApiCall() {},
    enable: useIsFocused(),
  });
  return (
    <FollowRideView
      person={{
        name: follower.name ?? contact?.name ?? '',
        mobileNumber: follower.mobileNumber ?? (contact && dialableNumberOf(contact)),
      }}
      hasRideEnded={!isListed}
      seenAt={undefined}
      followRideSosStatus={follower.needsHelp ? (isListed ? TRIGGERED : NOT_TRIGGERED) : SAFE}
      chat={{ kind: 'follower' }}
      shouldOpenChat={false}
      onChatOpened={() => {}}
      onRecenter={camera.recenter}
      onBack={goBack}
    />
  );
}

function FollowLocationScreen({ sosId, ...chatRequest }: { sosId: string } & ChatRequested) {
  const known = useAppSelector(state => selectSosFollowers(state).find(follower => follower.sosId === sosId));
  // The name stays on the screen when the sharing has been taken off the list.
  const [sharer, setSharer] = useState(known);
  if (known && known !== sharer) setSharer(known);
  const {
    personName: sosPersonName = '',
    phoneNumber: sosPhoneNumber,
    sharerPersonId: sosPersonId,
  } = sharer ?? {};
  const { tracking, seenAt, recenter } = useSosLocationTracking(sosId, sosPersonName, useIsFocused());

  const lacksName = !sosPersonName;
  useEffect(() => {
    if (lacksName && tracking?.status === 'Pending') void rememberSosFollower(sosId);
  }, [lacksName, tracking, sosId]);

  useEffect(() => () => forgetIfOver(sosId), [sosId]);

  const isAlarm = tracking?.sosState === 'SosActive' || !!sharer?.lastUpdatedAt;
  const followRideSosStatus =
    known && isInNeed(known) ? TRIGGERED : followRideSosStatusOf(isAlarm ? tracking?.status : undefined);

  return (
    <FollowRideView
      {...chatRequest}
      person={{ name: sosPersonName, mobileNumber: sosPhoneNumber }}
      seenAt={seenAt}
      followRideSosStatus={followRideSosStatus}
      chat={{ kind: 'sosFollower', subjectId: sosId, partnerId: sosPersonId || undefined }}
      onRecenter={recenter}
      onBack={goBack}
    />
  );
}

/**
 * What the list says of somebody: the ride in which they need help, or else the one that is shown. It also names
 * friends who neither ride nor have called for help.
 */
function selectListed(state: AppState, { personId, bookingId }: Follower) {
  const hers = (selectFollowers(state) as Follower[]).filter(
    one => one.personId === personId && (one.bookingId || one.needsHelp !== undefined),
  );
  return (
    hers.find(one => one.needsHelp && (one.bookingId || !bookingId)) ??
    hers.find(one => !bookingId || one.bookingId === bookingId)
  );
}

/** Follows somebody's ride, or their live location outside one, through an SOS to the end. */
export function FollowRideWrapper({
  mode,
  defaultFollower,
  sosId,
  shouldOpenChat = false,
}: ScreenProps<'followRide'>) {
  useHoldFront(useIsFocused());
  const setParams = useSetParams<'followRide'>();
  const here = useAppSelector(selectCurrentLocationCoords)?.coords;
  const currentFollower = useAppSelector(selectCurrentFollower) as Follower | undefined;
  const given = mode === 'RIDE' ? (defaultFollower ?? currentFollower) : undefined;
  const listed = useAppSelector(state => given && selectListed(state, given));
  // The list forgets who has called for help while it doesn't name their ride.
  const follower = listed ? { ...listed, needsHelp: listed.needsHelp ?? given?.needsHelp } : given;
  // Who is taken off the list stays here as it last knew them.
  const isNews = !!listed && !shallowEqual(follower, defaultFollower);
  useEffect(() => {
    if (!isNews) return;
    changeRider.setCurrentFollower(follower);
    setParams({ defaultFollower: follower });
  });
  const chatRequest = { shouldOpenChat, onChatOpened: () => setParams({ shouldOpenChat: false }) };

  const hasCalled = follower?.needsHelp !== undefined;
  const subject = mode === 'RIDE' ? (follower?.bookingId ?? (hasCalled && follower.personId)) : sosId;
  if (!subject)
    return <EndInfoScreen mainTextKey={mode === 'RIDE' ? 'RideNotFound' : 'LocationSharingNotFound'} />;
  return (
    <View style={{ flex: 1, overflow: 'hidden' }}>
      <MapProvider key={subject} mapId="MapUserLocationTracking" initialCoordinate={here}>
        {!follower ? (
          <FollowLocationScreen sosId={subject} {...chatRequest} />
        ) : follower.bookingId ? (
          <FollowRideScreen follower={follower} isListed={!!listed} bookingId={subject} {...chatRequest} />
        ) : (
          <CallForHelpScreen follower={follower} isListed={!!listed} />
        )}
      </MapProvider>
    </View>
  );
}
