/*
 * Derives everything the confirm sheet shows and books from the chosen trip and its live state.
 * The route params hold the day's trips and the chosen id; `useShuttleLiveTrips` refreshes the
 * trips, and choosing another writes its id back to the params, which renders the hook again.
 * Seats are then weighed against the party and against a booking that the rider has not paid yet.
 * Updates are paused while the screen is out of focus, a purchase runs or the payment page is
 * open.
 */
import { useIsFocused } from '@react-navigation/native';
import type { ScreenProps } from '@/app/routes/screen-params';
import { useSetParams } from '@/app/routes/use-set-params';
import { selectIsPaymentPageOpen } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { useEachSecond } from '@/app/time/use-each-second';
import { selectUnpaidBooking } from '../../booking/purchase/ticket-orders-slice';
import type { ShuttleDayTrip } from '../../buses/premium/day-trips';
import { dateLabelOf, shownClock } from '../../buses/premium/premium-times';
import { isLiveVehicleMatchingTrip } from '../../buses/trip-ids';
import type { RescheduleContext } from '../../journey/reschedule';
import { useShuttleStops } from '../stops/use-shuttle-stops';
import { hasCrossedStop } from '../tracking/track-shuttle';
import { timesOf } from '../trips/card/ShuttleTripCard';
import { tripDurationLabel } from '../trips/trip-times';
import { useShuttleLiveTrips } from './use-shuttle-live-trips';

/**
 * Decides which trips besides the chosen one may be shown or offered. It looks at the backend's
 * seats alone, not at an unpaid booking.
 */
const isBookable = ({ arrival }: ShuttleDayTrip) => arrival.status !== 'busCrossed' && arrival.seats > 0;

interface Party {
  isBuying: boolean;
  /** The ride that moves to another trip. */
  booked?: RescheduleContext;
}

