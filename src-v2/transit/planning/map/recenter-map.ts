import type { LatLngV2 } from '@/app/session/places';
import type { MapHandle } from '@/maps/scene/map-handle';
import type { JourneyMapData } from './journey-map-data';

const TOP_PADDING = 60;
/** Half of a stop's name is as wide. */
const SIDE_PADDING = 64;
const FIT_MS = 600;

/** Fits a whole journey into what the screen leaves free of the map. */
export function recenterMap(
  mapData: JourneyMapData,
  map: MapHandle | null,
  { top = TOP_PADDING, bottom }: { top?: number; bottom: number },
  marker?: LatLngV2,
) {
  const points = Object.values(mapData)
    .flatMap(entries => entries?.flatMap(entry => entry.coordinates) ?? [])
    .filter(({ latitude, longitude }) => latitude && longitude);
  const coordinates = marker ? [...points, marker] : points;
  if (coordinates.length === 0) return;
  map?.addMapPadding({ top, bottom, left: SIDE_PADDING, right: SIDE_PADDING });
  map?.fitToCoordinates({ coordinates, duration: FIT_MS });
}
