const PRESS_PX = 12;
const MOST_REMEMBERED = 10;
const BUTTONS = '[tabindex], a, button, input, textarea, select, label';

interface Touch {
  x: number;
  y: number;
  button: Element | null;
}

const buttonAt = ({ target }: Event) => (target instanceof Element ? target.closest(BUTTONS) : null);

/**
 * Each finger has an id of its own. A browser whose clicks don't tell theirs checks those of the mouse alone.
 */
const idOf = ({ pointerType = 'mouse', pointerId }: Partial<PointerEvent>) =>
  pointerType === 'mouse' ? 'mouse' : pointerId;

/**
 * Ignores the click at the end of a mouse drag: browsers send one when the mouse still is on the element
 * where the drag began, as when it drags a sheet. Ignores one on a button that has come under the finger
 * since it came down, too: while the page is busy, clicks wait and then go to whatever is there by then.
 */
export function keepDragsFromPressing() {
  const touches = new Map<unknown, Touch>();
  document.addEventListener(
    'pointerdown',
    event => {
      const { clientX: x, clientY: y } = event;
      // Where clicks don't tell theirs, one by a finger isn't to be measured from
      // where the mouse was pressed last.
      touches.delete('mouse');
      touches.set(idOf(event), { x, y, button: buttonAt(event) });
      // Most fingers that scroll never end in a click.
      if (touches.size > MOST_REMEMBERED) touches.delete(touches.keys().next().value);
    },
    true,
  );
  document.addEventListener(
    'click',
    event => {
      const touch = event.detail > 0 && touches.get(idOf(event));
      if (!touch) return;
      const hasMoved = Math.hypot(event.clientX - touch.x, event.clientY - touch.y) > PRESS_PX;
      if (hasMoved || touch.button !== buttonAt(event)) {
        event.stopPropagation();
        event.preventDefault();
      }
    },
    true,
  );
}
