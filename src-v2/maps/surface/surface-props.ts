import type { ReactNode, Ref } from 'react';
import type { LatLngV2 } from '@/app/session/places';
import type { MapHandle } from '../scene/map-handle';
import type { Anchor, SettledRegion } from '../scene/map-records';
import type { MarkerHandle } from '../scene/pin-handles';
import type { StartView } from '../use-start-view';

/** The map itself: the base map, lines and areas, and the camera. One file for each host draws it. */
export interface MapSurfaceProps extends StartView {
  handle: MapHandle;
  minZoomLevel?: number;
  maxZoomLevel?: number;
  showsUserLocation: boolean;
  userLocation?: LatLngV2;
  onPress(): void;
  onMoveStart(): void;
  onSettle(region: SettledRegion, zoom: number): void;
  /** The markers. */
  children: ReactNode;
}

/** A view that stands on a point of the map. Once drawn, only its handle moves and turns it. */
export interface AnimatedMarkerProps {
  coordinate: LatLngV2;
  rotation?: number;
  anchor: Anchor;
  zIndex?: number;
  opacity?: number;
  /** Turns and tilts with the map. */
  flat?: boolean;
  onPress?(): void;
  children: ReactNode;
  ref?: Ref<MarkerHandle>;
}
