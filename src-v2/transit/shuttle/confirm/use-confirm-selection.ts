/*
 * Works out what a confirm screen shows of the chosen trip, from the day's trips in the route
 * params and the latest answer about them. The polled trips are merged into the given ones, the
 * chosen one is looked up by its id, and names, times, seats and the live vehicle are derived from
 * it. The choice itself is local state, so it starts anew when the screen is mounted again.
 */
import { useIsFocused } from '@react-navigation/native';
import { useState } from 'react';
import type { ScreenProps } from '@/app/routes/screen-params';
import { useAppSelector } from '@/app/store/hooks';
import { isLiveVehicleMatchingTrip } from '../../bus-tracking/trip-ids';
import { useShuttleStops } from '../stops/use-shuttle-stops';
import { liveByKeyOf, mergeLiveTrips, type ShuttleDayTrip } from '../trips/day-trips';
import { timesOf } from '../trips/ShuttleTripCard';
import { tripDurationLabel } from '../trips/trip-times';
import { useShuttleTrips } from '../trips/use-shuttle-trips';

/**
 * Still at or before the stop, and with at least one seat.
 */
const isBookable = ({ arrival }: ShuttleDayTrip) => arrival.status !== 'busCrossed' && arrival.seats > 0;

/** The chosen trip and the others of its day, as they are now. `seatsNeeded` is the party of a ticket that moves. */
export function useConfirmSelection(
  params: ScreenProps<'shuttleConfirm'>,
  { isBuying, seatsNeeded = 1 }: { isBuying: boolean; seatsNeeded?: number },
) {
  const { dayTrips, sourceStopCode, destinationStopCode, dateLabel } = params;
  const isPaying = useAppSelector(state => state.session.paymentSdkActive);
  const isFocused = useIsFocused();
  const { byCode } = useShuttleStops();
  // Only the id is kept, because the trip objects are merged anew from each answer. The first trip
  // of the day is chosen at the start.
  const [selectedId, onSelectTrip] = useState(dayTrips[0]?.arrival.id);

  // Nothing may change under a payment.
  const { serviceabilityData, data } = useShuttleTrips({
    sourceCode: sourceStopCode,
    destinationCode: destinationStopCode,
    keepsStops: true,
    isPaused: !isFocused || isPaying || isBuying,
  });
  const merged = mergeLiveTrips(dayTrips, liveByKeyOf(data), !!serviceabilityData);
  // Falls back to the first trip if the id is not found. With no trips at all `selected` is
  // undefined, which the lines below allow for.
  const selected = merged.find(({ arrival }) => arrival.id === selectedId) ?? merged[0];
  // The chosen trip stays in the carousel even when it has left or sold out, or it would vanish
  // under the rider's eyes.
  const carouselTrips = merged.filter(trip => trip === selected || isBookable(trip));
  // One free seat is enough for the carousel but not for this offer: a party of 3 skips a trip
  // with 2 seats and gets the next with 3 or more.
  const other = carouselTrips.find(
    trip => trip !== selected && isBookable(trip) && trip.arrival.seats >= seatsNeeded,
  );

  const arrival = selected?.arrival;
  const times = arrival && timesOf(arrival);
  // The trip's own stop codes win over those of the params, and the names below are looked up by
  // them.
  const source = selected?.sourceStopCode ?? sourceStopCode;
  const destination = selected?.destinationStopCode ?? destinationStopCode;
  const isPassed = arrival?.status === 'busCrossed';
  // No trip counts as no seats, so it reads as sold out.
  const seats = arrival?.seats ?? 0;
  return {
    ...{ selected, arrival, carouselTrips, onSelectTrip, isPassed, seats },
    isSoldOut: seats <= 0,
    insufficientSeats: seats < seatsNeeded,
    routeCode: selected?.routeCode || params.routeCode,
    sourceStopCode: source,
    destinationStopCode: destination,
    sourceStop: byCode.get(source),
    destinationStop: byCode.get(destination),
    sourceName: byCode.get(source)?.name || params.sourceName,
    destinationName: byCode.get(destination)?.name || params.destinationName,
    tripDuration: times && tripDurationLabel(times.pickupTime, times.dropTime),
    scheduledTime: [arrival?.startTime, arrival?.startMeridiem].join(' ').trim(),
    scheduledDateLabel: dateLabel === 'Today' ? undefined : dateLabel,
    shuttle: (serviceabilityData?.legs ?? [])
      .flatMap(leg => leg.routeWithLiveVehicles)
      .flatMap(route => route.liveVehicles)
      .find(
        vehicle =>
          !vehicle.isUpcomingTrip &&
          isLiveVehicleMatchingTrip(vehicle, selected?.vehicleNumber ?? '', selected?.tripId ?? ''),
      ),
    onSeeOtherTrips: other && (() => onSelectTrip(other.arrival.id)),
  };
}

export type ConfirmSelection = ReturnType<typeof useConfirmSelection>;
