import { useEffect } from 'react';
import { shallowEqual } from 'react-redux';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch } from '@/app/store/store';
import { rideActions } from '@/booking/ride-slice';
import { stageOf } from '@/booking/rides';
import { selectBookingDetailsWithId, selectRideIdWithBookingId } from '@/booking/store/booking-selectors';
import { phoneAwayFrom } from '@/booking/who-rides';

/** Notes until a ride begins whether the rider is far from its pickup: then they have booked it for somebody else. */
export function useWhoRides(bookingId: string) {
  const rideId = useAppSelector(state => selectRideIdWithBookingId(state, bookingId));
  const booking = useAppSelector(state => selectBookingDetailsWithId(state, bookingId));
  const phone = useAppSelector(state => booking && phoneAwayFrom(state, booking), shallowEqual);
  const isBefore = !!booking && ['coming', 'waiting'].includes(stageOf(booking));
  useEffect(() => {
    if (isBefore) dispatch(rideActions.setBookedFrom({ id: rideId, payload: phone }));
  }, [isBefore, rideId, phone]);
}
