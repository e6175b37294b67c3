import { useIsFocused } from '@react-navigation/native';
import type { ScreenProps } from '@/app/routes/screen-params';
import { useSetParams } from '@/app/routes/use-set-params';
import { useAppSelector } from '@/app/store/hooks';
import { shownClock } from '../../booking/premium/premium-times';
import { isLiveVehicleMatchingTrip } from '../../bus-tracking/trip-ids';
import { useShuttleStops } from '../stops/use-shuttle-stops';
import { hasCrossedStop } from '../tracking/track-shuttle';
import { timesOf } from '../trips/card/ShuttleTripCard';
import type { ShuttleDayTrip } from '../trips/day-trips';
import { tripDurationLabel } from '../trips/trip-times';
import { useShuttleLiveTrips } from './use-shuttle-live-trips';

const isBookable = ({ arrival }: ShuttleDayTrip) => arrival.status !== 'busCrossed' && arrival.seats > 0;

interface Party {
  isBuying: boolean;
  /** The riders on a ticket that moves. */
  seatsNeeded?: number;
}

/** The chosen trip and the others of its day, as they are now. */
export function useShuttleConfirmSelection(
  params: ScreenProps<'shuttleConfirm'>,
  { isBuying, seatsNeeded = 1 }: Party,
) {
  const { sourceStopCode, destinationStopCode, dateLabel } = params;
  const isPaying = useAppSelector(state => state.session.paymentSdkActive);
  const isFocused = useIsFocused();
  const { byCode } = useShuttleStops();
  const setParams = useSetParams<'shuttleConfirm'>();
  const onSelectTrip = (selectedId: string) => setParams({ selectedId });

  const { dayTrips, serviceabilityData } = useShuttleLiveTrips({
    ...{ dayTrips: params.dayTrips, sourceStopCode, destinationStopCode },
    isPaused: !isFocused || isPaying || isBuying,
  });
  const selected = dayTrips.find(({ arrival }) => arrival.id === params.selectedId) ?? dayTrips[0];
  const carouselTrips = dayTrips.filter(trip => trip === selected || isBookable(trip));
  const other = carouselTrips.find(
    trip => trip !== selected && isBookable(trip) && trip.arrival.seats >= seatsNeeded,
  );

  const arrival = selected?.arrival;
  const { pickupTime = '', dropTime = '' } = arrival ? timesOf(arrival) : {};
  const source = selected?.sourceStopCode ?? sourceStopCode;
  const destination = selected?.destinationStopCode ?? destinationStopCode;
  const [routeSourceStop, routeDestinationStop] = [byCode.get(source), byCode.get(destination)];
  const shuttle = (serviceabilityData?.legs ?? [])
    .flatMap(leg => leg.routeWithLiveVehicles)
    .flatMap(route => route.liveVehicles)
    .find(
      vehicle =>
        !vehicle.isUpcomingTrip &&
        isLiveVehicleMatchingTrip(vehicle, selected?.vehicleNumber ?? '', selected?.tripId ?? ''),
    );
  const maxTotalTickets = arrival?.seats ?? 0;
  return {
    ...{ selected, arrival, shuttle, carouselTrips, onSelectTrip, maxTotalTickets, pickupTime, dropTime },
    selectedTripId: selected?.tripId,
    // A trip that has left the stop is no longer among the backend's trips, but its shuttle still drives.
    isSelectedPassed: arrival?.status === 'busCrossed' || hasCrossedStop(shuttle, source),
    isSoldOut: maxTotalTickets <= 0,
    insufficientSeats: maxTotalTickets < seatsNeeded,
    routeCode: selected?.routeCode || params.routeCode,
    ...{ sourceStopCode: source, destinationStopCode: destination, routeSourceStop, routeDestinationStop },
    displaySourceName: routeSourceStop?.name || params.sourceName,
    displayDestinationName: routeDestinationStop?.name || params.destinationName,
    tripDuration: tripDurationLabel(
      `${arrival?.startTime}${arrival?.startMeridiem}`,
      `${arrival?.endTime}${arrival?.endMeridiem}`,
    ),
    scheduledTime: shownClock(arrival?.startTime, arrival?.startMeridiem),
    scheduledDateLabel: dateLabel === 'Today' ? undefined : dateLabel,
    hasOtherTrips: !!other,
    onSeeOtherTrips: () => other && onSelectTrip(other.arrival.id),
  };
}

export type ShuttleConfirmSelection = ReturnType<typeof useShuttleConfirmSelection>;
