import type { LatLong } from '@/app/session/places';
import { fitCamera } from '@/maps/geometry/camera-geometry';
import { distanceMetres, toRadians } from '@/maps/geometry/spherical-geometry';

export const INTRO_ZOOM = { fullScreen: 16.2, card: 17.2 };
const CARD_ZOOM_RANGE = { min: 15.5, max: INTRO_ZOOM.card };
/** What a frame keeps free around the points in it. */
const CARD_FRAME_INSETS = { top: 60, right: 36, bottom: 28, left: 36 };
/** A bus farther away than this would push the rider to the edge. */
const CARD_BUS_MAX_DISTANCE_M = 700;
const NO_INSETS = { top: 0, right: 0, bottom: 0, left: 0 };
/** Of the world at zoom 0, in points. */
const WORLD_WIDTH = 256;

export interface HomeMapCamera extends LatLong {
  zoom: number;
}

/** The camera that has the points in the middle of a frame, and whether they fit into it. */
export function cardCameraFor(points: readonly LatLong[], frameWidth: number, frameHeight: number) {
  const { top, right, bottom, left } = CARD_FRAME_INSETS;
  const cameraFrom = (minZoom: number) =>
    fitCamera(points, {
      heading: 0,
      box: {
        width: Math.max(1, frameWidth - left - right),
        height: Math.max(1, frameHeight - top - bottom),
      },
      viewport: { width: frameWidth, height: frameHeight, insets: CARD_FRAME_INSETS },
      nativeInsets: NO_INSETS,
      haloMetres: 0,
      minZoom,
      maxZoom: CARD_ZOOM_RANGE.max,
    });
  const whole = cameraFrom(0);
  if (!whole) return undefined;
  const fits = whole.zoom >= CARD_ZOOM_RANGE.min;
  const { center, zoom } = (fits ? whole : cameraFrom(CARD_ZOOM_RANGE.min)) ?? whole;
  return { ...center, zoom, fits };
}

/** Shows the rider with the nearest stop, and the nearest bus too where all three fit. */
export function cardSceneCamera(
  centre: LatLong,
  stop: LatLong | undefined,
  bus: LatLong | undefined,
  frameWidth: number,
  frameHeight: number,
) {
  const alone = { ...centre, zoom: INTRO_ZOOM.card, fits: true };
  if (!stop) return { ...alone, framesBus: false };
  if (bus && distanceMetres(centre, bus) <= CARD_BUS_MAX_DISTANCE_M) {
    const all = cardCameraFor([centre, stop, bus], frameWidth, frameHeight);
    if (all?.fits) return { ...all, framesBus: true };
  }
  return { ...(cardCameraFor([centre, stop], frameWidth, frameHeight) ?? alone), framesBus: false };
}

/** How far down a latitude lies on the map of the world, whose height is 1. */
function worldYOf(latitude: number) {
  const sine = Math.sin(toRadians(latitude));
  return 0.5 - Math.log((1 + sine) / (1 - sine)) / (4 * Math.PI);
}

const latitudeAt = (worldY: number) =>
  ((2 * Math.atan(Math.exp((0.5 - worldY) * 2 * Math.PI)) - Math.PI / 2) * 180) / Math.PI;

/**
 * The place so many points below the camera's. With that in the middle, the
 * camera's own place is as far above it.
 */
export const pointBelowTarget = ({ lat, lon, zoom }: HomeMapCamera, offsetPoints: number): LatLong => ({
  lat: latitudeAt(worldYOf(lat) + offsetPoints / (WORLD_WIDTH * 2 ** zoom)),
  lon,
});

/**
 * The camera on its way from one to another, while `t` goes from 0 to 1. Each is to show its place so many
 * points above the middle of the view; `viewOffset` is where the map shows it now.
 */
export function dragCameraAt(
  from: HomeMapCamera,
  fromOffset: number,
  to: HomeMapCamera,
  toOffset: number,
  viewOffset: number,
  t: number,
): HomeMapCamera {
  const base = pointBelowTarget(from, fromOffset - toOffset);
  const between = (start: number, end: number) => start + (end - start) * t;
  const zoom = between(from.zoom, to.zoom);
  const centre = { lat: between(base.lat, to.lat), lon: between(base.lon, to.lon), zoom };
  return { ...pointBelowTarget(centre, toOffset - viewOffset), zoom };
}
