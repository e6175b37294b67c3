import type { LatLngV2 } from '@/app/session/places';
import { fitCamera } from '../geometry/camera-geometry';
import { isValidCoordinate } from '../geometry/path-proximity';
import { fromLatLng, toLatLng } from '../geometry/spherical-geometry';
import { MY_LOCATION_ZOOM, STREET_ZOOM } from '../map-constants';
import type { MapCamera, Padding, Size } from './map-records';
import type { SceneStore } from './scene-store';

export interface SnapshotOptions {
  width?: number;
  height?: number;
  format?: 'png' | 'jpg';
  quality?: number;
  result?: 'file' | 'base64';
}

/** What a drawn map does for its scene. */
export interface MapHost {
  moveCamera(camera: Partial<MapCamera>, duration: number): void;
  getCamera(): Promise<MapCamera>;
  takeSnapshot(options: SnapshotOptions): Promise<string>;
}

export interface CameraMove {
  lat?: number;
  lon?: number;
  zoom?: number;
  duration?: number;
  heading?: number;
}

export interface Fit {
  coordinates: readonly LatLngV2[];
  duration?: number;
  edgePadding?: Partial<Padding>;
}

const NO_PADDING: Padding = { top: 0, right: 0, bottom: 0, left: 0 };
/**
 * What paddings together must always leave of the map. With more height, points would get
 * under the sheet of a small phone.
 */
const FREE_SIZE: Size = { width: 120, height: 50 };
const START_PADDING: Padding = { top: 80, right: 40, bottom: 80, left: 40 };
const MIN_ZOOM = 3;
const FIT_MS = 500;
const SERIALIZED_FIT_MS = 450;

/** Takes from the larger side what two paddings ask for beyond the room there is. */
function limitSides(first: number, second: number, room: number): [number, number] {
  const excess = Math.max(0, first + second - room);
  return first > second ? [Math.max(0, first - excess), second] : [first, Math.max(0, second - excess)];
}

export function limitPadding(padding: Padding, screen: Size, reserve: Size): Padding {
  const [top, bottom] = limitSides(padding.top, padding.bottom, screen.height - reserve.height);
  const [left, right] = limitSides(padding.left, padding.right, screen.width - reserve.width);
  return { top, right, bottom, left };
}

export function cameraOperations(store: SceneStore, initialCoordinate?: LatLngV2) {
  let host: MapHost | undefined;
  let size: Size | undefined;
  let fitPadding = START_PADDING;
  let whenReady: (() => void) | undefined;
  let pendingFit: Fit | undefined;
  let isAnimatingFit = false;

  /** Runs a camera move; while the map is still loading, the last one waits for it. */
  const onceReady = (move: () => void) => {
    if (host && size) move();
    else whenReady = move;
  };
  const goOn = () => {
    if (!host || !size) return;
    const move = whenReady;
    whenReady = undefined;
    move?.();
  };

  const operations = {
    /** The drawn map comes and goes; the scene stays. */
    setHost(next: MapHost | undefined) {
      host = next;
      goOn();
    },
    setSize(next: Size) {
      size = next;
      goOn();
    },

    getSize: () => size,
    getStaticPadding: () => store.read().staticMapPadding?.sides ?? NO_PADDING,

    /** Without a point the camera goes to where the map started, or stays where it is. */
    animateCamera({ lat, lon, zoom, duration = FIT_MS, heading = 0 }: CameraMove) {
      const center =
        lat === undefined || lon === undefined ? initialCoordinate : { latitude: lat, longitude: lon };
      onceReady(() => host?.moveCamera({ center, zoom, heading }, duration));
    },

    moveCameraToCurrentLocation(coordinate?: LatLngV2, zoom = MY_LOCATION_ZOOM) {
      if (!coordinate) return;
      operations.animateCamera({
        lat: coordinate.latitude,
        lon: coordinate.longitude,
        zoom,
      });
    },

    getCamera: async () => host?.getCamera(),
    takeSnapshot: async (options: SnapshotOptions) => host?.takeSnapshot(options),

    /** Sets what fits leave free around their points. Sides that aren't given stay. */
    addMapPadding(sides: Partial<Padding>) {
      fitPadding = { ...fitPadding, ...sides };
    },

    /** Sets what is covered of the map, so that its middle moves. Sides that aren't given become 0. */
    addStaticMapPadding(sides: Partial<Padding>, { animated = true }: { animated?: boolean } = {}) {
      store.change({ staticMapPadding: { sides: { ...NO_PADDING, ...sides }, isAnimated: animated } });
    },

    fitToCoordinates({ coordinates, duration = FIT_MS, edgePadding }: Fit) {
      const points = coordinates.filter(isValidCoordinate).map(fromLatLng);
      if (points.length === 0) return;
      const wanted = { ...fitPadding, ...edgePadding };
      onceReady(() => {
        if (!size) return;
        const insets = limitPadding(wanted, size, FREE_SIZE);
        const camera = fitCamera(points, {
          heading: 0,
          box: {
            width: size.width - insets.left - insets.right,
            height: size.height - insets.top - insets.bottom,
          },
          viewport: { ...size, insets },
          nativeInsets: operations.getStaticPadding(),
          haloMetres: 0,
          minZoom: MIN_ZOOM,
          maxZoom: STREET_ZOOM,
        });
        if (camera) host?.moveCamera({ ...camera, center: toLatLng(camera.center) }, duration);
      });
    },

    /** Shows all drawn lines. */
    fitToMapElements({ duration }: { duration?: number } = {}) {
      const lines = [...store.read().polylines.values()].filter(({ visible }) => visible);
      operations.fitToCoordinates({ coordinates: lines.flatMap(({ coordinates }) => coordinates), duration });
    },

    /** A fit that lets the running one end first. Of those that come meanwhile only the last is done. */
    fitToCoordinatesSerialized(fit: Fit) {
      if (isAnimatingFit) {
        pendingFit = fit;
        return;
      }
      isAnimatingFit = true;
      operations.fitToCoordinates(fit);
      setTimeout(() => {
        isAnimatingFit = false;
        const next = pendingFit;
        pendingFit = undefined;
        if (next) operations.fitToCoordinatesSerialized(next);
      }, fit.duration ?? SERIALIZED_FIT_MS);
    },
  };
  return operations;
}
