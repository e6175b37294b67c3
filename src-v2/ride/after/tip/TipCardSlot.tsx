/*
 * Decides whether a ride under way gets a tip card: the feature must be on, the booking loaded and
 * the ride in progress.
 */
import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import type { RideAPIEntity } from '@/api/entities/rides/rides';
import { useAppSelector } from '@/app/store/hooks';
import { useRide } from '@/booking/use-ride';
import { selectNewFeatureFlags } from '@/config/selectors';
import { TipOffer } from './TipOffer';
import { useTipHandling } from './use-tip-handling';

/**
 * A component of its own because `useTipHandling` needs a booking, and a hook can't be called
 * conditionally; it is mounted only once the booking is there.
 */
const TipDuringRide = ({ booking, ride }: { booking: BookingAPIEntity; ride: RideAPIEntity }) => (
  <TipOffer tip={useTipHandling(booking)} ride={ride} />
);

/** The tip card in the sheet of a ride, once the rider is on board. */
export function TipCardSlot({ bookingId }: { bookingId: string }) {
  const { booking, ride } = useRide(bookingId);
  const isEnabled = useAppSelector(state => selectNewFeatureFlags(state).enableTipDuringRide);
  return isEnabled && booking && ride?.status === 'INPROGRESS' ? (
    <TipDuringRide booking={booking} ride={ride} />
  ) : null;
}
