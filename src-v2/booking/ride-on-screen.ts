import { selectBookingId } from '@/app/rider/user-selectors';
import { navigationRef } from '@/app/routes/navigation-ref';
import { store } from '@/app/store/store';

/** Whether the rider is looking at this ride. The trips tab may also show a journey. */
export function isRideOnScreen(bookingId: string): boolean {
  const route = navigationRef.isReady() ? navigationRef.getCurrentRoute() : undefined;
  const showsJourney = !!route?.params && 'showsJourney' in route.params && !!route.params.showsJourney;
  return (
    route?.name === 'liveTab_homeScreen' && !showsJourney && selectBookingId(store.getState()) === bookingId
  );
}
