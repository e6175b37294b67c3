import { useEffect } from 'react';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch } from '@/app/store/store';
import { selectJourneyWithId } from '../journey/journey-selectors';
import { journeyActions } from '../journey/journey-slice';
import { getShuttleBookingState, selectShuttleBooking, shuttleActions } from './shuttle-slice';

/** The booked ride that moves to another trip, while the shuttle screens are open for that. */
export function useRescheduledRide() {
  const { tripEntrySource, rescheduleJourneyId: journeyId } = useAppSelector(selectShuttleBooking);
  const booked = useAppSelector(state => selectJourneyWithId(state, journeyId)?.rescheduleContext);
  return { isRescheduleMode: tripEntrySource === 'reschedule', journeyId, booked };
}

export function endShuttleReschedule() {
  const { tripEntrySource, rescheduleJourneyId: id } = getShuttleBookingState();
  if (tripEntrySource !== 'reschedule') return;
  if (id) dispatch(journeyActions.clearJourneyReschedule({ id, payload: undefined }));
  dispatch(shuttleActions.takeUpShuttleSetAside());
  dispatch(shuttleActions.setShuttleTripEntrySource('search'));
}

/** Ends the rescheduling when the screen closes, so that the next chosen trip is a new booking. */
export const useEndOfReschedule = () => useEffect(() => endShuttleReschedule, []);
