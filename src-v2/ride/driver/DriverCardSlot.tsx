/*
 * Merges a booking and its ride into one set of props for the driver card, in its classic or
 * modern design. What the ride knows comes first, then the booking, then a blank or a default, so
 * the card can be drawn before a ride exists.
 */
import { useRide } from '@/booking/use-ride';
import { useCanChange } from '../shared/changes/change-rules';
import { createRideSlot } from '../shared/create-ride-slot';
import { openRideSheet } from '../shared/open-sheet';
import { ModernDriverCard } from './ModernDriverCard';
import { RideWaitingCard } from './RideWaitingCard';
import { useDriverPhotoUri } from './use-driver-photo-uri';

/**
 * Stands in for a seat count of 0 as well as a missing one, because it is applied with `||`.
 */
const USUAL_SEATS = 3;

const DriverCard = createRideSlot('driverCard', { classic: RideWaitingCard, modern: ModernDriverCard });

/** The driver of a booking. Until there is one, the booked vehicle stands in. */
export function DriverCardSlot({ bookingId }: { bookingId: string }) {
  const { booking, ride } = useRide(bookingId);
  const driverProfileImageUri = useDriverPhotoUri(ride?.driverImage);
  // Without this right no handler is passed, and `RideWaitingCard` then shows the tier as plain
  // text instead of a button.
  const canChangeTier = useCanChange(bookingId, 'tier');
  return (
    <DriverCard
      rideId={ride?.id}
      onServiceTierPress={canChangeTier ? () => openRideSheet('tier') : undefined}
      serviceTierName={ride?.assignedServiceTierName ?? booking?.serviceTierName ?? ''}
      driverName={ride?.driverName ?? booking?.serviceTierName ?? ''}
      vehicleModel={ride?.vehicleModel ?? booking?.serviceTierShortDesc}
      vehicleColor={ride?.vehicleColor ?? ''}
      driverImage={driverProfileImageUri}
      driverRating={ride?.driverRatings}
      numberOfSeats={booking?.vehicleServiceTierSeatingCapacity || USUAL_SEATS}
      vehicleNumber={ride?.vehicleNumber ?? ''}
      vehicleServiceType={booking?.vehicleServiceTierType || 'SEDAN'}
    />
  );
}
