/*
 * Turns a City into a MapLibre style: GeoJSON sources with its grounds, roads and quarters, and
 * the layers that draw them. The two halves meet only by name, through source ids and the
 * properties put on each feature, so a renamed source or property must change on both sides.
 * Layers are painted in list order, which makes the order of the entries in groundColors and
 * roadLooks decide what covers what. The buildings source starts empty and is filled by
 * showBuildings as the camera comes to rest.
 */
import type { LayerSpecification, StyleSpecification } from 'maplibre-gl';
import { uiFonts } from '@/design/styling/font-families';
import type { City } from '../city/city-data';
import { centroid } from '../geometry/spherical-geometry';
import { areaFeature, collection, lineFeature, pointFeature } from '../surface/geo-json';
import {
  GROUND,
  groundColors,
  groundsOf,
  type RoadLook,
  roadLooks,
  WIDTH_GROWTH,
  WIDTH_ZOOMS,
} from './city-look';

export const LABEL_FONT = uiFonts.semibold;
export const ROAD_NAMES = 'road-names';

/**
 * The widths become zoom and width pairs for an exponential interpolation, the same curve that
 * roadWidthAt computes for the sketch, so both must change together. A street at zoom 13.5 lies
 * between 0.5 at 12 and 3.6 at 15 and gets about 1.5, not the 2.05 of a straight line.
 */
const roadLayer = ([kind, { color, minzoom, widths }]: [string, RoadLook]): LayerSpecification => ({
  id: `road-${kind}`,
  type: 'line',
  // Streets are most of the data, and only near views ask for them.
  source: kind === 'street' ? 'streets' : 'roads',
  minzoom,
  filter: ['==', ['get', 'kind'], kind],
  layout: { 'line-cap': 'round', 'line-join': 'round' },
  paint: {
    'line-color': color,
    'line-width': [
      'interpolate',
      ['exponential', WIDTH_GROWTH],
      ['zoom'],
      ...WIDTH_ZOOMS.flatMap((zoom, i) => [zoom, widths[i] ?? 0]),
    ] as never,
  },
});

/**
 * All grounds share one source, so without the filter each layer would paint every kind in its own
 * colour.
 */
const groundLayer = ([kind, color]: [string, string]): LayerSpecification => ({
  id: `ground-${kind}`,
  type: 'fill',
  source: 'grounds',
  filter: ['==', ['get', 'kind'], kind],
  paint: { 'fill-color': color },
});

/** The zoom, in the library's count, from which buildings show. */
export const BUILDING_ZOOM = 14.2;

/**
 * Buildings fade in over 0.6 zoom levels: invisible at 14.2, half opaque at 14.5, solid from 14.8.
 */
const buildingLayer: LayerSpecification = {
  id: 'buildings',
  type: 'fill',
  source: 'buildings',
  minzoom: BUILDING_ZOOM,
  paint: {
    'fill-color': '#E8ECF3',
    'fill-outline-color': '#DCE2EC',
    'fill-opacity': ['interpolate', ['linear'], ['zoom'], BUILDING_ZOOM, 0, BUILDING_ZOOM + 0.6, 1],
  },
};

/**
 * A rim in the ground's colour keeps letters readable where they cross roads.
 */
const halo = { 'text-halo-color': GROUND, 'text-halo-width': 1.6 };
const font = { 'text-font': [LABEL_FONT] };

/**
 * Road names come from the roads source alone, so streets stay unnamed. Quarters appear by rank as
 * the view gets nearer: rank 1 at first, rank 2 from zoom 10.8, rank 3 from 12.2. Their rank is
 * also the sort key, so where names collide the lower rank is placed first and wins.
 */
const labelLayers: LayerSpecification[] = [
  {
    id: ROAD_NAMES,
    type: 'symbol',
    source: 'roads',
    minzoom: 12.2,
    filter: ['!=', ['get', 'name'], ''],
    layout: {
      ...font,
      'symbol-placement': 'line',
      'symbol-spacing': 320,
      'text-field': ['get', 'name'],
      'text-size': ['interpolate', ['linear'], ['zoom'], 12, 9.5, 16, 12.5],
      'text-max-angle': 30,
    },
    paint: { 'text-color': '#7488A3', ...halo },
  },
  {
    id: 'ground-names',
    type: 'symbol',
    source: 'ground-names',
    minzoom: 12,
    layout: { ...font, 'text-field': ['get', 'name'], 'text-size': 11, 'text-max-width': 7 },
    paint: {
      'text-color': ['match', ['get', 'kind'], 'lake', '#4E8FB8', 'park', '#5B9A5E', '#7B8997'],
      'text-halo-color': 'rgba(255,255,255,0.55)',
      'text-halo-width': 1,
    },
  },
  {
    id: 'quarter-names',
    type: 'symbol',
    source: 'quarters',
    filter: ['<=', ['get', 'rank'], ['step', ['zoom'], 1, 10.8, 2, 12.2, 3]],
    layout: {
      ...font,
      'text-field': ['get', 'name'],
      'text-size': [
        'interpolate',
        ['linear'],
        ['zoom'],
        9,
        ['match', ['get', 'rank'], 1, 11, 10],
        14,
        ['match', ['get', 'rank'], 1, 15, 2, 13.5, 12],
      ],
      'text-max-width': 8,
      'text-padding': 6,
      'text-variable-anchor': ['center', 'left', 'right', 'top', 'bottom'],
      'text-radial-offset': 1,
      'symbol-sort-key': ['get', 'rank'],
    },
    paint: { 'text-color': '#56657A', ...halo },
  },
];

/**
 * GeoJSON puts longitude first; swapped values would still type-check and land elsewhere on the
 * globe.
 */
export const toPosition = ({ lat, lon }: { lat: number; lon: number }): [number, number] => [lon, lat];
/** Nearer views show the same data larger, instead of cutting it up anew. */
const FINEST_ZOOM = 14;
const source = (features: Parameters<typeof collection>[0]) =>
  ({ type: 'geojson', data: collection(features), maxzoom: FINEST_ZOOM }) as const;

/**
 * The look of the drawn city. Its ground is what lies behind the map, so that the
 * sketch shows until there is more.
 */
export function cityStyle(city: City): StyleSpecification {
  const grounds = groundsOf(city);
  // Splits the roads with the same test on street by which roadLayer picks its source; if the two
  // differed, a kind would vanish from the map.
  const roads = (isStreet: boolean) =>
    source(
      city.roads
        .filter(({ kind }) => (kind === 'street') === isStreet)
        .map(({ kind, name, path }) => lineFeature(path.map(toPosition), { kind, name })),
    );
  return {
    version: 8,
    sources: {
      grounds: source(grounds.map(({ kind, outline }) => areaFeature(outline.map(toPosition), { kind }))),
      'ground-names': source(
        grounds.map(({ kind, name, outline }) => pointFeature(toPosition(centroid(outline)), { kind, name })),
      ),
      buildings: source([]),
      streets: roads(true),
      roads: roads(false),
      quarters: source(
        city.quarters.map(({ name, rank, centre }) => pointFeature(toPosition(centre), { name, rank })),
      ),
    },
    layers: [
      ...Object.entries(groundColors).map(groundLayer),
      buildingLayer,
      ...Object.entries(roadLooks).map(roadLayer),
      ...labelLayers,
    ],
  };
}
