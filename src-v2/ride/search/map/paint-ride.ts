import type { LatLong } from '@/app/session/places';
import { toLatLng } from '@/maps/geometry/spherical-geometry';
import { ROUTE_END_MARKER_ID } from '@/maps/route/route-ids';
import { drawEstimate } from '@/maps/route/use-map-route';
import type { MapHandle } from '@/maps/scene/map-handle';
import type { WalkPoints } from '../walk/walk-scene';

export interface RideScene {
  endpoints: WalkPoints;
  titles: { pickup?: string; drop?: string };
  /** The stops on the way, without the drop. */
  stops: readonly { point?: LatLong; title?: string }[];
  route: readonly LatLong[];
}

interface RideLook {
  pinsEditable: boolean;
  handlers: { onPressPickup(): void; onPressDrop(): void };
}

const PIN_GLIDE_MS = 400;

/** Draws the ride's pins and its route. What the map shows already is left alone. */
export function paintRide(map: MapHandle, scene: RideScene, { pinsEditable, handlers }: RideLook) {
  const { endpoints, titles, stops, route } = scene;
  drawEstimate(map, {
    coordinates: route.map(toLatLng),
    sourcePoint: endpoints.pickup && toLatLng(endpoints.pickup),
    sourceAddress: titles.pickup,
    onSourceClick: handlers.onPressPickup,
    destinationPoints: [...stops.map(({ point }) => point), endpoints.drop].map(at => at && toLatLng(at)),
    destinationTitles: stops.map(({ title }) => title),
    destAddress: titles.drop,
    onDestClick: handlers.onPressDrop,
    showEditIcon: pinsEditable,
    glideMs: PIN_GLIDE_MS,
  });
  // The name of a walk's corner may come after its pin was drawn.
  map.updateCalloutText(ROUTE_END_MARKER_ID, titles.drop ?? '');
}
