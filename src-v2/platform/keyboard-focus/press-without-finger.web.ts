/**
 * Lets controls that are dragged be used with the keyboard and by screen readers, whose clicks have no
 * pointer. For those with the role of a button, whose clicks the keyboard makes too.
 */
export const pressWithoutFinger = (press: () => void) => ({
  tabIndex: 0,
  onClick({ detail }: { detail: number }) {
    if (detail === 0) press();
  },
});
