/*
 * Shows one of three pages, or an end notice when the route names nobody to follow. A follower
 * with a booking gets the page of that ride, one without waits on a page of their own until the
 * store names the ride, and any other mode follows a shared location by its sosId. The pages work
 * out name, status and recentering themselves and hand them to FollowRideView. The map around them
 * is keyed by booking or sosId, so that a new subject mounts a new page instead of inheriting old
 * state.
 */
import { useIsFocused } from '@react-navigation/native';
import { skipToken } from '@reduxjs/toolkit/query';
import { type ReactNode, useEffect, useState } from 'react';
import { View } from 'react-native';
import { useSharedValue } from 'react-native-reanimated';
import { shallowEqual } from 'react-redux';
import { selectCurrentFollower } from '@/app/rider/user-selectors';
import { useHoldFront } from '@/app/routes/hold-front';
import { goBack } from '@/app/routes/navigate';
import type { ScreenProps } from '@/app/routes/screen-params';
import { useSetParams } from '@/app/routes/use-set-params';
import { isInNeed, selectCurrentLocationCoords, selectSosFollowers } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { isBookingOver } from '@/booking/booking-kind';
import { useRide } from '@/booking/use-ride';
import { Text } from '@/design/text/Text';
import { MapProvider } from '@/maps/MapProvider';
import { SafetyCard } from '@/safety/parts/SafetyCard';
import { warmUpPosition } from '@/safety/sos/sos-position';
import { FloatingRideStatus } from '../../floating/FloatingRideStatus';
import { TripRoute } from '../../shared/details/TripRoute';
import { useBookedPins } from '../../tracking/booked-pins';
import { useRideCamera } from '../../tracking/ride-camera';
import { useDriverTracking } from '../../tracking/use-driver-tracking';
import {
  type FollowedRide,
  type Follower,
  hasRide,
  selectCallOf,
  selectFriend,
  selectIsSafeIn,
  selectPastCallOf,
} from './calls-for-help';
import { EndInfoScreen } from './EndInfoScreen';
import { FollowRideView } from './FollowRideView';
import { useFollowRideRideIdCustomerDetailsGetQuery } from './follow-ride-api';
import { FollowRideSosOptions, followRideSosStatusOf, selectStatusIn, selectStatusOf } from './follow-status';
import { followTexts } from './follow-texts';
import { rememberSosFollower } from './learn-followers';
import { forgetIfOver } from './safe-follower';
import { useFollowedBooking, useFriendPage } from './use-friend-page';
import { useSosLocationTracking } from './use-sos-location-tracking';

/**
 * Passed down unchanged from the route to FollowRideView. The flag is a route param, so it stays
 * true until onChatOpened clears it.
 */
interface ChatRequested {
  shouldOpenChat: boolean;
  onChatOpened(): void;
}

interface FollowedRideProps extends ChatRequested {
  follower: FollowedRide;
  /** The backend has no such ride to follow. */
  onGone?(): void;
}

/** The page of a ride speaks of that ride alone, whatever becomes of the friend's others. */
function FollowRideScreen({ follower, onGone, ...chatRequest }: FollowedRideProps) {
  const { personId, bookingId } = follower;
  const { booking, ride, rideId } = useRide(bookingId);
  // One missing detail is enough to ask the backend: a follower with a name but no number still
  // causes the query. With both, or while rideId is unknown, skipToken holds it back.
  const isNamedInFull = !!follower.name && !!follower.mobileNumber;
  const { currentData: customer } = useFollowRideRideIdCustomerDetailsGetQuery(
    rideId && !isNamedInFull ? { rideId } : skipToken,
  );
  // What the follower carries wins over the backend's answer, and the name is an empty string
  // until either is there.
  const name = follower.name ?? customer?.customerName ?? '';
  const camera = useRideCamera();
  const { seenAt } = useDriverTracking(bookingId, rideId, camera);
  const status = useAppSelector(state => selectStatusIn(state, follower));
  // Created here because two siblings need the same value: the floating status and the view with
  // the sheet.
  const sheetAnimatedPosition = useSharedValue(0);
  const isWaitingForPickup = ride?.status === 'NEW';
  useFollowedBooking(follower, name, useIsFocused(), onGone);
  useBookedPins(bookingId);
  useEffect(warmUpPosition, []);

  return (
    <>
      {isWaitingForPickup && (
        <FloatingRideStatus bookingId={bookingId} sheetAnimatedPosition={sheetAnimatedPosition} />
      )}
      <FollowRideView
        {...chatRequest}
        person={{ name, mobileNumber: follower.mobileNumber ?? customer?.customerPhone }}
        isWaitingForPickup={isWaitingForPickup}
        sheetAnimatedPosition={sheetAnimatedPosition}
        hasRideEnded={isBookingOver(booking?.status)}
        seenAt={seenAt}
        followRideSosStatus={status}
        rideId={rideId}
        chat={{ kind: 'follower', subjectId: rideId, partnerId: personId }}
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
    </>
  );
}

/** Somebody has called for help, and nobody has told yet in which ride. */
function CallForHelpScreen({ personId, ...chatRequest }: { personId: string } & ChatRequested) {
  // selectFriend builds a new object on each call. Compared by identity, it would render this page
  // again after every change in the store.
  const { name = '', mobileNumber } = useAppSelector(state => selectFriend(state, personId), shallowEqual);
  const status = useAppSelector(state => selectStatusOf(state, personId));
  const camera = useRideCamera();
  useFriendPage(useIsFocused());
  return (
    <FollowRideView
      {...chatRequest}
      person={{ name, mobileNumber }}
      isUnseen
      seenAt={undefined}
      followRideSosStatus={status}
      chat={{ kind: 'follower' }}
      onRecenter={camera.recenter}
      onBack={goBack}
    />
  );
}

