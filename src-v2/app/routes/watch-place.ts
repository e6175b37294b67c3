import { fieldsOf } from '@/api/codec/decoder';
import { selectIsPaymentPageOpen } from '../session/session-selectors';
import { store } from '../store/store';
import { isCodeShown, isFrontHeld, watchHolders } from './hold-front';
import { navigationRef } from './navigation-ref';
import { findScreen } from './screen-registry';

const frontRoute = () => (navigationRef.isReady() ? navigationRef.getCurrentRoute() : undefined);

export const screenKeyInFront = () => frontRoute()?.key;

/** The trips tab shows one ride after the other. */
const rideInFront = () => fieldsOf(frontRoute()?.params).bookingId;

const HOME = 'homeTab_homeScreen';

/** How far the ride is that the rider puts together on the screen in front. */
function searchInFront() {
  const name = frontRoute()?.name ?? HOME;
  if (name !== HOME && findScreen(name)?.givesWayTo !== 'all') return '';
  const { bottomSheetStage, isSearchRunning } = store.getState().session;
  return `${bottomSheetStage} ${isSearchRunning}`;
}

/** Whether a search that goes on by itself does so before the rider's eyes. */
export const isSearchSeen = () =>
  searchInFront() !== '' && !isFrontHeld() && !isCodeShown() && !selectIsPaymentPageOpen(store.getState());

/**
 * Gives a function that tells whether the rider is still where they are now. They aren't on another screen or at
 * another ride, at another stage of the one that they put together, nor where an SOS, a ticket's code or the
 * payment page has come in front since.
 */
export function watchPlace() {
  const [screen, ride, search] = [screenKeyInFront(), rideInFront(), searchInFront()];
  const wasPaying = selectIsPaymentPageOpen(store.getState());
  const isHeldAnew = watchHolders();
  return () => {
    if (isHeldAnew() || (!wasPaying && selectIsPaymentPageOpen(store.getState()))) return false;
    // A tapped notification may start the app: then the first screen is still to come.
    if (screenKeyInFront() !== screen) return !screen;
    return rideInFront() === ride && searchInFront() === search;
  };
}
