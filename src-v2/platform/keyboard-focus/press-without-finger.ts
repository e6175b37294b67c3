/**
 * Lets controls that are dragged be pressed by switches, by voice and with a
 * connected keyboard. A tap is no press.
 */
export const pressWithoutFinger = (press: () => void) => ({
  focusable: true,
  onClick: press,
  accessibilityActions: [{ name: 'activate' }],
  onAccessibilityAction: press,
});
