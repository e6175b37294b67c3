import { useSyncExternalStore } from 'react';
import { type AppState, store } from '../store/store';
import { eachSecond } from './each-second';

function subscribe(listener: () => void) {
  const stops = [store.subscribe(listener), eachSecond(listener)];
  return () => {
    for (const stop of stops) stop();
  };
}

/** A value of the store that also depends on the time, such as which rides are near. */
export function useOverTime<T extends string | number | boolean | null | undefined>(
  select: (state: AppState) => T,
): T {
  const read = () => select(store.getState());
  return useSyncExternalStore(subscribe, read, read);
}
