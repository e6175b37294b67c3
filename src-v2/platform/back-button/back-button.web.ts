const handlers: (() => boolean)[] = [];
const press = () => handlers.toReversed().some(isHandled => isHandled());

/** On a desk the Escape key is the back button. Inputs keep their keys to themselves, so it is taken on its way in. */
function onKeyDown(event: KeyboardEvent) {
  if (event.key !== 'Escape' || event.isComposing) return;
  if (press()) event.preventDefault();
}

/**
 * The browser's own back button would leave the page. So an entry of the history lies over the page, and the press that
 * uncovers the page is the app's. Browsers skip entries that are made without a touch of the rider.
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
