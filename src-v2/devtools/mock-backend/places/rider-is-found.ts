import { selectCurrentLocationCoords } from '@/app/session/session-selectors';
import { store } from '@/app/store/store';

const LONGEST_WAIT_MS = 20_000;

/**
 * Resolves once the app knows where the rider stands, which it learns a moment after its start. Journeys
 * begin there. Without a position it gives up waiting.
 */
export const riderIsFound = () =>
  new Promise<void>(resolve => {
    const isFound = () => {
      const state = store.getState();
      return !!state.session.currentLocation && !!selectCurrentLocationCoords(state);
    };
    if (isFound()) return resolve();
    const finish = () => {
      clearTimeout(timer);
      stopWaiting();
      resolve();
    };
    const timer = setTimeout(finish, LONGEST_WAIT_MS);
    const stopWaiting = store.subscribe(() => {
      if (isFound()) finish();
    });
  });
