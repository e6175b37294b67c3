import type { ReactNode } from 'react';
import type { StyleProp, TextProps, ViewStyle } from 'react-native';
import type { LatLngV2 } from '@/app/session/places';

/** Fractions of a picture's width and height. */
export interface Anchor {
  x: number;
  y: number;
}

export const MIDDLE: Anchor = { x: 0.5, y: 0.5 };

export interface Etas {
  primaryEtaMinutes?: number;
  secondaryEtaMinutes?: number;
}

/**
 * One pin. It is replaced, never changed, except for its place, its heading, its title and what a press does.
 */
export interface MapMarker extends Etas {
  id: string;
  /** Tells a pin from an earlier one of the same id, so that it starts at its own place. */
  drawing: number;
  /** The name under which its parts are drawn; other than the id for buses, which carry their number. */
  markerKey: string;
  coordinate: LatLngV2;
  zIndex: number;
  anchor: Anchor;
  /** Degrees from north. */
  rotation: number;
  /** Lies on the ground instead of facing the rider. */
  flat?: boolean;
  visible: boolean;
  opacity?: number;
  /** The text of the callout above the pin. */
  title: string;
  children?: ReactNode;
  style?: StyleProp<ViewStyle>;
  /** Which picture the pin shows, with its variant. */
  iconType?: string;
  vehicleVariant?: string;
  multimodalVariant?: string;
  markerScale?: number;
  appearAnimation?: 'pop';
  onClick?(): void;
  markerOnPress?(markerKey: string): void;
  displayCalloutOnPress?(): void;
  showEditIcon?: boolean;
  showCalloutPin?: boolean;
  badgeText?: string;
  prefixImage?: ReactNode;
  calloutTextProps?: TextProps;
  serviceSubTypes?: readonly string[];
  /** Whether the arrival times of a stop are open. */
  showCallout?: boolean;
  busStopEtaCallout?(etas: Etas): ReactNode;
}

export interface MapPolyline {
  id: string;
  coordinates: readonly LatLngV2[];
  visible: boolean;
  strokeColor: string;
  /** One colour for each vertex, or none. */
  strokeColors: readonly string[];
  strokeWidth: number;
  lineDashPattern?: readonly number[];
  /** The vertices that are drawn. */
  renderIndices: readonly number[];
}

export interface MapPolygon {
  id: string;
  coordinates: readonly LatLngV2[];
  strokeWidth: number;
  strokeColor: string;
  fillColor: string;
  visible: boolean;
  lineDashPattern: readonly number[];
}

export interface MapCircle {
  id: string;
  center: LatLngV2;
  /** In metres. */
  radius: number;
  strokeWidth: number;
  strokeColor: string;
  fillColor: string;
  visible: boolean;
}

/** One of the many vehicles nearby, which all come at once. */
export interface NativeMarkerEntry {
  id: string;
  latitude: number;
  longitude: number;
  /** Degrees from north; -1 when nobody knows. */
  rotation: number;
  zIndex: number;
  vehicleVariant: string;
  /** Set for buses and their clusters only, as are the fields below. */
  isCluster?: boolean;
  clusterCount?: number;
  /** Milliseconds for the way to a new position. */
  animationDuration?: number;
  size?: number;
  /** The short name of a bus's route. */
  title?: string;
  /** Whether the picture turns with `rotation`. */
  rotationEnabled?: boolean;
  hideCallout?: boolean;
  /** Icons before the title in the callout. */
  leftIcons?: readonly 'bus'[];
  /** Badges after it, such as "EV" for an electric bus. */
  rightIcons?: readonly string[];
  routeCode?: string;
  onPress?(): void;
}

/** Points of the screen. */
export interface Padding {
  top: number;
  right: number;
  bottom: number;
  left: number;
}

export interface Size {
  width: number;
  height: number;
}

/** Where the camera last settled, and whether the rider's finger brought it there. */
export interface SettledRegion {
  region: LatLngV2;
  isGesture: boolean;
}

export interface MapCamera {
  center: LatLngV2;
  /** As Google counts: the world is 256 points wide at zoom 0. */
  zoom: number;
  heading: number;
}
