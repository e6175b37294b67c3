/*
 * Joins the places of a booking's ride with the rules on what may still be changed, and hands both
 * to the card that draws them. The caller's props are spread first, so the places, edit flags and
 * click handlers set here win over theirs.
 */
import { useAppSelector } from '@/app/store/hooks';
import { selectBookingWithId } from '@/booking/store/booking-selectors';
import { useRide } from '@/booking/use-ride';
import { onEditDestinationClick, onEditPickupClick, useCanChange } from '../changes/change-rules';
import { CardRideDetails, type CardRideDetailsProps } from './CardRideDetails';

/**
 * The way of a booking from its pickup to its destination, and back where it has turned back, with
 * the edits that it still takes.
 */
export function TripRoute({ bookingId, ...card }: { bookingId: string } & Partial<CardRideDetailsProps>) {
  // The way back is listed behind the stops, but only the last of `stops` can take an edit: with
  // two stops and one place on the way back, that is index 1 of 0 to 2.
  const { source, stops, wayBack } = useRide(bookingId);
  const canEditPickup = useCanChange(bookingId, 'pickup');
  const canEditDestination = useCanChange(bookingId, 'destination');
  const isPickupUsedUp = useAppSelector(
    state => selectBookingWithId(state, bookingId).editPickupAttemptsExhausted,
  );
  return (
    <CardRideDetails
      {...card}
      originTitle={source?.title}
      originAddress={source?.subtitle}
      originEditable={canEditPickup}
      pickupEditBlockReason={isPickupUsedUp ? 'ATTEMPTS_EXHAUSTED' : undefined}
      stops={[...stops, ...wayBack].map(({ title, subtitle }, i) => ({
        area: title,
        address: subtitle,
        editable: canEditDestination && i === stops.length - 1,
      }))}
      onEditPickupClick={() => onEditPickupClick(bookingId)}
      onEditDestinationClick={() => onEditDestinationClick(bookingId)}
    />
  );
}
