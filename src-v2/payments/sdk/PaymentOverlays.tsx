import { Fragment, type ReactNode, useSyncExternalStore } from 'react';

let overlays: readonly { id: number; content: ReactNode }[] = [];
let lastId = 0;
const listeners = new Set<() => void>();

function setOverlays(next: typeof overlays) {
  overlays = next;
  for (const listener of listeners) listener();
}

function subscribe(listener: () => void) {
  listeners.add(listener);
  return () => void listeners.delete(listener);
}

/** Draws a page of the payment SDK over all screens and sheets, until the returned function is called. */
export function showOverlay(content: ReactNode): () => void {
  const overlay = { id: ++lastId, content };
  setOverlays([...overlays, overlay]);
  return () => setOverlays(overlays.filter(other => other !== overlay));
}

/** @internal For tests. */
export const closeOverlays = () => setOverlays([]);

/**
 * Draws the pages of `showOverlay`. Only this component is part of the first load; the pages themselves
 * aren't.
 */
export function PaymentOverlays() {
  const shown = useSyncExternalStore(subscribe, () => overlays);
  return shown.map(({ id, content }) => <Fragment key={id}>{content}</Fragment>);
}