/**
 * The page of whoever has called for help goes on to the ride in which they did. It stays there once they are
 * safe, until they call from elsewhere.
 */
function FriendScreen({ personId, ...chatRequest }: { personId: string } & ChatRequested) {
  // The ride on the page now, kept above the keyed map so that it outlives the remount below.
  const [shown, setShown] = useState<FollowedRide>();
  // The order matters. An open call comes first, even one without a booking, which takes the page
  // off the old ride: with an SOS closed at 1000, a call at 900 leaves the ride shown, but a new
  // one at 1200 doesn't. The ride already shown comes last, for what selectPastCallOf passes over,
  // such as a ride whose endedAt is 0 because nobody told when it ended.
  const call = useAppSelector(
    state =>
      selectCallOf(state, personId) ??
      selectPastCallOf(state, personId) ??
      (shown && selectIsSafeIn(state, shown) ? shown : undefined),
    shallowEqual,
  );
  const ride = call && hasRide(call) ? call : undefined;
  if (ride !== shown) setShown(ride);
  // Going from no booking to a booking changes the key too, so the map and the page start afresh
  // once the ride is known.
  return (
    <FriendsMap key={ride?.bookingId}>
      {ride ? (
        <FollowRideScreen follower={ride} onGone={() => undefined} {...chatRequest} />
      ) : (
        <CallForHelpScreen personId={personId} {...chatRequest} />
      )}
    </FriendsMap>
  );
}

function FollowLocationScreen({ sosId, ...chatRequest }: { sosId: string } & ChatRequested) {
  const known = useAppSelector(state => selectSosFollowers(state).find(follower => follower.sosId === sosId));
  // The name stays on the screen when the sharing has been taken off the list.
  const [sharer, setSharer] = useState(known);
  // Copied only while the list has an entry, so a vanished one leaves the last copy in place. That
  // copy belongs to one sosId, which holds because the wrapper keys this page by it.
  if (known && known !== sharer) setSharer(known);
  const {
    personName: sosPersonName = '',
    phoneNumber: sosPhoneNumber,
    sharerPersonId: sosPersonId,
  } = sharer ?? {};
  const isInFront = useIsFocused();
  const { tracking, seenAt, recenter } = useSosLocationTracking(sosId, sosPersonName, isInFront);
  // Home goes on asking about them once the rider has left.
  useFriendPage(isInFront);

  const lacksName = !sosPersonName;
  // Runs again with each new tracking value, so a sharer without a name is asked about until the
  // name arrives or the status is no longer Pending.
  useEffect(() => {
    if (lacksName && tracking?.status === 'Pending') void rememberSosFollower(sosId);
  }, [lacksName, tracking, sosId]);

  // Does nothing on mount. The returned cleanup runs when the page goes away or sosId changes,
  // with the sosId it was made for.
  useEffect(() => () => forgetIfOver(sosId), [sosId]);

  const isAlarm = tracking?.sosState === 'SosActive' || !!sharer?.lastUpdatedAt;
  // Looks at the listed entry, not the remembered copy, so a sharing that has left the list can't
  // keep the page at TRIGGERED. Otherwise the tracking status counts only in an alarm; without
  // one, undefined is passed on.
  const followRideSosStatus =
    known && isInNeed(known)
      ? FollowRideSosOptions.TRIGGERED
      : followRideSosStatusOf(isAlarm ? tracking?.status : undefined);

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

function FriendsMap({ children }: { children: ReactNode }) {
  // Undefined while the session has no location, in which case the map gets no initial coordinate.
  const here = useAppSelector(selectCurrentLocationCoords)?.coords;
  return (
    <MapProvider mapId="MapUserLocationTracking" initialCoordinate={here}>
      {children}
    </MapProvider>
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
  const currentFollower = useAppSelector(selectCurrentFollower) as Follower | undefined;
  const chatRequest = { shouldOpenChat, onChatOpened: () => setParams({ shouldOpenChat: false }) };
  // The follower named by the route wins over the one in the store. Outside RIDE mode it is left
  // undefined even if the store has one, and the branches below read that as a shared location.
  const follower = mode === 'RIDE' ? (defaultFollower ?? currentFollower) : undefined;
  // Past this point there is either a follower or a non-empty sosId, so the fallback to an empty
  // string below merely satisfies the type. The hooks have to stay above this return, as React
  // needs them in the same order on every render.
  if (mode === 'RIDE' ? !follower : !sosId)
    return <EndInfoScreen mainTextKey={mode === 'RIDE' ? 'RideNotFound' : 'LocationSharingNotFound'} />;
  // A friend without a booking is keyed by person, not by ride: FriendScreen finds the ride itself
  // and must keep its state when that changes.
  return (
    <View style={{ flex: 1, overflow: 'hidden' }}>
      {!follower ? (
        <FriendsMap key={sosId}>
          <FollowLocationScreen sosId={sosId ?? ''} {...chatRequest} />
        </FriendsMap>
      ) : hasRide(follower) ? (
        <FriendsMap key={follower.bookingId}>
          <FollowRideScreen follower={follower} {...chatRequest} />
        </FriendsMap>
      ) : (
        <FriendScreen key={follower.personId} personId={follower.personId} {...chatRequest} />
      )}
    </View>
  );
}
