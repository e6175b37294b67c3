import { useEffect } from 'react';
import { logEvent } from '@/app/analytics/log-event';
import { bookingJourney } from '@/app/analytics/telemetry/booking/booking-journey';
import { EventType, events } from '@/app/analytics/telemetry/boot/boot-events';
import { whenLaunchSettled } from '@/app/launch/first-frame';
import { isRideOtpForBooking } from '@/booking/booking-kind';
import { useRide } from '@/booking/use-ride';

/** Tells how soon the ride screen had what it shows. */
function useRideScreenJourney(bookingId: string) {
  const { booking, ride } = useRide(bookingId);
  const hasRide = !!ride;
  // A booking is often known before the driver who has taken it.
  const isReady = hasRide || isRideOtpForBooking(booking?.tripCategory);
  useEffect(() => {
    logEvent('VR_RIDE_ASSIGNED_SCREEN');
    events.markFirstScreenRender(EventType.ON_CREATE_TO_RIDE);
  }, []);
  useEffect(() => {
    bookingJourney.markRideScreenMounted(bookingId);
    return () => bookingJourney.markRideScreenLeft(bookingId);
  }, [bookingId]);
  useEffect(() => {
    if (isReady) bookingJourney.markRideScreenReady(bookingId, !hasRide);
  }, [bookingId, isReady, hasRide]);
}

/** A component of its own, so that what it listens to never draws the ride screen anew. */
export function RideUpdates({ bookingId }: { bookingId: string }) {
  useRideScreenJourney(bookingId);
  // Loads the rating in advance, so that it comes at once when the ride is over.
  useEffect(
    () => whenLaunchSettled(() => void import('../../after/ReviewAndFeedBack').catch(() => undefined)),
    [],
  );
  return null;
}
