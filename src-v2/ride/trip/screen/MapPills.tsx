/*
 * Stacks the ride's buttons in the top end corner of the map: a wrapping row of pills and, below
 * it, one more element that depends on the ride's status. Both containers let touches through
 * where they have no child, so the map can still be dragged between the pills. Calls for help are
 * handed up through onCall, while the other buttons get just the booking's id or nothing at all.
 */
import { useWindowDimensions, View } from 'react-native';
import { useRide } from '@/booking/use-ride';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { hapticEffect } from '@/design/press/haptics';
import { tailwind } from '@/design/styling/utility-classes';
import { FirstRideSafetyBanner } from '@/safety/intro/SafetyFeelingUnsafeBanner';
import { WalkToPickupButton } from '../../booking/walk/WalkDirections';
import { driverNumbersOf } from '../../driver/driver-numbers';
import { SafetyPill } from '../../safety/SafetyPill';
import { CallSupportButton } from '../../shared/CallSupportButton';
import { MapPill } from '../../shared/MapPill';
import { OpenMapsPill } from '../../shared/OpenMapsPill';
import { TicketPill } from './TicketPill';

/** The room that the exit button and the margins take beside the pills. */
const BESIDE_PILLS = 84;

interface MapPillsProps {
  bookingId: string;
  onCall(): void;
}

/** The buttons on top of the ride's map. */
export function MapPills({ bookingId, onCall }: MapPillsProps) {
  const { top } = useSafeAreaInsets();
  // Limits the pills' row: a window 360 wide leaves 360 - 84 = 276 for it. Pills that don't fit go
  // to a further row, which the reversed wrapping puts above the first.
  const { width } = useWindowDimensions();
  // The status picks what stands below the row. NEW and INPROGRESS exclude each other, so the walk
  // button and the safety banner never show together.
  const { booking, ride } = useRide(bookingId);
  const callForHelp = () => {
    hapticEffect('selection');
    onCall();
  };
  return (
    <View
      pointerEvents="box-none"
      style={[tailwind.style('absolute items-end gap-2'), { end: 16, top: Math.max(top, 16) }]}
    >
      <View
        pointerEvents="box-none"
        // In two rows, the one with the way to an SOS is the upper one: the sheet may cover the other.
        style={[
          tailwind.style('flex-row flex-wrap-reverse justify-end gap-2'),
          { maxWidth: width - BESIDE_PILLS },
        ]}
      >
        <CallSupportButton bookingId={bookingId} testID="ride_confirmed_call_support" variant="mapPill" />
        <OpenMapsPill bookingId={bookingId} />
        {driverNumbersOf(booking, ride).codeHelpNumber && (
          <MapPill testID="ride_confirmed_otp_help" icon="phone" textKey="MakeACall" onPress={callForHelp} />
        )}
        <TicketPill bookingId={bookingId} />
        <SafetyPill bookingId={bookingId} testID="ride_confirmed_safety" keepsText />
      </View>
      {ride?.status === 'NEW' && <WalkToPickupButton bookingId={bookingId} />}
      {ride?.status === 'INPROGRESS' && <FirstRideSafetyBanner />}
    </View>
  );
}
