import type { View } from 'react-native';

const FOCUSABLE = 'a[href], button, input, select, textarea, [tabindex]';
const open: HTMLElement[] = [];

const focusableIn = (element: HTMLElement) =>
  [...element.querySelectorAll<HTMLElement>(FOCUSABLE)].filter(
    ({ tabIndex, offsetParent }) => tabIndex >= 0 && offsetParent !== null,
  );

/** Lets the Tab key run in circles in what has opened last. */
function onKeyDown(event: KeyboardEvent) {
  const container = open.at(-1);
  if (event.key !== 'Tab' || !container) return;
  const focusable = focusableIn(container);
  const [first] = focusable;
  const last = focusable.at(-1);
  if (!first || !last) return event.preventDefault();
  const { activeElement } = document;
  const isOutside = !container.contains(activeElement) || activeElement === container;
  const next = event.shiftKey
    ? (isOutside || activeElement === first) && last
    : (isOutside || activeElement === last) && first;
  if (!next) return;
  event.preventDefault();
  next.focus();
}

/**
 * React hears no events while it takes a view away, so an element that gets the focus then doesn't know of
 * it, nor the sheet that has to keep it in sight. They are told once React listens again.
 */
function giveBack(element: HTMLElement) {
  element.focus({ preventScroll: true });
  queueMicrotask(() => {
    if (document.activeElement === element)
      element.dispatchEvent(new FocusEvent('focusin', { bubbles: true }));
  });
}

/** Keeps the keyboard's focus in a view that lies over everything else, and gives it back afterwards. */
export function keepFocusInside(view: View): () => void {
  const container = view as unknown as HTMLElement;
  const before = document.activeElement;
  if (!container.contains(before)) container.focus({ preventScroll: true });
  if (open.length === 0) document.addEventListener('keydown', onKeyDown, true);
  open.push(container);

  return () => {
    open.splice(open.lastIndexOf(container), 1);
    if (open.length === 0) document.removeEventListener('keydown', onKeyDown, true);
    const isLost = document.activeElement === document.body || container.contains(document.activeElement);
    if (isLost && before instanceof HTMLElement) giveBack(before);
  };
}
