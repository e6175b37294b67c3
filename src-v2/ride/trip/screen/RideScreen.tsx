/*
 * Shows a booking's ride as a map with a sheet and a floating avatar, with the contact and cancel
 * flows beside them. Cancelling makes a round trip through the shared sheet state: RideSheet asks
 * for it, openRideSheet records it, and isCancelOpen brings it back here to open CancelRide. Once
 * the ride is cancelled, leaveRide takes over with the booking's id.
 */
import { useEffect } from 'react';
import { View } from 'react-native';
import { useAnimatedContextValues } from '@/design/sheet-position/AnimatedValuesProvider';
import { tailwind } from '@/design/styling/utility-classes';
import { MapProvider } from '@/maps/MapProvider';
import { CancelRide } from '../../booking/cancel/CancelRide';
import { useDriverCall } from '../call/use-driver-call';
import { DriverContact } from '../contact/DriverContact';
import { FloatingAvatar } from '../floating/FloatingAvatar';
import { leaveRide } from '../leave-ride';
import { useRide } from '../use-ride';
import { closeAnyRideSheet, closeRideSheet, openRideSheet, useIsSheetOpen } from './open-sheet';
import { RideMap } from './RideMap';
import { RideSheet } from './RideSheet';
import { RideUpdates } from './RideUpdates';

/** Follows a booking from its driver to the end of the ride. */
export function RideScreen({ bookingId }: { bookingId: string }) {
  const { source } = useRide(bookingId);
  // FloatingAvatar gets this position so that it can move along with the sheet.
  const { sheetAnimatedPosition } = useAnimatedContextValues('rideConfirmed');
  const isCancelOpen = useIsSheetOpen('cancel');
  // Handed back as the cleanup, not called here: a sheet left open is closed when the screen goes,
  // and the next ride doesn't start with it.
  useEffect(() => closeAnyRideSheet, []);
  const { triggerCall } = useDriverCall(bookingId);
  // Both coordinates are needed. If the source or one of them is missing, the map gets no starting
  // point rather than half of one.
  const start = source?.lat && source.lng ? { latitude: source.lat, longitude: source.lng } : undefined;
  return (
    <View testID="ride-screen" style={tailwind.style('flex-1 overflow-hidden')}>
      <RideUpdates bookingId={bookingId} />
      <MapProvider mapId="MapAfterRide" initialCoordinate={start}>
        <RideMap bookingId={bookingId} onCall={triggerCall} />
        <RideSheet bookingId={bookingId} onCancel={() => openRideSheet('cancel')} />
        <FloatingAvatar bookingId={bookingId} sheetAnimatedPosition={sheetAnimatedPosition} />
      </MapProvider>
      <DriverContact bookingId={bookingId} />
      <CancelRide
        bookingId={bookingId}
        isOpen={isCancelOpen}
        onClose={() => closeRideSheet('cancel')}
        onCancelled={() => leaveRide('cancelled', bookingId)}
      />
    </View>
  );
}
