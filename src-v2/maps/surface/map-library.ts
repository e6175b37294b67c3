import type Maplibre from 'maplibre-gl';

export type MapLibrary = typeof Maplibre;

/** One worker alone takes twice as long to the first picture. */
const WORKERS = 2;

let library: Promise<MapLibrary> | undefined;

/** The browser's map library, with its workers already starting. A failed load is forgotten. */
export function loadLibrary(): Promise<MapLibrary> {
  library ??= import('maplibre-gl')
    .then(module => {
      const loaded = module.default ?? module;
      loaded.setWorkerCount(WORKERS);
      loaded.prewarm();
      return loaded;
    })
    .catch(error => {
      library = undefined;
      throw error;
    });
  return library;
}
