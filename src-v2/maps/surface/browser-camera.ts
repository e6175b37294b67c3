import type { JumpToOptions, Map as LibraryMap } from 'maplibre-gl';
import { GROUND } from '../drawn-city/city-look';
import type { MapHost } from '../scene/camera-operations';
import type { Padding } from '../scene/map-records';
import { position } from './geo-json';

/** This map counts its zoom from a world that is twice as wide. */
const ZOOM_OFFSET = 1;
const PADDING_MS = 100;

export const toLibraryZoom = (zoom: number) => zoom - ZOOM_OFFSET;
export const fromLibraryZoom = (zoom: number) => zoom + ZOOM_OFFSET;

export interface BrowserCamera extends MapHost {
  setPadding(padding: Padding, isAnimated: boolean): void;
}

export function createBrowserCamera(map: LibraryMap): BrowserCamera {
  let running: { target: JumpToOptions; endsAt: number } | undefined;
  const ease = (target: JumpToOptions, duration: number) => {
    if (duration <= 0) {
      running = undefined;
      map.jumpTo(target);
      return;
    }
    map.easeTo({ ...target, duration, essential: true });
    running = { target, endsAt: performance.now() + duration };
  };
  /** Whether the rider moves the map, and the padding that waits until they have let go of it. */
  let isInHand = false;
  let waiting: Padding | undefined;
  const padInTime = () => {
    if (!waiting || isInHand) return;
    ease({ padding: waiting }, 0);
    waiting = undefined;
  };
  map.on('movestart', ({ originalEvent }) => {
    isInHand = !!originalEvent;
  });
  map.on('moveend', () => {
    if (running && performance.now() >= running.endsAt) running = undefined;
    isInHand = false;
    // Whoever listens to the rider's move hears of its end first.
    if (waiting) setTimeout(padInTime, 0);
  });
  map.on('dragstart', () => {
    running = undefined;
  });

  return {
    moveCamera({ center, zoom, heading }, duration) {
      // A change of the padding that is still being animated is finished with this move.
      const target: JumpToOptions = running?.target.padding ? { padding: running.target.padding } : {};
      if (center) target.center = position(center);
      if (zoom !== undefined) target.zoom = toLibraryZoom(zoom);
      if (heading !== undefined) target.bearing = heading;
      ease(target, duration);
    },

    /**
     * A camera move that is under way goes on to its place within the new padding. The rider's own would end.
     */
    setPadding(padding, isAnimated) {
      waiting = isInHand ? padding : undefined;
      if (waiting) return;
      const left = running ? running.endsAt - performance.now() : 0;
      ease({ ...running?.target, padding }, Math.max(left, isAnimated ? PADDING_MS : 0));
    },

    async getCamera() {
      const { lat, lng } = map.getCenter();
      return {
        center: { latitude: lat, longitude: lng },
        zoom: fromLibraryZoom(map.getZoom()),
        heading: map.getBearing(),
      };
    },

    takeSnapshot: ({ width, height, format = 'png', quality = 1 }) =>
      new Promise(resolve => {
        map.once('render', () => {
          const shown = map.getCanvas();
          const picture = document.createElement('canvas');
          const scale = shown.width / shown.clientWidth;
          picture.width = Math.min(shown.width, (width ?? shown.clientWidth) * scale);
          picture.height = Math.min(shown.height, (height ?? shown.clientHeight) * scale);
          const [x, y] = [(picture.width - shown.width) / 2, (picture.height - shown.height) / 2];
          const pen = picture.getContext('2d');
          if (pen) {
            pen.fillStyle = GROUND;
            pen.fillRect(0, 0, picture.width, picture.height);
            pen.drawImage(shown, x, y);
          }
          resolve(picture.toDataURL(format === 'jpg' ? 'image/jpeg' : 'image/png', quality));
        });
        map.triggerRepaint();
      }),
  };
}
