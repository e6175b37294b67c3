import { createSlice, type PayloadAction, type WithSlice } from '@reduxjs/toolkit';
import { selectActiveRideSearchId, selectSearchId } from '@/app/rider/user-selectors';
import { navigate } from '@/app/routes/navigate';
import { resetIds } from '@/app/session/booking-flow-actions';
import { type AppState, addSlice, dispatch, store } from '@/app/store/store';
import { leaveSearch } from '@/places/search/steps/leave-search';
import { isFrontTaken } from './lead-rider';

/** What a ride that is a leg of a journey knows of that journey. */
export interface MultimodalProps {
  journeyId: string;
  currentLegOrder: string;
  isLastMile: boolean;
  previousLegOrderTravelMode?: string;
  previousLegOrderTravelModeStatusConfirmed?: boolean;
}

/**
 * "skipped" is a search for a driver that the rider called off; "open" leaves the leg to be booked
 * again, and "expired" at new fares.
 */
export type LegRideEnd = 'completed' | 'skipped' | 'open' | 'expired';

interface JourneyLegRide {
  multimodalProps?: MultimodalProps;
  searchId?: string;
  bookingId?: string;
  /** Set from the ride's end until the journey has taken note of it. */
  end?: LegRideEnd;
}

const journeyLegSlice = createSlice({
  name: 'journeyLegRide',
  initialState: {} as JourneyLegRide,
  reducers: {
    legRideBegan: (_, { payload }: PayloadAction<JourneyLegRide>) => payload,
    legRideEnded: (ride, { payload: end }: PayloadAction<LegRideEnd>) => ({ ...ride, end }),
    legRideSettled: () => ({}),
  },
});

declare module '@/app/store/store' {
  interface AppState extends WithSlice<typeof journeyLegSlice> {}
}
addSlice(journeyLegSlice, { saved: { version: 1 } });

export const { legRideBegan, legRideEnded, legRideSettled } = journeyLegSlice.actions;

/** The journey that the rider's search or ride belongs to, if any. */
export function selectMultimodalProps(state: AppState, bookingId?: string | null) {
  const ride = state.journeyLegRide;
  // A ride that was booked ahead has no search of its own. That on screen may be for a leg's driver.
  const searchId = bookingId ? selectActiveRideSearchId(state, bookingId) : selectSearchId(state);
  const isSameSearch = !!ride.searchId && ride.searchId === searchId;
  return !ride.end && (isSameSearch || (!!bookingId && bookingId === ride.bookingId))
    ? ride.multimodalProps
    : undefined;
}

/** Like `selectMultimodalProps`, but only while that journey is under way. Else a ride ends as usual. */
export function selectJourneyToGoOn(state: AppState, bookingId?: string | null) {
  const multimodalProps = selectMultimodalProps(state, bookingId);
  return multimodalProps?.journeyId === state.session.liveJourneyId ? multimodalProps : undefined;
}

/** Puts a journey's ride or search away. False, and nothing is done, for any other ride. */
export function putLegRideAway(end: LegRideEnd, bookingId: string | null = null) {
  if (!selectJourneyToGoOn(store.getState(), bookingId)) return false;
  if (bookingId) resetIds(bookingId);
  else leaveSearch('back_to_journey');
  dispatch(legRideEnded(end));
  return true;
}

/** Also shows the journey, unless the rider has come to something like an SOS meanwhile. */
export function returnToJourney(end: LegRideEnd, bookingId?: string | null) {
  const isOfJourney = putLegRideAway(end, bookingId);
  if (isOfJourney && !isFrontTaken()) navigate('liveTab_homeScreen', {});
  return isOfJourney;
}

/** Leaves a ride that goes on: for the journey that it is a leg of, else for home. */
export function putRideAway(bookingId: string) {
  if (selectJourneyToGoOn(store.getState(), bookingId))
    navigate('liveTab_homeScreen', { showsJourney: true });
  else navigate('homeTab_homeScreen');
}
