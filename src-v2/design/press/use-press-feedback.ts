import { hapticEffect } from './haptics';
import { useScaleAnimation } from './use-scale-animation';

/** A light tap under the finger, and a little shrinking while it is down. */
export function usePressFeedback() {
  const { handlers, animatedStyle } = useScaleAnimation();
  const onPressIn = () => {
    hapticEffect('impactLight');
    handlers.onPressIn();
  };
  return { pressHandlers: { onPressIn, onPressOut: handlers.onPressOut }, pressStyle: animatedStyle };
}
