import { selectBookingId } from '@/app/rider/user-selectors';
import { navigationRef } from '@/app/routes/navigation-ref';
import { store } from '@/app/store/store';
import { stageOf } from './rides';
import { selectBookingDetailsWithId } from './store/booking-selectors';

/** Whether the rider is looking at this ride. The trips tab may also show a journey. */
export function isRideOnScreen(bookingId: string): boolean {
  const route = navigationRef.isReady() ? navigationRef.getCurrentRoute() : undefined;
  const showsJourney = !!route?.params && 'showsJourney' in route.params && !!route.params.showsJourney;
  return (
    route?.name === 'liveTab_homeScreen' && !showsJourney && selectBookingId(store.getState()) === bookingId
  );
}

/** Whether the rider is looking at a ride that they have yet to get into: its driver may be reading the start code. */
export function isStartCodeOnScreen(): boolean {
  const state = store.getState();
  const bookingId = selectBookingId(state);
  const booking = selectBookingDetailsWithId(state, bookingId);
  return (
    !!bookingId &&
    !!booking &&
    ['coming', 'waiting', 'boarding'].includes(stageOf(booking)) &&
    isRideOnScreen(bookingId)
  );
}
