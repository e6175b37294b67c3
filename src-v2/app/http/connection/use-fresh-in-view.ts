import { useEffect, useEffectEvent } from 'react';
import { useIsVisible } from '../../session/use-is-visible';
import { whenLineIsBack } from './line';

/**
 * Asks anew when the rider comes to the screen, and while they look, each time that calls get through again.
 */
export function useFreshInView(ask: () => unknown) {
  const isVisible = useIsVisible();
  const askAnew = useEffectEvent(ask);
  useEffect(() => {
    if (!isVisible) return;
    void askAnew();
    return whenLineIsBack(() => askAnew());
  }, [isVisible]);
}
