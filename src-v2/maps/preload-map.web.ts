import { whenFirstContentFrameDrawn } from '@/app/launch/first-frame';
import { loadDrawnCity } from './drawn-city/load-drawn-city';
import { loadLibrary } from './surface/map-library';

/** Lets the map load beside the screen that is going to show it, but not before the app's first screen is drawn. */
export function preloadMap() {
  whenFirstContentFrameDrawn(() => {
    // Whoever shows the map tries again, and tells of failures.
    for (const load of [loadDrawnCity, loadLibrary]) load().catch(() => undefined);
  });
}
