/*
 * Draws the rider's places, the two walks and the ride on the map, and decides when the camera
 * moves. The ends of the walks come from the rider's places and the trip's stops, and they feed
 * the lines, the pins and the camera alike. Drawing and focusing each hang on a string made from
 * their input, so they run again when its content changes and not on each render. Only the button
 * to recenter is rendered here; the rest goes through the map's ref.
 */
import { use, useEffect, useEffectEvent } from 'react';
import type { SharedValue } from 'react-native-reanimated';
import type { LatLngV2, LocationObject } from '@/app/session/places';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { RecenterButton } from '@/maps/controls/RecenterButton';
import { toLatLng } from '@/maps/geometry/spherical-geometry';
import { MapContext } from '@/maps/map-context';
import { useTripMap } from '../map/use-trip-map';
import { SEATS_POLL_MS } from '../trips/use-shuttle-trips';
import type { ShuttleConfirmSelection } from './use-shuttle-confirm-selection';

/**
 * The group under which both pins are synced, so a pin missing from the next list belongs to the
 * same set.
 */
const PLACES = 'shuttle-places';
const WALK_STYLE = { strokeColor: '#0080FF', strokeWidth: 5, lineDashPattern: [2, 8] };
/** The pins' captions stand beside them. */
const MARGIN = { top: 24, bottom: 32, left: 56, right: 88 };

/**
 * A place without a latitude or longitude gives no point, and a value of 0 counts as missing too.
 */
const pointOf = (place: LocationObject | undefined): LatLngV2 | undefined =>
  place?.lat && place.lng ? { latitude: place.lat, longitude: place.lng } : undefined;

interface ShuttleConfirmMapProps {
  trip: ShuttleConfirmSelection;
  source?: LocationObject;
  destination?: LocationObject;
  /** How much of the map lies under the sheet. */
  coveredHeight: number;
  sheetAnimatedPosition: SharedValue<number>;
  sheetAnimatedIndex: SharedValue<number>;
}

interface Ends {
  /** Where the rider sets out, and where they board. */
  walkFrom?: LatLngV2;
  boarding?: LatLngV2;
  /** Where they get off, and where they want to be. */
  alighting?: LatLngV2;
  destPin?: LatLngV2;
}

/**
 * Either end may still be undefined. The ids stay the same, so a line can be found again to be
 * hidden.
 */
const buildShuttlePaths = ({ walkFrom, boarding, alighting, destPin }: Ends) => [
  { id: 'shuttle-confirm-walk-line', ends: [walkFrom, boarding] },
  { id: 'shuttle-confirm-dest-walk-line', ends: [alighting, destPin] },
];

function buildShuttleMarkers({ walkFrom, destPin }: Ends) {
  // Gives a list of one marker or an empty one, so that spreading it leaves no gap for a missing
  // place.
  const pin = (id: string, coordinate: LatLngV2 | undefined, multimodalVariant: string) =>
    coordinate ? [{ id, coordinate, iconType: 'multimodal', multimodalVariant }] : [];
  return [
    ...pin('shuttle-source-home', walkFrom, 'ShuttleSourceHome'),
    ...pin('shuttle-dest-pin', destPin, 'ShuttleDestPin'),
  ];
}

/** The rider's places, with the ways on foot between them and their stops. */
function useWalks(ends: Ends) {
  const { mapRef } = use(MapContext);
  const draw = useEffectEvent(() => {
    const map = mapRef.current;
    for (const { id, ends: walk } of buildShuttlePaths(ends)) {
      // Drops the missing ends. A walk with one known end gives 1 coordinate against a length of
      // 2, so its line is hidden rather than drawn.
      const coordinates = walk.flatMap(end => end ?? []);
      if (coordinates.length === walk.length) map?.addPolyline({ id, coordinates, ...WALK_STYLE });
      else map?.hidePolyline(id);
    }
    map?.syncMarkers(PLACES, buildShuttleMarkers(ends));
  });
  // The object is new in each render, so the effect compares its content as text instead.
  const key = JSON.stringify(ends);
  useEffect(() => {
    if (key) draw();
  }, [key]);
}

/**
 * Fits the camera once for each subject. A shuttle that only drives on must not take
 * the map from under the finger.
 */
function useShuttleMapAutoFocus(subject: string, recenter: () => void) {
  // Lets the effect call the latest recenter without depending on it, so a new function alone
  // doesn't move the camera.
  const focus = useEffectEvent(recenter);
  useEffect(() => {
    if (subject) focus();
  }, [subject]);
}

function useShuttleLiveMap({ trip, source, destination, coveredHeight }: ShuttleConfirmMapProps) {
  const { mapRef } = use(MapContext);
  const { top } = useSafeAreaInsets();
  const { shuttle, routeSourceStop, routeDestinationStop } = trip;
  const ends: Ends = {
    walkFrom: pointOf(source),
    boarding: routeSourceStop && toLatLng(routeSourceStop),
    alighting: routeDestinationStop && toLatLng(routeDestinationStop),
    destPin: pointOf(destination),
  };
  const { ride } = useTripMap({
    routeCode: trip.routeCode,
    pickup: { name: trip.displaySourceName, location: ends.boarding },
    drop: { name: trip.displayDestinationName, location: ends.alighting },
    shuttle,
    shuttleName: trip.selectedBusTagNumber,
    pollMs: SEATS_POLL_MS,
  });
  useWalks(ends);

  // Fits whatever is known at the moment of the call and skips the points still missing. The
  // padding isn't touched, so a press on the button uses the one set at the last focus.
  const recenter = () => {
    const points = [...Object.values(ends), ...ride, shuttle && toLatLng(shuttle.position)];
    mapRef.current?.fitToCoordinates({ coordinates: points.flatMap(point => point ?? []) });
  };
  // Lists what is worth a new fit: another trip, changed ends, the ride's first points, or a sheet
  // of another height. The shuttle counts only as there or not, so its appearing moves the camera
  // and its driving doesn't.
  const subject = JSON.stringify([
    [trip.routeCode, trip.selectedVehicleNumber, trip.selectedTripId],
    [!!shuttle, ends, ride.length > 0, coveredHeight],
  ]);
  // The padding is set before the fit, so that the points land in the part of the map left free.
  // With 400 covered and a top inset of 47, the margins come to 432 at the bottom and 71 at the
  // top.
  useShuttleMapAutoFocus(subject, () => {
    mapRef.current?.addStaticMapPadding({ bottom: coveredHeight });
    mapRef.current?.addMapPadding({
      ...MARGIN,
      top: top + MARGIN.top,
      bottom: coveredHeight + MARGIN.bottom,
    });
    recenter();
  });
  return { recenter };
}

/** The map behind the confirmation: both walks, the ride, and the shuttle where it is now. */
export function ShuttleConfirmMap(props: ShuttleConfirmMapProps) {
  // Passed on to the button only, while the camera goes by coveredHeight, which stays the same as
  // the sheet is dragged.
  const { sheetAnimatedIndex, sheetAnimatedPosition } = props;
  const { recenter } = useShuttleLiveMap(props);
  return (
    <RecenterButton
      sheetAnimatedPosition={sheetAnimatedPosition}
      sheetAnimatedIndex={sheetAnimatedIndex}
      additionalOffset={16}
      onPress={recenter}
    />
  );
}
