import { store } from '@/app/store/store';
import { isPickupLeftBehind } from './pickup-of-rider';

const LONGEST_WAIT_MS = 4000;

const isPickupComing = () => {
  const { session } = store.getState();
  const isMissing = !session.searchedSource && !!session.currentLocationCoords?.coords;
  return isMissing || isPickupLeftBehind(session);
};

/**
 * A ride begins where the rider stands unless they say otherwise. Gives the look-up
 * of that place a moment to end.
 */
export function awaitPickup(): Promise<void> {
  if (!isPickupComing()) return Promise.resolve();
  return new Promise(done => {
    const finish = () => {
      clearTimeout(timer);
      stopListening();
      done();
    };
    const timer = setTimeout(finish, LONGEST_WAIT_MS);
    const stopListening = store.subscribe(() => {
      if (!isPickupComing()) finish();
    });
  });
}
