import type { LatLngV2 } from '@/app/session/places';
import type { MapMarker } from '@/maps/scene/map-records';

export interface TrackedPath {
  id: string;
  coordinates: readonly LatLngV2[];
  /** A path of width 0 isn't drawn, but vehicles still follow it. */
  style: { strokeColor?: string; strokeWidth?: number; lineDashPattern?: readonly number[] };
  /** The path is grey from here on. */
  highlightUntil?: LatLngV2;
}

type Callouts = Pick<
  MapMarker,
  'showCallout' | 'displayCalloutOnPress' | 'busStopEtaCallout' | 'primaryEtaMinutes' | 'secondaryEtaMinutes'
>;
type Look = Pick<MapMarker, 'iconType' | 'multimodalVariant'> & { rotation?: number };

export interface StaticMarker extends Callouts {
  id: string;
  location: LatLngV2;
  style: Look;
  title?: string;
  onClick?(): void;
}

export interface TrackedEntity {
  id: string;
  /** A vehicle whose path is missing isn't drawn. */
  pathId: string;
  location: LatLngV2;
  captionText: string;
  /** A vehicle with `blur` goes as soon as it is no longer reported. Any other stays for a while. */
  style: Look & { opacity?: number; blur?: boolean; iconScale?: number; flat?: boolean };
  /** It travels against the order of its path's vertices. */
  isReverseDirection?: boolean;
  serviceSubTypes?: readonly string[];
  onClick?(): void;
}

export interface TrackedLists {
  paths: readonly TrackedPath[];
  staticMarkers: readonly StaticMarker[];
  trackedEntities: readonly TrackedEntity[];
}
