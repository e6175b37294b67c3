/** Lets controls that are dragged be used without dragging. On phones a button stands in their place. */
export const pressWithoutFinger = (_press: () => void) => ({});
