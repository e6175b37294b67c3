import type { LatLong } from '@/app/session/places';
import { centroid, METRES_PER_DEGREE, toRadians } from './spherical-geometry';

/** Web Mercator with the world 256 points wide at zoom 0. */
const METRES_PER_DP_AT_ZOOM_ZERO = 156543.03392;

/** Metres along the screen's own axes, which turn with the map. */
export interface ScreenMetres {
  right: number;
  up: number;
}

interface ScreenExtent {
  minRight: number;
  maxRight: number;
  minUp: number;
  maxUp: number;
}

interface Box {
  width: number;
  height: number;
}

export interface Insets {
  top: number;
  right: number;
  bottom: number;
  left: number;
}

export interface FitOptions {
  /** Degrees clockwise from north. */
  heading: number;
  /** The room that the points must fit into. */
  box: Box;
  /** The map view, and what sheets and bars cover of it. */
  viewport: Box & { insets: Insets };
  /** The padding that the map itself centres within. */
  nativeInsets: Insets;
  /** Room around the points. */
  haloMetres: number;
  minZoom: number;
  maxZoom: number;
}

export interface FittedCamera {
  center: LatLong;
  zoom: number;
  heading: number;
}

export const metresPerDp = (zoom: number, latitude: number) =>
  (METRES_PER_DP_AT_ZOOM_ZERO * Math.cos(toRadians(latitude))) / 2 ** zoom;

export function toScreenMetres(point: LatLong, origin: LatLong, heading: number): ScreenMetres {
  const east = (point.lon - origin.lon) * METRES_PER_DEGREE * Math.cos(toRadians(origin.lat));
  const north = (point.lat - origin.lat) * METRES_PER_DEGREE;
  const [cos, sin] = [Math.cos(toRadians(heading)), Math.sin(toRadians(heading))];
  return { right: east * cos - north * sin, up: east * sin + north * cos };
}

function fromScreenMetres({ right, up }: ScreenMetres, origin: LatLong, heading: number): LatLong {
  const [cos, sin] = [Math.cos(toRadians(heading)), Math.sin(toRadians(heading))];
  const east = right * cos + up * sin;
  const north = up * cos - right * sin;
  return {
    lat: origin.lat + north / METRES_PER_DEGREE,
    lon: origin.lon + east / (METRES_PER_DEGREE * Math.cos(toRadians(origin.lat))),
  };
}

function screenExtent(points: readonly LatLong[], origin: LatLong, heading: number): ScreenExtent {
  const extent = {
    minRight: Number.POSITIVE_INFINITY,
    maxRight: Number.NEGATIVE_INFINITY,
    minUp: Number.POSITIVE_INFINITY,
    maxUp: Number.NEGATIVE_INFINITY,
  };
  for (const point of points) {
    const { right, up } = toScreenMetres(point, origin, heading);
    extent.minRight = Math.min(extent.minRight, right);
    extent.maxRight = Math.max(extent.maxRight, right);
    extent.minUp = Math.min(extent.minUp, up);
    extent.maxUp = Math.max(extent.maxUp, up);
  }
  return extent;
}

const neededMetresPerDp = (extent: ScreenExtent, box: Box, halo: number) =>
  Math.max(
    (extent.maxRight - extent.minRight + 2 * halo) / box.width,
    (extent.maxUp - extent.minUp + 2 * halo) / box.height,
  );

const middleOf = ({ width, height }: Box, insets: Insets) => ({
  x: (insets.left + width - insets.right) / 2,
  y: (insets.top + height - insets.bottom) / 2,
});

/**
 * The camera that shows all points in the middle of the free part of the map. Nothing when there is no room.
 */
export function fitCamera(points: readonly LatLong[], options: FitOptions): FittedCamera | undefined {
  const { heading, box, viewport, nativeInsets, haloMetres, minZoom, maxZoom } = options;
  if (points.length === 0 || box.width <= 0 || box.height <= 0) return undefined;
  const origin = centroid(points);
  const extent = screenExtent(points, origin, heading);
  const needed = neededMetresPerDp(extent, box, haloMetres);
  const exact = needed > 0 ? Math.log2(metresPerDp(0, origin.lat) / needed) : maxZoom;
  const zoom = Math.min(Math.max(exact, minZoom), maxZoom);
  const scale = metresPerDp(zoom, origin.lat);
  const free = middleOf(viewport, viewport.insets);
  const native = middleOf(viewport, nativeInsets);
  const center = fromScreenMetres(
    {
      right: (extent.minRight + extent.maxRight) / 2 - (free.x - native.x) * scale,
      up: (extent.minUp + extent.maxUp) / 2 + (free.y - native.y) * scale,
    },
    origin,
    heading,
  );
  return { center, zoom, heading };
}
