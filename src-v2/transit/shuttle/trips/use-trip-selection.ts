/*
 * Joins the chosen stops, a booked ride that is being moved, the polled shuttles and the rider's
 * choice of day into one object for a screen that lists trips. The chosen day is the one piece of
 * state held here; the lists are worked out anew on each render. Closed trips go first, then the
 * days beyond the limit, then the trips that aren't bookable, and what is left decides the tabs
 * and the selected day. Choosing a trip passes it on to the confirmation screen.
 */
import { useIsFocused } from '@react-navigation/native';
import { useState } from 'react';
import { navigate, popTo } from '@/app/routes/navigate';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch } from '@/app/store/store';
import { selectAppConfig } from '@/config/selectors';
import { dayTripOf } from '../../buses/premium/day-trips';
import type { PremiumBusArrival } from '../../buses/premium/premium-slots';
import { useRescheduledRide } from '../reschedule-mode';
import { type ShuttleField, selectShuttleBooking, shuttleActions } from '../shuttle-slice';
import { useShuttleStops } from '../stops/use-shuttle-stops';
import { withoutClosedTrips } from './reschedule-rules';
import {
  buildBookableArrivals,
  buildBookableDayLabels,
  buildDateTabs,
  buildDayTrips,
  buildOrderedTrips,
  filterDateGroupsWithinDays,
  resolveSelectedDate,
} from './trip-list';
import { dateForGroupLabel } from './trip-times';
import { useShuttleTrips } from './use-shuttle-trips';

/**
 * Counted from today, which comes on top: today and the seven days after it.
 */
const BOOKABLE_DAYS = 7;
/** The chosen trip and the ones after it, among which the rider can still change their mind. */
const SHOWN_TRIPS = 4;

/** Back to the search, to change one end of the ride. The other one stays. */
function editShuttleStops(editField: ShuttleField) {
  dispatch(shuttleActions.setShuttleActiveField(editField));
  popTo('shuttleDestinationSearch', { editField });
}

/** Why there can't be any trips, whatever the backend knows. */
function faultOf({ sourceStop, destinationStop }: ReturnType<typeof selectShuttleBooking>) {
  // A missing start is reported before a missing end, so with neither stop chosen the answer is
  // 'noStart'.
  if (!sourceStop) return 'noStart';
  if (!destinationStop) return 'noEnd';
  // Two stops with different codes can share a name, such as those on either side of a road, so an
  // equal name is enough.
  return sourceStop.code === destinationStop.code || sourceStop.name === destinationStop.name
    ? 'sameStop'
    : undefined;
}

/** The trips between the chosen stops, day by day. */
export function useTripSelection() {
  const booking = useAppSelector(selectShuttleBooking);
  const { sourceStop, destinationStop } = booking;
  const { isRescheduleMode: isReschedule, booked } = useRescheduledRide();
  const { PremiumBusTicketConfig: rules } = useAppSelector(selectAppConfig).screenConfig.ticketScreenConfig;
  const { byCode } = useShuttleStops();
  const fault = faultOf(booking);
  const isFocused = useIsFocused();
  // Tomorrow's trips are today's once the night is over.
  const [chosenDay, setChosenDay] = useState<number>();

  // A missing stop is also a fault, so the empty codes are only passed on together with
  // `isPaused`.
  const trips = useShuttleTrips({
    sourceCode: sourceStop?.code ?? '',
    destinationCode: destinationStop?.code ?? '',
    sourceName: sourceStop?.name,
    keepsStops: isReschedule,
    isPaused: !isFocused || !!fault,
  });
  const { arrivals, dateGroups } = withoutClosedTrips(trips.data, isReschedule ? booked : undefined, rules);
  // The configured limit counts only while a ride is moved. If it is missing or 0, the usual seven
  // days apply.
  const days = (isReschedule && rules.rescheduleMaxDaysAhead) || BOOKABLE_DAYS;
  const groups = filterDateGroupsWithinDays(dateGroups, days);
  const bookable = buildBookableArrivals(arrivals);
  const labels = buildBookableDayLabels(groups, bookable);
  // The day is kept as a time and not as a label, so a day picked as "Tomorrow" is found again
  // once its label is "Today". Labels that can't be read were dropped with their groups above;
  // otherwise their undefined date would match a day that was never chosen.
  const selected = labels.find(label => dateForGroupLabel(label)?.getTime() === chosenDay);
  const dateLabel = resolveSelectedDate(selected, labels);
  const dayTrips = buildDayTrips(buildOrderedTrips(bookable, groups), dateLabel);

  // The name from the stored stops comes first, then the one that came with the rider's choice.
  const nameOf = (code: string, given: string | undefined) => byCode.get(code)?.name ?? given ?? '';
  const sourceName = nameOf(trips.pair.sourceCode, sourceStop?.name);
  const destinationName = nameOf(trips.pair.destinationCode, destinationStop?.name);
  // Names are compared and not codes, so a ride from another stop of the same name doesn't count
  // as moved.
  const isMoved = sourceName !== sourceStop?.name || destinationName !== destinationStop?.name;

  function handleTripSelect(arrival: PremiumBusArrival) {
    const at = dayTrips.findIndex(trip => trip.arrival.id === arrival.id);
    // Stays within the selected day and may hold fewer than four: the sixth of seven trips brings
    // only the seventh along. Trips for which `dayTripOf` gives an empty list drop out, and if
    // none is left, the rider stays on this screen.
    const chosen = dayTrips.slice(at, at + SHOWN_TRIPS).flatMap(trip => dayTripOf(trip.arrival, trips.data));
    const [first] = chosen;
    if (!first) return;
    navigate('shuttleConfirm', {
      routeCode: first.routeCode,
      sourceStopCode: first.sourceStopCode,
      destinationStopCode: first.destinationStopCode ?? trips.pair.destinationCode,
      serviceTier: 'SHUTTLE',
      dayTrips: chosen,
      sourceName,
      destinationName,
    });
  }

  // Once there is data, a later error neither hides the trips nor counts as a failure, and polling
  // doesn't bring the loading state back.
  const hasAnswer = !!trips.serviceabilityData;
  return {
    fault,
    isReschedule,
    sourceName,
    destinationName,
    dayTrips,
    dateLabel,
    selectDate: (label: string) => setChosenDay(dateForGroupLabel(label)?.getTime()),
    handleTripSelect,
    dateTabs: buildDateTabs(groups, labels),
    /** The shuttles call elsewhere than the rider has asked for. */
    isMoved: hasAnswer && isMoved,
    isLoading: !fault && !hasAnswer && !trips.error,
    hasFailed: !fault && !hasAnswer && !!trips.error,
    /** Undefined while a booked ride is moved, since its ticket is only valid between its own stops. */
    onPressStops: isReschedule ? undefined : editShuttleStops,
    editStops: editShuttleStops,
  };
}

export type TripSelection = ReturnType<typeof useTripSelection>;
