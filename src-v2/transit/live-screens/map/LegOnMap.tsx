/*
 * Turns the current leg of a live journey into one description of the map for useMapRouteTracking,
 * and itself renders just the buttons above the sheet. The leg first passes through useTakenRoad,
 * which can swap in a road fetched for a taxi that has strayed, and the route, colour and pins are
 * derived from that version. calculateRoutes adds the phase, what is left of the way and a vehicle
 * on its way to the stop. The hook gives back the function behind the recentre button.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { View } from 'react-native';
import { latestOnly } from '@/app/async/latest-only';
import type { LatLong } from '@/app/session/places';
import { Button } from '@/design/button/Button';
import { LineIcon } from '@/design/icons/LineIcon';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { useTheme } from '@/design/theme/theme';
import { floatingShadow } from '@/design/tokens/shadows';
import { TargetIcon } from '@/maps/controls/TargetIcon';
import { toLatLng } from '@/maps/geometry/spherical-geometry';
import { isFinished, type LiveJourneyLeg, legAfter } from '../../journey/live-leg';
import { planningTexts } from '../../journey/planning-texts';
import type { JourneyHandlerContext } from '../../live/engine/handlers/handler-context';
import { openDirections } from '../../live/engine/handlers/screen-handlers';
import { screenTexts as texts } from '../../live/screen-texts';
import { MODES } from '../../modes/modes';
import { MapButton } from '../../planning/view/JourneyHeader';
import { calculateRoutes, getTaxiRouteOnUserDeviation, hasLeftRoad } from './detail-route';
import { drawingOf } from './RiderOnMap';
import { useMapRouteTracking } from './use-map-route-tracking';

/**
 * Together with MARGIN this pads the map's frame, to keep the route clear of header and sheet. A
 * top inset of 40 and a sheet of 300 give 120 above and 356 below.
 */
const HEADER_HEIGHT = 80;
const GLIDE_MS = 2000;
const MARGIN = 56;

/**
 * 'AUTO' and 'BIKE' are named by `transitMode`, other legs by their `travelMode`: 'AUTO' gives
 * "AutoBeforeRide", a `travelMode` of 'Walk' gives "WalkBeforeRide".
 */
const pinOf = ({ transitMode, staticInfo }: LiveJourneyLeg) =>
  `${{ AUTO: 'Auto', BIKE: 'Bike' }[transitMode as string] ?? staticInfo.travelMode}BeforeRide`;

/** The leg with the road that its taxi really takes. An answer that comes after a newer one is dropped. */
function useTakenRoad(leg: LiveJourneyLeg): LiveJourneyLeg {
  // Made once per mount through the state's initialiser, because the wrapper can tell which
  // request is the newest just among calls made through itself.
  const [ask] = useState(() => latestOnly(getTaxiRouteOnUserDeviation));
  // Stored with its `legOrder`, so that a road found for one leg isn't drawn for the next.
  const [taken, setTaken] = useState<{ legOrder: string; road: LatLong[] }>();
  const { legOrder, filteredRouteWaypoints: planned } = leg.staticInfo;
  const road = taken?.legOrder === legOrder ? taken.road : planned;
  // A timestamp and not a flag, so that a new fix off the road changes the effect's dependency and
  // asks again. The test is against the road in use, so the asking stops once the taxi is on the
  // fetched one.
  const leftAt = hasLeftRoad(leg, road) ? leg.riderLocation.timestamp : undefined;
  const reroute = useEffectEvent(async () => {
    const found = await ask(leg);
    // An empty or missing answer leaves the road drawn so far in place.
    if (found?.length) setTaken({ legOrder, road: found });
  });
  useEffect(() => {
    if (leftAt) void reroute();
  }, [leftAt]);
  // A copy, so that the leg passed in stays as it was.
  return { ...leg, staticInfo: { ...leg.staticInfo, filteredRouteWaypoints: road } };
}

