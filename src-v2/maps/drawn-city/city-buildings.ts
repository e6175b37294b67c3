/*
 * Fills the map's buildings source with the outlines around the current view. The city, its lookup
 * and the last area shown live in one closure, which both the moveend handler and the returned
 * function change, so another city takes the same way through update as a camera move.
 */
import type { GeoJSONSource, Map as LibraryMap } from 'maplibre-gl';
import { createBuildings } from '../city/buildings';
import type { City } from '../city/city-data';
import { areaFeature, collection } from '../surface/geo-json';
import { BUILDING_ZOOM, toPosition } from './city-style';

/**
 * Shows the buildings around what the camera sees, whenever it has come to rest near enough. Returns
 * what shows those of another city.
 */
export function showBuildings(map: LibraryMap, city: City) {
  let buildingsOf = city;
  let buildingsBetween: ReturnType<typeof createBuildings> | undefined;
  let shown = '';
  const update = () => {
    if (map.getZoom() < BUILDING_ZOOM) return;
    const bounds = map.getBounds();
    const [south, west, north, east] = [
      bounds.getSouth(),
      bounds.getWest(),
      bounds.getNorth(),
      bounds.getEast(),
    ];
    // Three decimals are about 110 metres of latitude, so a view whose edges round to the same
    // values isn't built again.
    const area = [south, west, north, east].map(degrees => degrees.toFixed(3)).join();
    if (area === shown) return;
    shown = area;
    buildingsBetween ??= createBuildings(buildingsOf);
    const outlines = buildingsBetween({ lat: south, lon: west }, { lat: north, lon: east });
    const features = outlines.map(outline => areaFeature(outline.map(toPosition), {}));
    map.getSource<GeoJSONSource>('buildings')?.setData(collection(features));
  };
  map.on('moveend', update);
  update();
  return (other: City) => {
    buildingsOf = other;
    buildingsBetween = undefined;
    // Without this, an unmoved view would count as shown and keep the former city's buildings.
    shown = '';
    update();
  };
}