/** The chosen trip and the others of its day, as they are now. */
export function useShuttleConfirmSelection(
  params: ScreenProps<'shuttleConfirm'>,
  { isBuying, booked }: Party,
) {
  // A ride that moves takes its whole party along. A new purchase needs one seat to begin with.
  const seatsNeeded = booked?.quantity ?? 1;
  const {
    routeCode: paramRouteCode,
    sourceStopCode: paramSourceStopCode,
    destinationStopCode: paramDestinationStopCode,
  } = params;
  const isPageOpen = useAppSelector(selectIsPaymentPageOpen);
  const isFocused = useIsFocused();
  const { byCode } = useShuttleStops();
  const setParams = useSetParams<'shuttleConfirm'>();
  // The choice lives in the route's params, so whoever reads the route sees the same trip as the
  // screen.
  const onSelectTrip = (selectedId: string) => setParams({ selectedId });

  const { dayTrips, serviceabilityData } = useShuttleLiveTrips({
    dayTripsParam: params.dayTrips,
    sourceStopCode: paramSourceStopCode,
    destinationStopCode: paramDestinationStopCode,
    isPaused: !isFocused || isPageOpen || isBuying,
  });
  // Before the first choice no id matches and the first trip of the day is taken. An empty day
  // leaves `selected` undefined.
  const selected = dayTrips.find(({ arrival }) => arrival.id === params.selectedId) ?? dayTrips[0];
  // The chosen trip is kept by identity, whatever its state. With seats 0 (chosen), 0, 2 and 4,
  // the carousel holds the first, third and fourth.
  const carouselTrips = dayTrips.filter(trip => trip === selected || isBookable(trip));
  // The first trip with room for all: in that same day a party of 3 is offered the trip with 4
  // seats, not the one with 2.
  const other = carouselTrips.find(
    trip => trip !== selected && isBookable(trip) && trip.arrival.seats >= seatsNeeded,
  );

  const arrival = selected?.arrival;
  // Worked out each second from the boarding time, not kept from when the trip was chosen, so that
  // "Tomorrow" turns into "Today" when midnight passes on an open screen.
  const dateLabel = useEachSecond(() => selected?.boardsAt && dateLabelOf(selected.boardsAt));
  const { pickupTime = '', dropTime = '' } = arrival ? timesOf(arrival) : {};
  const { tripId: selectedTripId, vehicleNumber: selectedVehicleNumber } = selected ?? {};
  // The trip's own stops come before the searched ones. Live tracking, the stop names and the ride
  // to be booked all rest on these two codes.
  const sourceStopCode = selected?.sourceStopCode ?? paramSourceStopCode;
  const destinationStopCode = selected?.destinationStopCode ?? paramDestinationStopCode;
  const [routeSourceStop, routeDestinationStop] = [
    byCode.get(sourceStopCode),
    byCode.get(destinationStopCode),
  ];
  // Searches the vehicles of all routes in all legs. Before the first answer the list is empty and
  // there is no shuttle.
  const shuttle = (serviceabilityData?.legs ?? [])
    .flatMap(leg => leg.routeWithLiveVehicles)
    .flatMap(route => route.liveVehicles)
    .find(vehicle => isLiveVehicleMatchingTrip(vehicle, selectedVehicleNumber ?? '', selectedTripId ?? ''));
  // What an unpaid booking has to match: the same trip between the same stops. A booking for
  // another trip must not lend its seats to this one.
  const ride = {
    tripId: selectedTripId,
    fromStationCode: sourceStopCode,
    toStationCode: destinationStopCode,
  };
  // When a booked ride moves, no ride is handed over, so the seats are judged without an unpaid
  // booking for the chosen trip. Otherwise, with 0 seats left and 1 ticket unpaid, the maximum
  // below is 1 and the trip does not count as sold out.
  const unpaid = useAppSelector(state => selectUnpaidBooking(state, booked ? undefined : ride));
  // The backend counts seats as taken that it keeps for the rider, who has booked but not paid them.
  const maxTotalTickets = Math.max(arrival?.seats ?? 0, unpaid?.ticketCount ?? 0);
  return {
    shuttle,
    carouselTrips,
    onSelectTrip,
    maxTotalTickets,
    pickupTime,
    dropTime,
    selectedTripId,
    selectedVehicleNumber,
    selectedBusTagNumber: arrival?.busTagNumber,
    selectedId: arrival?.id,
    isLive: !!arrival?.isLive,
    shuttleEta: arrival?.eta,
    // A trip that has left the stop is no longer among the backend's trips, but its shuttle still drives.
    isSelectedPassed: arrival?.status === 'busCrossed' || hasCrossedStop(shuttle, sourceStopCode),
    isSoldOut: maxTotalTickets <= 0,
    /** Moving there would change nothing, but count as a change. */
    isBookedTrip: !!selectedTripId && selectedTripId === booked?.currentTripId,
    insufficientSeats: maxTotalTickets < seatsNeeded,
    routeCode: selected?.routeCode || paramRouteCode,
    sourceStopCode,
    destinationStopCode,
    routeSourceStop,
    routeDestinationStop,
    displaySourceName: routeSourceStop?.name || params.sourceName,
    displayDestinationName: routeDestinationStop?.name || params.destinationName,
    tripDuration: tripDurationLabel(
      `${arrival?.startTime}${arrival?.startMeridiem}`,
      `${arrival?.endTime}${arrival?.endMeridiem}`,
    ),
    scheduledTime: shownClock(arrival?.startTime, arrival?.startMeridiem),
    scheduledDateLabel: dateLabel === 'Today' ? undefined : dateLabel,
    hasOtherTrips: !!other,
    // Does nothing when no other trip has room; `hasOtherTrips` tells beforehand whether it would.
    onSeeOtherTrips: () => other && onSelectTrip(other.arrival.id),
  };
}

/**
 * Follows the hook's return value, so a field that is renamed there shows up as a type error in
 * the components that read it.
 */
export type ShuttleConfirmSelection = ReturnType<typeof useShuttleConfirmSelection>;