function GoogleMapsButton({ onPress }: { onPress(): void }) {
  const theme = useTheme();
  return (
    <Button
      type="secondary"
      size="md"
      testID="google-maps-button"
      textKey={texts.WalkingDirections}
      bgColor={theme.surface}
      style={floatingShadow}
      prefix={<LineIcon name="navigation" size={16} color={theme.info} />}
      onPress={onPress}
    />
  );
}

/** Draws the current leg on the map, and shows the map's buttons just above the sheet. */
export function LegOnMap({
  context: { currentLeg, allLegs },
  sheetHeight,
}: {
  context: JourneyHandlerContext;
  /**
   * Lifts the buttons to 12 above the sheet, and enters the map's bottom padding.
   */
  sheetHeight: number;
}) {
  const theme = useTheme();
  const { top } = useSafeAreaInsets();
  const leg = useTakenRoad(currentLeg);
  const { phase, routeCoordinatesForMap, effectiveSourceLocation, effectiveDestinationLocation, vehicle } =
    calculateRoutes(leg, allLegs);
  const { origin, destination, legOrder, onRouteStops, routeWaypoints } = leg.staticInfo;
  const { color, lineDashPattern } = drawingOf(leg);
  const next = legAfter(allLegs, leg);

  // `trackingId` changes with the leg, its phase or the number of its route points, but not with
  // the rider's position. The first and last stops are cut off, as the ends have markers of their
  // own: of five stops, three remain. The map fits itself to the vehicle just while the rider
  // waits and it still has more than one point to go.
  const recenter = useMapRouteTracking({
    trackingId: `${legOrder}/${leg.transitMode}/${phase}/${routeWaypoints.length}`,
    routeCoordinates: routeCoordinatesForMap.map(toLatLng),
    polylineConfig: { strokeColor: color, strokeWidth: lineDashPattern ? 4 : 7, lineDashPattern },
    sourceLocation: effectiveSourceLocation && toLatLng(effectiveSourceLocation),
    sourceMarkerConfig: { multimodalVariant: pinOf(leg), zIndex: 2 },
    destinationLocation: toLatLng(effectiveDestinationLocation),
    destinationMarkerConfig: {
      zIndex: 2,
      ...(next ? { multimodalVariant: pinOf(next) } : { iconType: 'dropoff' }),
    },
    waypointMarkersConfig: { points: onRouteStops.slice(1, -1).map(toLatLng) },
    sourceArea: origin.geoJson?.coordinates.map(toLatLng),
    destinationArea: (destination.geoJson ?? next?.staticInfo.origin.geoJson)?.coordinates.map(toLatLng),
    liveVehicleLocation: vehicle && toLatLng(vehicle.location),
    vehicleMarkerConfig: vehicle && {
      vehicleId: vehicle.id,
      way: vehicle.way.map(toLatLng),
      passed: vehicle.passed.map(toLatLng),
      polylineConfig: { strokeColor: MODES.bus.stroke, strokeWidth: 4 },
      getCalloutText: () => vehicle.name,
    },
    autoFitMapToVehicle: leg.userState === 'WAITING' && !!vehicle && vehicle.way.length > 1,
    animationPollingInterval: GLIDE_MS,
    topPadding: top + HEADER_HEIGHT,
    bottomPadding: sheetHeight + MARGIN,
  });
  // A skipped ride counts as a walk too. When there is no directions button, an empty View takes
  // its place, so that `justify-between` keeps the recentre button on the right.
  const isOnFoot = (leg.transitMode === 'WALK' || leg.vehicleState === 'RIDESKIPPED') && !isFinished(leg);
  return (
    <View
      pointerEvents="box-none"
      style={[
        theme.style('absolute left-4 right-4 flex-row items-center justify-between'),
        { bottom: sheetHeight + 12 },
      ]}
    >
      {isOnFoot ? <GoogleMapsButton onPress={() => openDirections(leg)} /> : <View />}
      <MapButton testID="leg-recenter" labelKey={planningTexts.ShowWholeJourney} onPress={recenter}>
        <TargetIcon color={theme.text} size={22} />
      </MapButton>
    </View>
  );
}
