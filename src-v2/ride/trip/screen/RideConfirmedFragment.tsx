/*
 * Runs the hooks that keep the ride's map up to date and lays the controls, the floating parts and
 * the bottom sheet over it. One camera is shared by the driver tracking, which is given it, and by
 * the pill that recentres the map. One animated position, taken from the sheet's context, is
 * passed to the parts that float around the sheet. When another view covers the map, the hooks go
 * on and nothing is drawn.
 */
import { StyleSheet, View } from 'react-native';
import { useRide } from '@/booking/use-ride';
import { useAnimatedContextValues } from '@/design/sheet-position/AnimatedValuesProvider';
import { SheetDockedView } from '@/design/sheet-position/SheetDockedView';
import { useTranslate } from '@/i18n/translate';
import { RecenterPill } from '@/maps/controls/RecenterPill';
import { FloatingAvatar } from '../../floating/FloatingAvatar';
import { TripStartedPill } from '../../floating/TripStartedPill';
import { WaitingTimer } from '../../floating/WaitingTimer';
import { putRideAway } from '../../journey-leg';
import { rideLabels } from '../../ride-labels';
import { useBookedPins } from '../../tracking/booked-pins';
import { OldPositionNotice } from '../../tracking/OldPositionNotice';
import { useRideCamera } from '../../tracking/ride-camera';
import { useDriverTracking } from '../../tracking/use-driver-tracking';
import { PickupZoneMedia } from '../zone/PickupZoneMedia';
import { useIsInZone, useOnSpotRideRoute } from '../zone/use-on-spot-ride-route';
import { ExitButton } from './ExitButton';
import { MapPills } from './MapPills';
import { RideConfirmedBottomSheet } from './RideConfirmedBottomSheet';

/**
 * Used twice: as the height of the pill's box and as the vertical position given to the docked
 * view. Both have to change together, or the pill no longer sits right at the sheet's edge.
 */
const RECENTER_HEIGHT = 56;

interface RideConfirmedFragmentProps {
  bookingId: string;
  /** Another view lies over the map. The driver is still followed, for the minutes and the distance. */
  isCovered: boolean;
  onCall(): void;
}

/** What the map shows of the ride, what floats over it, and the sheet with all the rest. */
export function RideConfirmedFragment({ bookingId, isCovered, onCall }: RideConfirmedFragmentProps) {
  const t = useTranslate();
  const { rideId } = useRide(bookingId);
  // RideConfirmedBottomSheet asks for the same key and hands this value to the sheet, which writes
  // its position into it. With another key here the floating parts would not follow the sheet.
  const { sheetAnimatedPosition } = useAnimatedContextValues('rideConfirmed');
  const camera = useRideCamera();
  // The notice below checks for a number and not for truthiness, so a seenAt of 0 would count as a
  // sighting, too.
  const { seenAt } = useDriverTracking(bookingId, rideId, camera);
  const isInZone = useIsInZone(bookingId);
  const onPressMultimodalExit = () => putRideAway(bookingId);
  useBookedPins(bookingId);
  useOnSpotRideRoute(bookingId);
  // Has to stay below all the hooks. isCovered can change while this is mounted, and React needs
  // the same hooks in the same order on each render. Returning earlier would also stop the
  // tracking. Since the sheet is unmounted here, it starts anew when the cover goes.
  if (isCovered) return null;
  return (
    <>
      {isInZone && <PickupZoneMedia />}
      <ExitButton onPressExit={onPressMultimodalExit} />
      <MapPills bookingId={bookingId} onCall={onCall} />
      {typeof seenAt === 'number' && <OldPositionNotice seenAt={seenAt} />}
      <SheetDockedView
        sheetAnimatedPosition={sheetAnimatedPosition}
        verticalPosition={RECENTER_HEIGHT}
        style={styles.docked}
      >
        <View style={{ height: RECENTER_HEIGHT }}>
          <RecenterPill
            testID="ride_confirmed_recenter_sticky"
            accessibilityLabel={t(rideLabels.RecenterMapOnTheRide)}
            bottomOffset={12}
            onRecenter={camera.recenter}
          />
        </View>
      </SheetDockedView>
      <WaitingTimer bookingId={bookingId} sheetAnimatedPosition={sheetAnimatedPosition} />
      <TripStartedPill bookingId={bookingId} sheetAnimatedPosition={sheetAnimatedPosition} />
      <RideConfirmedBottomSheet bookingId={bookingId} />
      <FloatingAvatar bookingId={bookingId} sheetAnimatedPosition={sheetAnimatedPosition} />
    </>
  );
}

const styles = StyleSheet.create({
  docked: { position: 'absolute', left: 0, right: 0, top: 0 },
});
