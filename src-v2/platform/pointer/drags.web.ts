const PRESS_PX = 12;

/** A mouse that drags a sheet ends on what it began on, which browsers take for a click. */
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
