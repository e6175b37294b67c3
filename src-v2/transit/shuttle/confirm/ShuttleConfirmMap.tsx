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

const PLACES = 'shuttle-places';
const WALKS = { source: 'shuttle-confirm-walk-line', destination: 'shuttle-confirm-dest-walk-line' };
const WALK_STYLE = { strokeColor: '#0080FF', strokeWidth: 5, lineDashPattern: [2, 8] };
/** The pins' captions stand beside them. */
const MARGIN = { top: 24, bottom: 32, left: 56, right: 88 };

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

/** The rider's places, with the ways on foot between them and their stops. */
function useWalks({ trip, source, destination }: ShuttleConfirmMapProps) {
  const { mapRef } = use(MapContext);
  const ends = {
    source: { place: pointOf(source), stop: trip.routeSourceStop && toLatLng(trip.routeSourceStop) },
    destination: {
      place: pointOf(destination),
      stop: trip.routeDestinationStop && toLatLng(trip.routeDestinationStop),
    },
  };
  const draw = useEffectEvent(() => {
    const map = mapRef.current;
    for (const end of ['source', 'destination'] as const) {
      const { place, stop } = ends[end];
      if (place && stop) map?.addPolyline({ id: WALKS[end], coordinates: [place, stop], ...WALK_STYLE });
      else map?.hidePolyline(WALKS[end]);
    }
    const pin = (id: string, coordinate: LatLngV2 | undefined, multimodalVariant: string) =>
      coordinate ? [{ id, coordinate, iconType: 'multimodal', multimodalVariant }] : [];
    map?.syncMarkers(PLACES, [
      ...pin('shuttle-source-home', ends.source.place, 'ShuttleSourceHome'),
      ...pin('shuttle-dest-pin', ends.destination.place, 'ShuttleDestPin'),
    ]);
  });
  const key = JSON.stringify(ends);
  useEffect(() => {
    if (key) draw();
  }, [key]);
  return Object.values(ends).flatMap(({ place, stop }) => [place ?? [], stop ?? []].flat());
}

/** The map behind the confirmation: both walks, the ride, and the shuttle where it is now. */
export function ShuttleConfirmMap(props: ShuttleConfirmMapProps) {
  const { trip, coveredHeight, sheetAnimatedIndex, sheetAnimatedPosition } = props;
  const { mapRef } = use(MapContext);
  const { top } = useSafeAreaInsets();
  const { shuttle, selected } = trip;
  const stopOf = (name: string, stop: ShuttleConfirmSelection['routeSourceStop']) => ({
    name,
    location: stop && toLatLng(stop),
  });
  const { ride } = useTripMap({
    routeCode: trip.routeCode,
    pickup: stopOf(trip.displaySourceName, trip.routeSourceStop),
    drop: stopOf(trip.displayDestinationName, trip.routeDestinationStop),
    shuttle,
    shuttleName: trip.arrival?.busTagNumber,
    pollMs: SEATS_POLL_MS,
  });
  const ends = useWalks(props);
  const showAll = () =>
    mapRef.current?.fitToCoordinates({
      coordinates: [...ends, ...ride, ...(shuttle ? [toLatLng(shuttle.position)] : [])],
    });

  const recenter = useEffectEvent(() => {
    mapRef.current?.addStaticMapPadding({ bottom: coveredHeight });
    mapRef.current?.addMapPadding({
      ...MARGIN,
      top: top + MARGIN.top,
      bottom: coveredHeight + MARGIN.bottom,
    });
    showAll();
  });
  // A shuttle that only drives on must not take the map from under the finger.
  const subject = JSON.stringify([
    [trip.routeCode, selected?.vehicleNumber, selected?.tripId],
    [!!shuttle, ends, ride.length > 0, coveredHeight],
  ]);
  useEffect(() => {
    if (subject) recenter();
  }, [subject]);

  return (
    <RecenterButton
      {...{ sheetAnimatedPosition, sheetAnimatedIndex }}
      additionalOffset={16}
      onPress={showAll}
    />
  );
}
