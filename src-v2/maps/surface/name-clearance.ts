import type { GeoJSONSource, Map as LibraryMap } from 'maplibre-gl';
import type { LatLngV2 } from '@/app/session/places';
import { LABEL_FONT, ROAD_NAMES } from '../drawn-city/city-style';
import { collection, pointFeature, position } from './geo-json';

/** Letters that nobody sees. Names of roads and quarters make room for them. */
const unseen = {
  layout: { 'text-font': [LABEL_FONT], 'text-allow-overlap': true, 'text-padding': 1 },
  paint: { 'text-opacity': 0 },
};

/** As tall as a pin, from its foot upwards. */
const PIN = 'OOO\nOOO\nOOO';
/** As wide as the callout of a pin with this title, and as tall as both together. */
const withCallout = (title: string) => `OO${title}OO\n\n\n${PIN}`;

/** Keeps names off the map's lines, and off its pins with their callouts. */
export function addNameClearance(map: LibraryMap) {
  if (!map.getLayer(ROAD_NAMES)) return;
  map.addSource('pins', { type: 'geojson', data: collection([]) });
  map.addLayer({
    ...unseen,
    id: 'line-clearance',
    type: 'symbol',
    source: 'lines',
    layout: {
      ...unseen.layout,
      'symbol-placement': 'line',
      'symbol-spacing': 24,
      'text-field': 'oo',
      'text-size': 11,
      'text-max-angle': 180,
    },
  });
  map.addLayer({
    ...unseen,
    id: 'pin-clearance',
    type: 'symbol',
    source: 'pins',
    layout: {
      ...unseen.layout,
      'text-field': ['get', 'text'],
      'text-size': 13,
      'text-max-width': 40,
      'text-anchor': 'bottom',
      'text-offset': [0, 1.2],
    },
  });
}

export interface ClearedPin {
  coordinate: LatLngV2;
  /** The callout's text. */
  title?: string;
}

export const clearNamesOffPins = (map: LibraryMap, pins: readonly ClearedPin[]) =>
  map
    .getSource<GeoJSONSource>('pins')
    ?.setData(
      collection(
        pins.map(({ coordinate, title = '' }) =>
          pointFeature(position(coordinate), { text: title ? withCallout(title) : PIN }),
        ),
      ),
    );
