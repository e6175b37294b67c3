/** Lets controls that are dragged be used with the keyboard and by screen readers, whose clicks have no pointer. */
export const pressWithoutFinger = (press: () => void) => ({
  tabIndex: 0,
  onKeyDown({ key }: { key: string }) {
    if (key === 'Enter' || key === ' ') press();
  },
  onClick({ detail }: { detail: number }) {
    if (detail === 0) press();
  },
});
