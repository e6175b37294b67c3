const handlers: (() => boolean)[] = [];

/** On a desk the Escape key is the back button. */
function onKeyDown(event: KeyboardEvent) {
  if (event.key !== 'Escape' || event.isComposing || event.defaultPrevented) return;
  if (handlers.toReversed().some(isHandled => isHandled())) event.preventDefault();
}

export function addBackPressHandler(isHandled: () => boolean): () => void {
  if (handlers.length === 0) document.addEventListener('keydown', onKeyDown);
  handlers.push(isHandled);
  return () => {
    handlers.splice(handlers.lastIndexOf(isHandled), 1);
    if (handlers.length === 0) document.removeEventListener('keydown', onKeyDown);
  };
}
