import { useEffect, useEffectEvent, useRef } from 'react';
import { useIsVisible } from '@/app/session/use-is-visible';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch } from '@/app/store/store';
import type { BusTrackingModel } from '../model/derive-tracking';
import { getAutoEndTripRemainingMs } from '../model/times';
import {
  clearPassedDestinationAt,
  dismissBusMissed,
  forgetBookedBus,
  selectBusMissedState,
  selectPassedDestinationAt,
  setBusMissed,
  setPassedDestinationAt,
} from './bus-missed-slice';

const AUTO_END_MS = 60_000;

/** The booked leg that the screen follows. */
const bookedLegOf = ({ trackingMode, journeyId, legOrder }: BusTrackingModel) =>
  trackingMode === 'PostBooking' ? { journeyId, legOrder } : {};

/**
 * Marks a booked bus as missed when it leaves the rider's stop before they check in. Takes that back when a
 * bus is still to reach the stop, since another one may have taken over the trip.
 */
export function useBusMissedDetection(model: BusTrackingModel) {
  const { isCheckedIn, bookedBusPassedSource, isBusStillToReachSource } = model;
  const { journeyId, legOrder } = bookedLegOf(model);
  const busMissedState = useAppSelector(state => selectBusMissedState(state, journeyId, legOrder));
  useEffect(() => {
    if (!journeyId || busMissedState === 'dismissed') return;
    const leg = { journeyId, legOrder };
    if (isCheckedIn) dispatch(dismissBusMissed(leg));
    else if (bookedBusPassedSource && !busMissedState) dispatch(setBusMissed(leg));
    else if (isBusStillToReachSource && busMissedState) dispatch(forgetBookedBus(leg));
  }, [journeyId, legOrder, isCheckedIn, bookedBusPassedSource, isBusStillToReachSource, busMissedState]);
  return { busMissedState };
}

/**
 * Ends a booked trip a minute after its bus has left the destination behind, and only once for each screen.
 * Not when the bus turns out to be still on its way there: the ticket ends with the trip. So a screen that is
 * opened later looks where the bus is first, and one that asks in vain waits for an answer.
 */
export function useAutoEndTrip(model: BusTrackingModel, endTrip: () => void) {
  const { journeyId, legOrder } = bookedLegOf(model);
  const { busPassedDestinationNextStop, isBusStillToReachDestination } = model;
  const isAskingInVain = useIsVisible() && model.isSilent;
  const hasLooked =
    !isAskingInVain && (model.hasReceivedInitialData || model.serviceabilityError === 'other');
  const passedAt = useAppSelector(state => selectPassedDestinationAt(state, journeyId, legOrder));
  const hasFired = useRef(false);

  useEffect(() => {
    if (!journeyId || !busPassedDestinationNextStop || passedAt !== undefined || hasFired.current) return;
    dispatch(setPassedDestinationAt({ journeyId, legOrder, timestamp: Date.now() }));
  }, [journeyId, legOrder, busPassedDestinationNextStop, passedAt]);
  useEffect(() => {
    if (journeyId && isBusStillToReachDestination && passedAt !== undefined)
      dispatch(clearPassedDestinationAt({ journeyId, legOrder }));
  }, [journeyId, legOrder, isBusStillToReachDestination, passedAt]);

  const fireAutoEndTrip = useEffectEvent(() => {
    hasFired.current = true;
    if (journeyId) dispatch(clearPassedDestinationAt({ journeyId, legOrder }));
    endTrip();
  });
  useEffect(() => {
    const remaining = getAutoEndTripRemainingMs(passedAt, Date.now(), AUTO_END_MS);
    if (remaining === undefined || !hasLooked || isBusStillToReachDestination || hasFired.current)
      return undefined;
    const timer = setTimeout(() => fireAutoEndTrip(), Math.max(0, remaining));
    return () => clearTimeout(timer);
  }, [passedAt, hasLooked, isBusStillToReachDestination]);
}
