import { useEffect, useEffectEvent, useRef } from 'react';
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

const bookedJourneyOf = (model: BusTrackingModel) =>
  model.trackingMode === 'PostBooking' ? model.journeyId : undefined;

/**
 * Marks a booked bus as missed when it leaves the rider's stop before they check in. Takes that back when a
 * bus is still to reach the stop, since another one may have taken over the trip.
 */
export function useBusMissedDetection(model: BusTrackingModel) {
  const { isCheckedIn, bookedBusPassedSource, isBusStillToReachSource } = model;
  const journeyId = bookedJourneyOf(model);
  const busMissedState = useAppSelector(state => selectBusMissedState(state, journeyId));
  useEffect(() => {
    if (!journeyId || busMissedState === 'dismissed') return;
    if (isCheckedIn) dispatch(dismissBusMissed({ journeyId }));
    else if (bookedBusPassedSource && !busMissedState) dispatch(setBusMissed({ journeyId }));
    else if (isBusStillToReachSource && busMissedState) dispatch(forgetBookedBus({ journeyId }));
  }, [journeyId, isCheckedIn, bookedBusPassedSource, isBusStillToReachSource, busMissedState]);
  return { busMissedState };
}

/**
 * Ends a booked trip a minute after its bus has left the destination behind, and only once for each screen. Not when the
 * bus turns out to be still on its way there: the ticket ends with the trip.
 */
export function useAutoEndTrip(model: BusTrackingModel, endTrip: () => void) {
  const journeyId = bookedJourneyOf(model);
  const { busPassedDestinationNextStop, isBusStillToReachDestination } = model;
  const passedAt = useAppSelector(state => selectPassedDestinationAt(state, journeyId));
  const hasFired = useRef(false);

  useEffect(() => {
    if (!journeyId || !busPassedDestinationNextStop || passedAt !== undefined || hasFired.current) return;
    dispatch(setPassedDestinationAt({ journeyId, timestamp: Date.now() }));
  }, [journeyId, busPassedDestinationNextStop, passedAt]);
  useEffect(() => {
    if (journeyId && isBusStillToReachDestination && passedAt !== undefined)
      dispatch(clearPassedDestinationAt({ journeyId }));
  }, [journeyId, isBusStillToReachDestination, passedAt]);

  const fireAutoEndTrip = useEffectEvent(() => {
    hasFired.current = true;
    if (journeyId) dispatch(clearPassedDestinationAt({ journeyId }));
    endTrip();
  });
  useEffect(() => {
    const remaining = getAutoEndTripRemainingMs(passedAt, Date.now(), AUTO_END_MS);
    if (remaining === undefined || hasFired.current) return undefined;
    const timer = setTimeout(() => fireAutoEndTrip(), Math.max(0, remaining));
    return () => clearTimeout(timer);
  }, [passedAt]);
}
