import { useEffect, useReducer, useState } from 'react';
import type { DevControls } from '../dev-controls';

export interface PanelPageProps {
  controls: DevControls;
  state: ReturnType<DevControls['getState']>;
  /** Draws the panel again, for changes that nobody tells it of. */
  refresh: () => void;
}

/** Waits until the app in the phone offers its controls, and draws again whenever what they show has changed. */
export function useDevControls(phone: Window): PanelPageProps | undefined {
  const [controls, setControls] = useState<DevControls>();
  const [state, refresh] = useReducer(() => controls?.getState(), undefined);
  useEffect(() => {
    if (controls) {
      refresh();
      return controls.subscribe(refresh);
    }
    const timer = setInterval(
      () => setControls((phone as Window & { riderDevtools?: DevControls }).riderDevtools),
      200,
    );
    return () => clearInterval(timer);
  }, [controls, phone]);
  return controls && state && { controls, state, refresh };
}
