import { useSyncExternalStore } from 'react';

/** A value that components watch and that needn't be in the store, such as how many sheets are open. */
export function watched<T>(initial: T) {
  let value = initial;
  const watchers = new Set<() => void>();
  const get = () => value;
  function watch(tell: () => void) {
    watchers.add(tell);
    return () => void watchers.delete(tell);
  }

  return {
    get,
    /** Returns a function that ends the watching. */
    watch,
    set(next: T) {
      value = next;
      for (const tell of [...watchers]) tell();
    },
    useValue: () => useSyncExternalStore(watch, get, get),
  };
}
