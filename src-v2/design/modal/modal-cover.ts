import { useSyncExternalStore } from 'react';

let modals = 0;
const watchers = new Set<() => void>();

function change(by: number) {
  modals += by;
  for (const tell of [...watchers]) tell();
}

/** A system modal lies over the whole app, toasts included. Returns a function that ends that. */
export function coverApp() {
  change(1);
  return () => change(-1);
}

function watch(tell: () => void) {
  watchers.add(tell);
  return () => void watchers.delete(tell);
}

export const useIsAppCovered = () => useSyncExternalStore(watch, () => modals > 0);
