import type { LatLong, PickupGate, SpecialLocation } from '@/app/session/places';
import { toLatLng } from '../geometry/spherical-geometry';
import { isValidPolygon } from '../scene/area-operations';
import type { MapHandle } from '../scene/map-handle';
import type { MarkerInput } from '../scene/marker-operations';
import { calculateDynamicZoomLevel, mapSpecialLocationCoords, markNearestGates } from './zone-geometry';

type MapRef = { readonly current: MapHandle | null };

const ZONE_ID = 'defaultZone';
const ZONE_EDGE = '#14A255';
const ZONE_FILL = { open: '#88E5B233', closed: '#88E5B24D' };
const GATE_EDGE = { highlighted: '#F78118', other: '#F7811829' };
const GATE_FILL = '#F7811829';

interface ZoneDrawing {
  selectedGateId?: string;
  /** Shows the gates' names, and what is special about them. */
  hasLabels?: boolean;
  onGatePress?(gate: PickupGate): void;
}

interface DrawnZone {
  nearestGate?: PickupGate;
  /** The zoom that shows the whole zone; unset without a proper outline. */
  zoom?: number;
  hasGateAreas: boolean;
}

const badgeOf = ({ gateTags = [] }: PickupGate) =>
  gateTags.find(tag => tag.startsWith('badge#'))?.split('#')[1];

/** One pin for each gate, standing above it. */
const gatePins = (zone: SpecialLocation, { hasLabels, onGatePress }: ZoneDrawing): MarkerInput[] =>
  zone.gatesInfo.map(gate => ({
    id: gate.id,
    coordinate: toLatLng(gate.point),
    iconType: 'specialZone',
    showCalloutPin: true,
    title: hasLabels ? gate.name : undefined,
    badgeText: hasLabels ? badgeOf(gate) : undefined,
    onClick: onGatePress && (() => onGatePress(gate)),
  }));

const addSpecialZone = (map: MapHandle, { id, geoJson, locationType }: SpecialLocation) =>
  map.addPolygon({
    id,
    coordinates: mapSpecialLocationCoords(geoJson?.coordinates ?? []),
    strokeColor: ZONE_EDGE,
    strokeWidth: 2,
    fillColor: locationType === 'Closed' ? ZONE_FILL.closed : ZONE_FILL.open,
  });

/**
 * Draws the gates of a place that has its own, without the zone around them.
 * @public Every map draws the zone too today.
 */
export function addZoneMarkers(mapRef: MapRef, zone: SpecialLocation, drawing: ZoneDrawing = {}) {
  mapRef.current?.syncMarkers(ZONE_ID, gatePins(zone, drawing));
}

/**
 * Draws a place that has its own pickup gates: the gates, the zone and each gate's area. After a move of the
 * rider's finger the gate nearest to `pickup` is highlighted, else the selected one.
 */
export function handleSpecialLocationOnMap(
  mapRef: MapRef,
  zone: SpecialLocation,
  pickup: LatLong,
  drawing: ZoneDrawing = {},
): DrawnZone {
  const nearest = markNearestGates(zone, pickup);
  const outline = zone.geoJson?.coordinates ?? [];
  const isWhole = isValidPolygon(mapSpecialLocationCoords(outline));
  const withAreas = zone.gatesInfo.filter(({ geoJson }) => geoJson && geoJson.coordinates.length > 0);
  const { current: map } = mapRef;
  if (map) {
    const pins = gatePins(zone, drawing);
    map.syncMarkers(ZONE_ID, pins);
    if (isWhole) addSpecialZone(map, zone);
    const highlighted = map.currentRegion.current.isGesture ? nearest?.id : drawing.selectedGateId;
    for (const { id, geoJson } of withAreas) {
      const isHighlighted = id === highlighted;
      map.addPolygon({
        id,
        coordinates: mapSpecialLocationCoords(geoJson?.coordinates ?? []),
        strokeColor: isHighlighted ? GATE_EDGE.highlighted : GATE_EDGE.other,
        strokeWidth: 2,
        lineDashPattern: isHighlighted ? [] : [20, 10],
        fillColor: GATE_FILL,
      });
    }
    const areas = [zone, ...withAreas].map(({ id }) => id);
    map.addZone(
      ZONE_ID,
      areas,
      pins.map(({ id }) => id),
    );
  }
  return {
    nearestGate: nearest,
    zoom: isWhole ? calculateDynamicZoomLevel(outline) : undefined,
    hasGateAreas: withAreas.length > 0,
  };
}
