const handlers: (() => boolean)[] = [];
const press = () => handlers.toReversed().some(isHandled => isHandled());

/**
 * On a computer the Escape key is the back button. The key is caught before it reaches an input, which would
 * keep it.
 */
function onKeyDown(event: KeyboardEvent) {
  if (event.key !== 'Escape' || event.isComposing) return;
  if (press()) event.preventDefault();
}

/**
 * The browser's own back button would leave the page. So an extra entry is added to the history, and going
 * back from it counts as a back press in the app. The entry is added at a touch, since browsers skip those
 * made without one.
 */
const COVER = 'cover';
const coverPage = () => {
  if (window.history.state !== COVER) window.history.pushState(COVER, '');
};
function onHistoryMove({ state }: PopStateEvent) {
  if (state === COVER) return;
  if (press()) window.history.forward();
  else window.history.back();
}

function listen() {
  document.addEventListener('keydown', onKeyDown, true);
  document.addEventListener('pointerdown', coverPage);
  window.addEventListener('popstate', onHistoryMove);
}
function stopListening() {
  document.removeEventListener('keydown', onKeyDown, true);
  document.removeEventListener('pointerdown', coverPage);
  window.removeEventListener('popstate', onHistoryMove);
}

export function addBackPressHandler(isHandled: () => boolean): () => void {
  if (handlers.length === 0) listen();
  handlers.push(isHandled);
  return () => {
    handlers.splice(handlers.lastIndexOf(isHandled), 1);
    if (handlers.length === 0) stopListening();
  };
}
