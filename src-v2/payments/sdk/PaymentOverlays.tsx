import { Fragment, type ReactNode } from 'react';
import { watched } from '@/app/async/watched';

const overlays = watched<readonly { id: number; content: ReactNode }[]>([]);
let lastId = 0;

/** Draws a page of the payment SDK over all screens and sheets, until the returned function is called. */
export function showOverlay(content: ReactNode): () => void {
  const overlay = { id: ++lastId, content };
  overlays.set([...overlays.get(), overlay]);
  return () => overlays.set(overlays.get().filter(other => other !== overlay));
}

export const isOverlayShown = () => overlays.get().length > 0;

/** @internal For tests. */
export const closeOverlays = () => overlays.set([]);

/**
 * Draws the pages of `showOverlay`. Only this component is part of the first load; the pages themselves
 * aren't.
 */
export function PaymentOverlays() {
  const shown = overlays.useValue();
  return shown.map(({ id, content }) => <Fragment key={id}>{content}</Fragment>);
}
