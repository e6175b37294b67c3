/*
 * Gathers the state behind the shuttle's ticket into one object. The booking is read first and
 * stripped of its trip if the rider has left that trip; tracking, effects, check-in and actions
 * all work on this adjusted booking, so they agree with each other. The type of the result is what
 * other ticket code, such as useBookingChanges, takes in.
 */
import { useState } from 'react';
import type { JourneyInfoResp } from '@/api/entities/transit/journeys';
import { api } from '@/app/http/api';
import { dispatch } from '@/app/store/store';
import { serverNow } from '@/app/time/each-second';
import { useEachSecond } from '@/app/time/use-each-second';
import { isLegCancelled } from '../../legs/leg-status';
import { useTicketCancellation } from '../../ticket-screens/cancel/use-ticket-cancellation';
import { checkInAction } from '../../ticket-screens/ticket-exits';
import { LATEST_MS } from '../../tickets/ticket-status';
import { useLeftTrip } from '../../tickets/use-left-trip';
import { useShuttleCheckInWindow } from '../check-in/check-in-window';
import { useShuttleCheckInConfirm } from '../check-in/use-shuttle-check-in-confirm';
import { withoutTrip } from '../ticket/shuttle-booking';
import { useShuttleTicketActions } from '../ticket/shuttle-ticket-actions';
import { useShuttleBooking } from '../ticket/use-shuttle-booking';
import { useShuttleTicketEffects } from '../ticket/use-shuttle-ticket-effects';
import { useTrackedShuttle } from '../tracking/use-tracked-shuttle';

/**
 * Invalidating the tag makes RTK Query fetch the booking list again where it is in use, so a
 * check-in reaches the ticket through its booking.
 */
const refetchBookings = () => void dispatch(api.util.invalidateTags(['RideBookingListV2Get']));

/** All that the shuttle's ticket shows and does. */
export function useShuttleTicket(journey: JourneyInfoResp) {
  const { journeyId } = journey;
  const { booking: known, isLoading, ...list } = useShuttleBooking(journey);
  const isTripLeft = useLeftTrip({ journeyId, legs: known.leg ? [known.leg] : [] });
  // The leg, the stops and the rider count survive; times, vehicle and driver become empty.
  const booking = isTripLeft ? withoutTrip(known) : known;
  const shuttle = { journeyId, booking };
  useShuttleTicketEffects(shuttle, list);

  const { leg, legOrder, vehicleNumber, tripStartTime, bookedStopETA } = booking;
  const isCancelled = !!leg && isLegCancelled(leg);
  // The hook has to stand before the ||. Behind isCancelled it would be skipped for a cancelled
  // leg, and React needs the same hooks in each render.
  const isOver = useTrackedShuttle(shuttle, ({ state }) => state === 'completed') || isCancelled;
  // The driver can be called as long as the ticket lasts: about a delay, or something left behind.
  const isDriverOff = useEachSecond(
    () => isOver && serverNow() > (booking.bookedDropEpochMs ?? 0) + LATEST_MS,
  );
  // The length is checked because an empty array is truthy and would otherwise hide bookedStopETA.
  const isWithinWindow = useShuttleCheckInWindow(tripStartTime?.length ? tripStartTime : bookedStopETA);
  const checkIn = useShuttleCheckInConfirm({
    journeyId,
    legOrder,
    leg,
    vehicleNumber,
    onCheckedIn: refetchBookings,
  });
  // While no shuttle is assigned, only its code tells which one the rider has boarded.
  const enterCode = leg && !vehicleNumber ? checkInAction(journeyId, leg) : undefined;
  const actions = useShuttleTicketActions(booking);
  const cancellation = useTicketCancellation(journeyId);
  const [isManaging, setIsManaging] = useState(false);
  // With enterCode, just the opening step of checkIn is replaced; the rest of it stays. A
  // cancelled ticket loses its driver at once, a completed one after the delay above.
  return {
    shuttle,
    isTripLeft,
    isLoading,
    isOver,
    checkIn: enterCode ? { ...checkIn, open: enterCode } : checkIn,
    cancellation,
    isManaging,
    setIsManaging,
    actions,
    canCheckIn: isWithinWindow && !isOver && !isTripLeft,
    hasDriver: !isCancelled && !isDriverOff && !!(booking.driverName || actions.onCallDriver),
  };
}

export type ShuttleTicketFlow = ReturnType<typeof useShuttleTicket>;
