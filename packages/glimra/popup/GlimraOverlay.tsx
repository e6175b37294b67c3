import { lazy, Suspense, useSyncExternalStore } from 'react';
import { getShownPopup, onShownPopupChange } from '../module/popup';

// A pop-up whose code doesn't arrive is not worth an error screen.
const PopupCard = lazy(() =>
  import('./PopupCard').then(
    loaded => ({ default: loaded.PopupCard }),
    () => ({ default: () => <></> }),
  ),
);

/** Draws the pop-up over the app. Mount it once, at the root. */
export function GlimraOverlay() {
  const shown = useSyncExternalStore(onShownPopupChange, getShownPopup);
  if (!shown) return null;
  return (
    <Suspense fallback={null}>
      <PopupCard key={shown.popup.id} {...shown} />
    </Suspense>
  );
}
