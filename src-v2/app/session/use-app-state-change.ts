import { useEffect, useEffectEvent } from 'react';
import { useAppSelector } from '../store/hooks';
import type { AppActivity } from './session-enums';
import { selectAppState } from './session-selectors';

interface Reactions {
  onActive?: () => void;
  onBackground?: () => void;
  onInactive?: () => void;
}

/** Tells a screen when the app comes to the front or leaves it; at first, where the app is now. */
export function useAppStateChange({ onActive, onBackground, onInactive }: Reactions) {
  const appState = useAppSelector(selectAppState);
  const react = useEffectEvent((now: AppActivity) => {
    ({ active: onActive, background: onBackground, inactive: onInactive })[now]?.();
  });
  useEffect(() => react(appState), [appState]);
}
