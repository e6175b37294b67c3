import { useState } from 'react';
import type { BusLegExtraInfo } from '@/api/entities/transit/journey-legs';
import { isNetworkError } from '@/app/http/api-error';
import { useIsVisible } from '@/app/session/use-is-visible';
import { useAppSelector } from '@/app/store/hooks';
import { serverNow } from '@/app/time/each-second';
import { selectAppConfig } from '@/config/selectors';
import { extractLiveETA, isTripOver, isTripReported, tellsItsStops } from '../../buses/premium/slot-tracking';
import { useServiceabilityPoll } from '../../buses/serviceability/use-serviceability-poll';

const POLL_EVERY_MS = 5000;

interface ExpectedArrival {
  arrivesAt: number | null;
  isReported: boolean;
  /** The trip on which the bus was seen to have left the stop. Nobody reports one that has ended. */
  leftOnTrip?: string;
}

/**
 * When the booked bus is expected at the boarding stop, while the ticket is in front. Also whether the
 * backend has answered that it has left there, or that no bus is on that trip.
 */
export function useExpectedArrival(bus: BusLegExtraInfo) {
  const { offsetPremiumBusScheduleTime, premiumBusEtaFallbackStaleAfterSecs } =
    useAppSelector(selectAppConfig).flowConfig;
  const [known, setKnown] = useState<ExpectedArrival>({ arrivesAt: null, isReported: true });
  const { routeCode = '', fleetNo: vehicleNumber, tripId = '', bookedStopETA, tripStartTime } = bus;
  const [sourceStopCode, destinationStopCode] = [bus.originStop.code, bus.destinationStop.code];
  const isVisible = useIsVisible();
  const body = {
    routeCodes: [{ legOrder: 0, routeCodes: [routeCode] }],
    sourceStopCode,
    destinationStopCode,
    vehicleNumber,
  };

  useServiceabilityPoll({
    request: isVisible && routeCode ? { body } : undefined,
    intervalMs: POLL_EVERY_MS,
    // A refusal says nothing of the bus. Without any answer, nobody knows when it comes.
    onError(error) {
      if (isNetworkError(error)) setKnown(now => ({ ...now, arrivesAt: null }));
    },
    onAnswer(buses) {
      const wait = extractLiveETA(
        buses,
        routeCode,
        vehicleNumber,
        sourceStopCode,
        tripId,
        bookedStopETA,
        tripStartTime,
        offsetPremiumBusScheduleTime,
        premiumBusEtaFallbackStaleAfterSecs,
      );
      const seconds = wait === -1 && !tellsItsStops(buses, routeCode, vehicleNumber) ? null : wait;
      const hasLeft = seconds === -1 || isTripOver(buses, routeCode, tripId);
      const isReported = !tripId || isTripReported(buses, routeCode, tripId);
      setKnown(before => ({
        arrivesAt: seconds === null ? null : serverNow() + seconds * 1000,
        isReported,
        leftOnTrip: hasLeft ? tripId : isReported ? undefined : before.leftOnTrip,
      }));
    },
  });
  return { ...known, hasLeft: known.leftOnTrip === tripId };
}
