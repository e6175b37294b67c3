import type Maplibre from 'maplibre-gl';
import { createContext } from 'react';
import { quietly } from '@/app/async/quietly';
import type { LatLong } from '@/app/session/places';
import { buildSetting } from '@/platform/settings/build-settings';
import type { City } from '../city/city-data';
import { cityPlace } from '../city/city-place';
import { showBuildings } from '../drawn-city/city-buildings';
import { GROUND } from '../drawn-city/city-look';
import { cityStyle, LABEL_FONT } from '../drawn-city/city-style';
import { loadDrawnCity } from '../drawn-city/load-drawn-city';
import { loadLibrary, type MapLibrary } from './map-library';

/** The browser's map once it can be drawn on. Markers are only drawn within one. */
export const LoadedMapContext = createContext<{ library: MapLibrary; map: Maplibre.Map }>(null as never);

/** The few rules without which the library's map falls apart; its own style sheet is mostly for controls. */
const RULES = `
.maplibregl-map{position:relative;overflow:hidden;-webkit-tap-highlight-color:transparent}
.maplibregl-canvas{position:absolute;left:0;top:0;outline:none}
.maplibregl-canvas:focus-visible{outline:3px solid #14171F;outline-offset:-3px}
.maplibregl-canvas-container.maplibregl-interactive{cursor:grab;user-select:none;touch-action:none}
.maplibregl-canvas-container.maplibregl-interactive:active{cursor:grabbing}
.maplibregl-marker{position:absolute;left:0;top:0;width:0;height:0;will-change:transform}
.maplibregl-ctrl-bottom-left{position:absolute;left:8px;bottom:4px;font:9px sans-serif;opacity:.7}
.maplibregl-ctrl-attrib-button{display:none}`;

/** Bare ground, on which pins and routes still show. */
const PLAIN_STYLE: Maplibre.StyleSpecification = {
  version: 8,
  sources: {},
  layers: [{ id: 'ground', type: 'background', paint: { 'background-color': GROUND } }],
};

/** Draws the city, and draws it anew wherever the demo lays it. */
function followCity(map: Maplibre.Map, city: City, drawnAt: LatLong) {
  const showBuildingsOf = showBuildings(map, city);
  const redraw = async () => {
    const moved = await loadDrawnCity();
    if (!moved) return;
    for (const [id, source] of Object.entries(cityStyle(moved).sources)) {
      if ('data' in source) map.getSource<Maplibre.GeoJSONSource>(id)?.setData(source.data);
    }
    showBuildingsOf(moved);
  };
  map.once(
    'remove',
    cityPlace.subscribe(() => void quietly('The city was not drawn anew:', redraw)),
  );
  if (cityPlace.get() !== drawnAt) void quietly('The city was not drawn anew:', redraw);
}

/**
 * Loads the library and the look of the map: the build's style, else the demo's drawn city, else bare ground.
 */
export async function loadMap() {
  const styleUrl = buildSetting('MAP_STYLE_URL');
  const drawnAt = cityPlace.get();
  const [library, city] = await Promise.all([
    loadLibrary(),
    loadDrawnCity(),
    // Names are drawn with the app's own face, which has to be there by then.
    document.fonts.load(`16px ${LABEL_FONT}`).catch(() => undefined),
  ]);
  if (!document.getElementById('map-rules')) {
    const sheet = document.createElement('style');
    sheet.id = 'map-rules';
    sheet.textContent = RULES;
    document.head.append(sheet);
  }
  return {
    library,
    style: city ? cityStyle(city) : styleUrl || PLAIN_STYLE,
    hasAttribution: !!styleUrl,
    /** Adds to the map what isn't part of its style. */
    furnish(map: Maplibre.Map) {
      if (city) followCity(map, city, drawnAt);
    },
  };
}
