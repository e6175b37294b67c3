import { createContext } from 'react';
import type { MapHandle } from './scene/map-handle';

export interface MapContextValue {
  /** The handle of the map behind these screens; empty where there is none. */
  mapRef: { readonly current: MapHandle | null };
  /** False just after a press on a marker, which the map also tells as a press on itself. */
  shouldAllowMapPress(): boolean;
  onMarkerPress(): void;
}

export const MapContext = createContext<MapContextValue>({
  mapRef: { current: null },
  shouldAllowMapPress: () => true,
  onMarkerPress() {},
});
