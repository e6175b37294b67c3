import { useEffect } from 'react';
import { fieldsOf } from '@/api/codec/decoder';
import { watched } from '@/app/async/watched';
import { selectActiveBookingIds, selectBookingId } from '@/app/rider/user-selectors';
import { navigationRef } from '@/app/routes/navigation-ref';
import { useIsInFront } from '@/app/routes/use-is-in-front';
import { riderPoint, selectLiveJourneyId } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { type AppState, store } from '@/app/store/store';
import { isBookingReallocated } from '@/booking/booking-kind';
import { selectOwnRides, selectRideToShow, selectWaitingRides, stageOf } from '@/booking/rides';
import { selectBookingDetailsWithId } from '@/booking/store/booking-selectors';
import { selectAppConfig } from '@/config/selectors';
import { unlessDone } from './sos-running';

// The trips tab shows one thing. Whoever wants to know what it is asks here.
//
// the rider has a journey, and                                       the tab shows
// no ride, or one that only waits for its rating                     the journey
// a ride, also one that is still loading                             the ride
// a ride that is over, with an open SOS or while they look at it     the ride
// any ride, and has asked for the journey                            the journey

interface TabParams {
  /** The ride that the rider has opened. */
  bookingId?: string;
  /** They want to see the journey, though the ride of one of its legs may go on. */
  showsJourney?: boolean;
}

type Trip = { ride: string; journey?: undefined } | { ride?: undefined; journey: string };

/**
 * The driver has given the ride back. Until it is known who comes instead, only the name and plate
 * of the wrong one could be shown.
 */
function isGivenBack(state: AppState, bookingId?: string | null) {
  const booking = selectBookingDetailsWithId(state, bookingId);
  return isBookingReallocated(booking?.status) && !booking?.supersededByBookingId;
}

/**
 * What the trips tab shows. `inFront` is the ride that the rider is looking at there: it
 * stays until they are led away.
 */
export function shownTrip(
  state: AppState,
  { bookingId, showsJourney }: TabParams = {},
  inFront?: string | null,
): Trip | undefined {
  const isFollowed = selectAppConfig(state).flowConfig.enableLiveTracking;
  const journey = (isFollowed && selectLiveJourneyId(state)) || undefined;
  if (showsJourney && journey) return { journey };
  const wantedIds = [unlessDone(state, bookingId), inFront, unlessDone(state, selectBookingId(state))];
  const ride = selectRideToShow(state, ...wantedIds.filter(id => !isGivenBack(state, id)));
  if (ride) return { ride };
  return journey ? { journey } : undefined;
}

/** The ride that the trips tab has drawn last. */
const drawnRide = watched<string | undefined>(undefined);

/** What the trips tab shows, for that tab. */
export function useShownTrip(params: TabParams) {
  const drawn = drawnRide.useValue();
  const isInFront = useIsInFront();
  const select = (state: AppState) => shownTrip(state, params, isInFront ? drawn : unlessDone(state, drawn));
  const ride = useAppSelector(state => select(state)?.ride);
  const journey = useAppSelector(state => select(state)?.journey);
  useEffect(() => drawnRide.set(ride), [ride]);
  useEffect(() => () => drawnRide.set(undefined), []);
  return { ride, journey };
}

/** With what the trips tab was opened last. */
function paramsOf(tab: { params?: object }): TabParams {
  const { bookingId, showsJourney } = fieldsOf(tab.params);
  return {
    bookingId: typeof bookingId === 'string' ? bookingId : undefined,
    showsJourney: !!showsJourney,
  };
}

/**
 * The ride that the rider has to get into now, as its driver waits where they are, though the trips tab shows
 * something else, such as a friend's ride or their journey. A press on that tab opens it.
 */
export function rideToMeet(state: AppState, tab: { params?: object }): string | undefined {
  // Without a position, any ride might be the rider's own.
  const waiting = riderPoint(state) ? selectWaitingRides(state) : [];
  const toMeet = selectOwnRides(state).filter(id => waiting.includes(id));
  const shown = shownTrip(state, paramsOf(tab), drawnRide.get())?.ride;
  return toMeet.includes(shown ?? '') ? undefined : toMeet[0];
}

/** The same while the trips tab is in front, and nothing while another screen is. */
function paramsInFront(): TabParams | undefined {
  const route = navigationRef.isReady() ? navigationRef.getCurrentRoute() : undefined;
  return route?.name === 'liveTab_homeScreen' ? paramsOf(route) : undefined;
}

/** What the rider is looking at on the trips tab. */
export function tripInFront(): Trip | undefined {
  const params = paramsInFront();
  return params && shownTrip(store.getState(), params, drawnRide.get());
}

/**
 * Whether the rider is looking at this ride. One that has just lost its driver is drawn still,
 * though it won't be shown again.
 */
export function isRideOnScreen(bookingId: string): boolean {
  const isDrawn =
    drawnRide.get() === bookingId && selectActiveBookingIds(store.getState()).includes(bookingId);
  return tripInFront()?.ride === bookingId || (isDrawn && !!paramsInFront());
}

/**
 * Whether the rider is looking at a ride that they have yet to get into: its driver
 * may be reading the start code.
 */
export function isStartCodeOnScreen(): boolean {
  const booking = selectBookingDetailsWithId(store.getState(), tripInFront()?.ride);
  return !!booking && ['coming', 'waiting', 'boarding'].includes(stageOf(booking));
}
