/** Hears what is typed on the keyboard while no field has the focus. Gives the function that stops it. */
export function onTypedKey(hear: (key: string) => void) {
  function onKeyDown({ key, target, ctrlKey, metaKey, altKey }: KeyboardEvent) {
    const isInField = target instanceof HTMLInputElement || target instanceof HTMLTextAreaElement;
    // Enter on a button presses that button.
    const isOnButton = key === 'Enter' && target instanceof HTMLElement && target.tabIndex >= 0;
    if (!isInField && !isOnButton && !ctrlKey && !metaKey && !altKey) hear(key);
  }
  document.addEventListener('keydown', onKeyDown);
  return () => document.removeEventListener('keydown', onKeyDown);
}
