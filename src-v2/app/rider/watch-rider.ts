import { store } from '../store/store';
import { selectToken } from './auth-slice';

/**
 * Gives a function that tells whether the same rider is still signed in. An answer that comes after a logout
 * must not count for the next rider.
 */
export function watchRider() {
  const token = selectToken(store.getState());
  return () => token === selectToken(store.getState());
}
