/*
 * Checks that padding set during a move by hand is held back until that move ends, with a stub map
 * whose recorded listeners the test calls itself.
 */
import type { Map as LibraryMap } from 'maplibre-gl';
import { createBrowserCamera } from './browser-camera';

it('leaves the map in the rider’s hand when the sheet over it changes its height', () => {
  jest.useFakeTimers();
  const listeners: Record<string, (event: object) => void> = {};
  const jumpTo = jest.fn();
  const on = (type: string, listener: (event: object) => void) => {
    listeners[type] = listener;
  };
  const camera = createBrowserCamera({ on, jumpTo } as unknown as LibraryMap);
  const padding = { top: 0, right: 0, bottom: 300, left: 0 };

  listeners.movestart?.({ originalEvent: {} });
  camera.setPadding(padding, false);
  jest.runAllTimers();
  expect(jumpTo).not.toHaveBeenCalled();
  listeners.moveend?.({ originalEvent: {} });
  // `moveend` only queues the held padding in a zero timeout, so the timers must run before it
  // shows.
  jest.runAllTimers();
  expect(jumpTo).toHaveBeenCalledWith({ padding });
});
