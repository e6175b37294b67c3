const PRESS_PX = 12;

/**
 * Ignores the click at the end of a mouse drag. Browsers send one when the mouse still is on the element
 * where the drag began, as when it drags a sheet.
 */
export function keepDragsFromPressing() {
  let from = { x: 0, y: 0 };
  document.addEventListener(
    'pointerdown',
    ({ clientX: x, clientY: y }) => {
      from = { x, y };
    },
    true,
  );
  document.addEventListener(
    'click',
    event => {
      const isByPointer = event.detail > 0;
      if (isByPointer && Math.hypot(event.clientX - from.x, event.clientY - from.y) > PRESS_PX) {
        event.stopPropagation();
        event.preventDefault();
      }
    },
    true,
  );
}
