import { useIsFocused } from '@react-navigation/native';
import { useEffect, useEffectEvent, useState } from 'react';
import type { TransportStation } from '@/api/entities/transit/public-transport-data';
import { latestOnly } from '@/app/async/latest-only';
import { navigate } from '@/app/routes/navigate';
import type { ScreenProps } from '@/app/routes/screen-params';
import type { LocationObject } from '@/app/session/places';
import { selectCurrentLocationCoords, selectSearchedSource } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch } from '@/app/store/store';
import { selectAppConfig } from '@/config/selectors';
import type { DefinedTextKey } from '@/i18n/define-texts';
import { fromLatLng } from '@/maps/geometry/spherical-geometry';
import { modifyLocationArrayDistance } from '@/places/predictions/distance-text';
import { LocationSearchOptions } from '@/places/predictions/use-location-predictions';
import { useTypedPredictions } from '@/places/predictions/use-typed-predictions';
import { getParsedLocation } from '@/places/search/steps/use-place-choice';
import { findNearbyStations } from '../../data/nearby-stations';
import { usePublicTransportData } from '../../data/use-public-transport-data';
import { currentLocationAsSource, stopToLocation } from '../../search/stop-locations';
import {
  getShuttleBookingState,
  type ShuttleField,
  selectShuttleActiveField,
  selectShuttleBooking,
  shuttleActions,
} from '../shuttle-slice';
import { shuttleTexts as texts } from '../shuttle-texts';
import { resolveStopForLocation } from '../stops/shuttle-stops';
import { useShuttleStops } from '../stops/use-shuttle-stops';
import { commitShuttleSelection } from './commit-selection';
import { placesToList, searchShuttleStops, suggestedStops } from './shuttle-places';
import { fetchShuttleRecents } from './shuttle-recents';

const SHOWN_NEAREST = 3;

/** Nobody takes a shuttle to a stop that they can walk to. */
const SHORTEST_RIDE = 1000;

function farFrom(source: LocationObject | undefined, stops: readonly TransportStation[]) {
  const { lat, lng } = source ?? {};
  return lat && lng
    ? findNearbyStations(lat, lng, stops).filter(({ distance }) => distance >= SHORTEST_RIDE)
    : stops;
}

/** Until the rider chooses a start, it is that of the ride search, or where the rider is. */
function useDefaultSource(mapStops: ReturnType<typeof useShuttleStops>['mapStops']) {
  const searched = useAppSelector(selectSearchedSource);
  const { latitude, longitude } = useAppSelector(selectCurrentLocationCoords)?.coords ?? {};
  const radius = useAppSelector(state => selectAppConfig(state).flowConfig.shuttleStopPlotRadiusMeters);
  const take = useEffectEvent(() => {
    const { source, sourceStop } = getShuttleBookingState();
    const here = latitude && longitude ? currentLocationAsSource(latitude, longitude) : undefined;
    const place = source ?? (searched?.lat && searched.lng ? searched : here);
    // The stops may come later than the place.
    if (place && !sourceStop)
      dispatch(
        shuttleActions.setShuttleSource({ place, stop: resolveStopForLocation(place, mapStops, radius) }),
      );
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: each of these can bring the place or its stop
  useEffect(take, [searched, latitude, longitude, mapStops]);
}

/** Both ends of a shuttle ride, and the places to choose from. */
export function useShuttleDestinationSearch({ editField }: ScreenProps<'shuttleDestinationSearch'>) {
  const booking = useAppSelector(selectShuttleBooking);
  const activeField = useAppSelector(selectShuttleActiveField);
  const coords = useAppSelector(selectCurrentLocationCoords)?.coords;
  const shuttleStops = useShuttleStops();
  const { data } = usePublicTransportData();
  const { mapStops, byCode } = shuttleStops;
  const [text, setText] = useState<string>();
  const [notice, setNotice] = useState<DefinedTextKey>();
  const [resolving, setResolving] = useState<LocationObject>();
  const [parse] = useState(() => latestOnly(getParsedLocation));

  const open = useEffectEvent(() => {
    if (!editField) dispatch(shuttleActions.resetShuttleBooking());
  });
  useEffect(open, []);
  useDefaultSource(mapStops);
  // Read anew each time the screen comes back, since the map records its places too.
  const recents = useIsFocused() ? fetchShuttleRecents() : [];

  const isSource = activeField === 'source';
  const query = text?.trim() ?? '';
  const origin = coords && fromLatLng(coords);
  const predictions = useTypedPredictions(query, isSource, { pickup: booking.source, strictBounds: true });
  const suggested = suggestedStops(data, shuttleStops);
  const nearest = origin
    ? findNearbyStations(origin.lat, origin.lon, suggested, undefined, undefined, SHOWN_NEAREST)
    : [];
  const places = placesToList({
    ...{ isSource, recents },
    typed: query
      ? { stops: searchShuttleStops(data, query, byCode, origin), predictions: predictions.places }
      : undefined,
    nearest: nearest.map(stop => ({ ...stopToLocation(stop), nearest: true })),
    suggested: farFrom(booking.source, suggested).map(stopToLocation),
    excluded: isSource ? booking.destination : booking.source,
  });

  const { LOADING, LOCATIONS_FOUND, RECENTS } = LocationSearchOptions;
  function statusOf() {
    if (!query) return !isSource && recents.length > 0 ? RECENTS : LOCATIONS_FOUND;
    if (places.length > 0) return LOCATIONS_FOUND;
    return predictions.status === LOCATIONS_FOUND || predictions.status === RECENTS
      ? LOADING
      : predictions.status;
  }

  function focus(field: ShuttleField) {
    if (field === activeField) return;
    setText(undefined);
    dispatch(shuttleActions.setShuttleActiveField(field));
  }

  async function choose(listed: LocationObject) {
    setNotice(undefined);
    const hasPoint = listed.lat !== undefined && listed.lng !== undefined;
    setResolving(hasPoint ? undefined : listed);
    try {
      const place = hasPoint ? listed : await parse(listed, isSource ? 'source' : 0);
      if (!place) return;
      const outcome = commitShuttleSelection(activeField, { ...place, nearest: undefined }, mapStops);
      setText(undefined);
      if (outcome === 'invalid') {
        setNotice(texts.ShuttleStartFirst);
        dispatch(shuttleActions.setShuttleActiveField('source'));
      } else if (getShuttleBookingState().destination) navigate('shuttleTripSelection');
    } catch {
      setNotice(texts.ShuttlePlaceNotFound);
    }
    setResolving(undefined);
  }

  return {
    ...{ booking, activeField, text, query, notice, resolving, shuttleStops, focus, choose },
    places: modifyLocationArrayDistance(places, coords),
    status: statusOf(),
    retry: predictions.retry,
    handleQueryChange(typed: string) {
      setNotice(undefined);
      // The place that the app has found may come while the rider types another.
      dispatch(shuttleActions.setShuttleActiveField(activeField));
      setText(typed);
    },
    openMapPicker: () => navigate('shuttleMapPicker'),
  };
}

export type ShuttleSearch = ReturnType<typeof useShuttleDestinationSearch>;
