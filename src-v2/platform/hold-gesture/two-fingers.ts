import type { GestureResponderEvent, ViewProps } from 'react-native';

/** Two fingers that rest on the screen, wherever that is. */
export interface HoldGesture {
  /** For the view around all screens. They watch the touches and take none away. */
  rootProps: ViewProps;
  /** Tells when the hold begins and ends. Returns a function that ends the listening. */
  listen(onChange: (isHeld: boolean) => void): () => void;
}

/** Fingers that move further than this are zooming a map. */
const STILL_WITHIN = 24;

let listener: ((isHeld: boolean) => void) | undefined;
let start: { pageX: number; pageY: number }[] = [];

function onFingers({ nativeEvent: { touches } }: GestureResponderEvent) {
  // A browser gives a list that is no array.
  start = Array.from(touches, ({ pageX, pageY }) => ({ pageX, pageY }));
  listener?.(touches.length === 2);
}

function onTouchMove({ nativeEvent: { touches } }: GestureResponderEvent) {
  const hasMoved = start.some(
    ({ pageX, pageY }, i) =>
      Math.hypot((touches[i]?.pageX ?? pageX) - pageX, (touches[i]?.pageY ?? pageY) - pageY) > STILL_WITHIN,
  );
  if (hasMoved) listener?.(false);
}

const release = () => listener?.(false);

export const twoFingers: HoldGesture = {
  rootProps: { onTouchStart: onFingers, onTouchMove, onTouchEnd: release, onTouchCancel: release },
  listen(onChange) {
    listener = onChange;
    return () => {
      listener = undefined;
    };
  },
};
