/*
 * Turns the scene's polylines, polygons and circles into two GeoJSON sources and the layers that
 * paint them. `drawScene` adds both once, without data, and returns a function that schedules a
 * redraw, so the shapes first appear after that is called. Colours, widths and dashes travel as
 * feature properties, which the layers read back through their expressions.
 */
import type { GeoJSONSource, Map as LibraryMap } from 'maplibre-gl';
import type { LatLngV2 } from '@/app/session/places';
import { destinationPoint, fromLatLng, toLatLng } from '../geometry/spherical-geometry';
import type { MapCircle } from '../scene/map-records';
import type { Scene } from '../scene/scene-store';
import { coloredRuns } from './drawn-line';
import { areaFeature, collection, lineFeature, position } from './geo-json';
import { addNameClearance } from './name-clearance';

const CIRCLE_CORNERS = 72;

/** Dashes are told in points, but drawn in widths of the line. */
const dashes = (pattern: readonly number[] | undefined, width: number) =>
  pattern && pattern.length > 1 ? { dash: pattern.map(length => length / Math.max(width, 1)) } : {};

const lineFeatures = ({ polylines }: Scene) =>
  [...polylines.values()].flatMap(line =>
    line.visible
      ? coloredRuns(line).map(({ color, coordinates }) =>
          lineFeature(coordinates.map(position), {
            color,
            width: line.strokeWidth,
            ...dashes(line.lineDashPattern, line.strokeWidth),
          }),
        )
      : [],
  );

/**
 * With 72 corners there is one every 5 degrees. The ring is left open here because `areaFeature`
 * repeats its first corner.
 */
const outlineOf = ({ center, radius }: MapCircle): LatLngV2[] =>
  Array.from({ length: CIRCLE_CORNERS }, (_, i) =>
    toLatLng(destinationPoint(fromLatLng(center), (i * 360) / CIRCLE_CORNERS, radius)),
  );

/**
 * Circles take the shape of polygons here, so both share one source; their undefined dash pattern
 * gives them solid edges.
 */
const areaFeatures = ({ polygons, circles }: Scene) =>
  [
    ...polygons.values(),
    ...[...circles.values()].map(circle => ({
      ...circle,
      coordinates: outlineOf(circle),
      lineDashPattern: undefined,
    })),
  ]
    .filter(({ visible }) => visible)
    .map(({ coordinates, fillColor, strokeColor, strokeWidth, lineDashPattern }) =>
      areaFeature(coordinates.map(position), {
        fill: fillColor,
        color: strokeColor,
        width: strokeWidth,
        ...dashes(lineDashPattern, strokeWidth),
      }),
    );

const solid = ['!', ['has', 'dash']] as never;
const dashed = ['has', 'dash'] as never;
const round = { 'line-cap': 'round', 'line-join': 'round' } as const;
const stroke = { 'line-color': ['get', 'color'], 'line-width': ['get', 'width'] } as never;
const dashedStroke = { ...(stroke as object), 'line-dasharray': ['get', 'dash'] } as never;

/** Puts the scene's lines and areas on a loaded map. The result brings them up to date. */
export function drawScene(map: LibraryMap, read: () => Scene) {
  const empty = { type: 'geojson', data: collection([]) } as const;
  map.addSource('areas', empty);
  map.addSource('lines', empty);
  const layers: Parameters<LibraryMap['addLayer']>[0][] = [
    { id: 'area-fills', type: 'fill', source: 'areas', paint: { 'fill-color': ['get', 'fill'] } },
    { id: 'area-edges', type: 'line', source: 'areas', filter: solid, layout: round, paint: stroke },
    { id: 'area-dashes', type: 'line', source: 'areas', filter: dashed, paint: dashedStroke },
    {
      id: 'line-casings',
      type: 'line',
      source: 'lines',
      filter: solid,
      layout: round,
      paint: { 'line-color': '#FFFFFF', 'line-width': ['+', ['get', 'width'], 4] },
    },
    { id: 'lines', type: 'line', source: 'lines', filter: solid, layout: round, paint: stroke },
    { id: 'dashed-lines', type: 'line', source: 'lines', filter: dashed, layout: round, paint: dashedStroke },
  ];
  // Later layers lie on top: fills under their edges, and the white casings, 2 wider on each side,
  // under the lines.
  for (const layer of layers) map.addLayer(layer);
  // Has to come after the sources are added, because its line layer reads from `lines`.
  addNameClearance(map);

  let drawn: Partial<Scene> = {};
  const draw = () => {
    const scene = read();
    // Compared by identity, so a changed line shows only if the scene holds a new `polylines` map;
    // one altered in place is not sent again.
    if (scene.polylines !== drawn.polylines) {
      map.getSource<GeoJSONSource>('lines')?.setData(collection(lineFeatures(scene)));
    }
    if (scene.polygons !== drawn.polygons || scene.circles !== drawn.circles) {
      map.getSource<GeoJSONSource>('areas')?.setData(collection(areaFeatures(scene)));
    }
    // When several redraws are queued together, the first sends the latest scene and the rest find
    // nothing new.
    drawn = scene;
  };
  // Lines that are added one by one go to the map together, or it would show the first alone for a while.
  return () => queueMicrotask(draw);
}
