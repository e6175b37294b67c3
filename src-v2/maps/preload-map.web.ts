import { whenSplashHidden } from '@/app/launch/splash';
import { loadDrawnCity } from './drawn-city/load-drawn-city';
import { canDrawMaps } from './surface/can-draw-maps';
import { loadLibrary } from './surface/map-library';

/** Lets the map load beside the screen that is going to show it, but not while the splash covers it. */
export function preloadMap() {
  whenSplashHidden(() => {
    // Failures are ignored here: the component that shows the map tries again, and logs them.
    const loads = canDrawMaps() ? [loadDrawnCity, loadLibrary] : [loadDrawnCity];
    for (const load of loads) load().catch(() => undefined);
  });
}
