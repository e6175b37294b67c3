/*
 * Turns the tracked buses into entities for the map, tied to the path of the drawn route. There
 * are three outcomes, tried in order: one bus placed at the rider's own position, no bus at all,
 * or the buses that selectVehiclesForMap picks, styled here by selection and trip.
 */
import type { LatLngV2 } from '@/app/session/places';
import { findNearestPoint } from '@/maps/geometry/path-proximity';
import { toLatLng } from '@/maps/geometry/spherical-geometry';
import { getBusVariantonServiceTier, getBusVariantonServiceTierCaption } from '@/maps/markers/bus-tiers';
import type { Tracking } from '../model/derive-tracking';
import { shouldClearBusesForUnavailableRoute } from '../model/view-state';
import type { TrackedEntity } from '../movement/tracked-records';
import { busMarkerOpacity, selectVehiclesForMap } from './map-rules';
import { ROUTE_PATH_ID } from './route-drawing';

const MAX_BUSES_ON_MAP = 20;
const MAX_CROSSED_BUSES = 2;
const ICON_SCALE = { selected: 0.95, other: 0.7 };

export const BUS_STYLE = { iconType: 'multimodal', multimodalVariant: 'Bus', blur: true, flat: true };

/**
 * Before booking, the route's fleet with the selected bus standing out. After it, and for
 * a premium slot, that bus alone.
 */
export function busEntities(
  { model, ui, selection }: Tracking,
  line: readonly LatLngV2[],
  onSelect: (vehicleId: string) => void,
): TrackedEntity[] {
  const { selectedVehicleId } = ui;
  const rider = ui.googleMapsButtonProps.userLocation;
  if (model.useUserLocationFallback && rider && selectedVehicleId) {
    // Moves the rider's position onto the route line, and uses it unchanged when no nearest point
    // is found.
    const location = findNearestPoint(line, toLatLng(rider)).point ?? toLatLng(rider);
    return [
      {
        id: selectedVehicleId,
        captionText: selectedVehicleId,
        pathId: ROUTE_PATH_ID,
        location,
        style: BUS_STYLE,
      },
    ];
  }
  if (ui.isSelectedOptionScheduled || shouldClearBusesForUnavailableRoute(model.viewState)) return [];

  // When false, the limit below is 1, and selectVehiclesForMap returns just the selected bus, or
  // nothing without a selection.
  const dimUnselected = model.trackingMode === 'PreBooking' && !model.fromPremiumPreBook;
  const isPrevious = model.isPremiumPreviousTrip;
  // The limit of 20 covers the whole list, and passed buses come last. With one selected and 17
  // coming, two passed ones still fit; with 19 coming, none does.
  return selectVehiclesForMap({
    allLiveVehicles: ui.liveVehicles,
    selectedBusVehicleId: selectedVehicleId,
    drawnRouteCode: selection.plottedRouteCode ?? model.routeCode,
    limit: dimUnselected ? MAX_BUSES_ON_MAP : 1,
    limitPerRoute: MAX_BUSES_ON_MAP,
    maxGhosts: selectedVehicleId ? MAX_CROSSED_BUSES : 0,
  }).map(({ id, routeShortName, serviceTierType, vehicleTagNumber, ...bus }) => {
    const isSelected = id === selectedVehicleId;
    const caption = getBusVariantonServiceTierCaption(serviceTierType, routeShortName, id, vehicleTagNumber);
    // A bus still on its previous trip is marked in the caption, flagged as running in reverse and
    // shown without its service subtypes.
    return {
      id,
      pathId: ROUTE_PATH_ID,
      location: bus.coordinate,
      captionText: isPrevious ? `${caption}\n(Previous Trip)` : caption,
      isReverseDirection: isPrevious,
      serviceSubTypes: isPrevious ? undefined : bus.serviceSubTypes,
      onClick: () => onSelect(id),
      style: {
        ...BUS_STYLE,
        multimodalVariant: getBusVariantonServiceTier(serviceTierType),
        rotation: bus.bearing,
        opacity: busMarkerOpacity({ isGhost: bus.isMissed, isSelected, dimUnselected }),
        iconScale: isSelected ? ICON_SCALE.selected : ICON_SCALE.other,
      },
    };
  });
}
