import { watched } from '@/app/async/watched';

const modals = watched(0);

/** A system modal lies over the whole app, toasts included. Returns a function that ends that. */
export function coverApp() {
  modals.set(modals.get() + 1);
  return () => modals.set(modals.get() - 1);
}

export const useIsAppCovered = () => modals.useValue() > 0;
