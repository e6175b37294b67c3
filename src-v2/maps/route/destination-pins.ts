import type { LatLngV2 } from '@/app/session/places';
import type { MarkerInput } from '../scene/marker-operations';
import { ROUTE_END_MARKER_ID, waypointMarkerId } from './route-ids';

export interface Destinations {
  /** The stops still to come, the last of them the end of the ride. */
  destinationPoints?: readonly (LatLngV2 | null | undefined)[];
  destinationTitles?: readonly (string | undefined)[];
  destAddress?: string;
  onDestClick?(): void;
  showEditIcon?: boolean;
  /** How many of the ride's stops lie behind. */
  passedStops?: number;
}

const TOP_Z_INDEX = 98;

/** A pin for each stop of a ride and for its end. */
export function destinationPins(destinations: Destinations, endIcon: string): MarkerInput[] {
  const { destinationTitles = [], destAddress, onDestClick, showEditIcon, passedStops = 0 } = destinations;
  const points = (destinations.destinationPoints ?? []).filter(point => !!point);
  return points.map((coordinate, i) => {
    const stop = passedStops + i;
    const look =
      i === points.length - 1
        ? { id: ROUTE_END_MARKER_ID, title: destAddress, iconType: endIcon }
        : {
            id: waypointMarkerId(stop),
            title: destinationTitles[i],
            iconType: stop === 0 ? 'stop1' : 'stop2',
          };
    return { ...look, coordinate, zIndex: TOP_Z_INDEX - i, onClick: onDestClick, showEditIcon };
  });
}
