import type { LatLong } from '@/app/session/places';
import { fitCamera } from '@/maps/geometry/camera-geometry';
import { distanceMetres } from '@/maps/geometry/spherical-geometry';

export const INTRO_ZOOM = { fullScreen: 16.2, card: 17.2 };
const CARD_ZOOM_RANGE = { min: 15.5, max: INTRO_ZOOM.card };
/** What a frame keeps free around the points in it. */
const CARD_FRAME_INSETS = { top: 60, right: 36, bottom: 28, left: 36 };
/** A bus farther away than this would push the rider to the edge. */
const CARD_BUS_MAX_DISTANCE_M = 700;
const NO_INSETS = { top: 0, right: 0, bottom: 0, left: 0 };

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
