import { useSyncExternalStore } from 'react';
import type { Scene, SceneStore } from './scene-store';

/** One part of what is drawn. Changes of other parts don't render anew. */
export function useScene<Part extends keyof Scene>(store: SceneStore, part: Part): Scene[Part] {
  const read = () => store.read()[part];
  return useSyncExternalStore(store.subscribe, read, read);
}
