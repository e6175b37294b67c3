import { selectIsPaymentPageOpen } from '../session/session-selectors';
import { store } from '../store/store';
import { watchHolders } from './hold-front';
import { navigationRef } from './navigation-ref';
import { findScreen } from './screen-registry';

const frontRoute = () => (navigationRef.isReady() ? navigationRef.getCurrentRoute() : undefined);

export const screenKeyInFront = () => frontRoute()?.key;

/** How far the ride is that the rider puts together on the screen in front. */
function searchInFront() {
  const name = frontRoute()?.name ?? '';
  if (name !== 'homeTab_homeScreen' && findScreen(name)?.givesWayTo !== 'all') return '';
  const { bottomSheetStage, isSearchRunning } = store.getState().session;
  return `${bottomSheetStage} ${isSearchRunning}`;
}

/**
 * Gives a function that tells whether the rider is still where they are now. They aren't on another screen, at
 * another stage of the ride that they put together, nor where an SOS, a ticket's code or the payment page has
 * come in front since.
 */
export function watchPlace() {
  const [screen, search] = [screenKeyInFront(), searchInFront()];
  const wasPaying = selectIsPaymentPageOpen(store.getState());
  const isHeldAnew = watchHolders();
  return () => {
    // A tapped notification may start the app: then the first screen is still to come.
    if (screen && (screenKeyInFront() !== screen || searchInFront() !== search)) return false;
    return !isHeldAnew() && (wasPaying || !selectIsPaymentPageOpen(store.getState()));
  };
}
