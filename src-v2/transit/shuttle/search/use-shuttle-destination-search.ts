/*
 * Joins the booking, the city's stops, the phone's position and the predictions into what the
 * shuttle search screen shows, and handles presses and typing. Typed text goes to the store and
 * comes back as the query, which decides between search results and the recent, near or suggested
 * places. A pressed place may first need a lookup or have to wait for the stops; then it is
 * committed, and a destination leads on to the trip selection. The awaited ref holds the latest
 * press, so that a late answer to an earlier one is ignored.
 */
import { useIsFocused } from '@react-navigation/native';
import { useEffect, useRef, useState } from 'react';
import type { TransportStation } from '@/api/entities/transit/public-transport-data';
import { navigate } from '@/app/routes/navigate';
import type { ScreenProps } from '@/app/routes/screen-params';
import type { LocationObject } from '@/app/session/places';
import { selectCurrentLocationCoords } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch, store } from '@/app/store/store';
import type { DefinedTextKey } from '@/i18n/define-texts';
import { formatDistance } from '@/i18n/formats/distance';
import { distanceMetres, fromLatLng } from '@/maps/geometry/spherical-geometry';
import { modifyLocationArrayDistance } from '@/places/predictions/distance-text';
import { LocationSearchOptions } from '@/places/predictions/use-location-predictions';
import { useTypedPredictions } from '@/places/predictions/use-typed-predictions';
import { getParsedLocation } from '@/places/search/steps/parsed-location';
import { findNearbyStations } from '../../network/nearby-stations';
import { usePublicTransportData } from '../../network/use-public-transport-data';
import { stopToLocation } from '../../search/stop-locations';
import {
  shuttleActions as actions,
  getShuttleBookingState,
  type ShuttleBookingState,
  type ShuttleField,
  selectShuttleActiveField,
  selectShuttleBooking,
} from '../shuttle-slice';
import { shuttleTexts as texts } from '../shuttle-texts';
import { loadShuttleStops, useShuttleStops } from '../stops/use-shuttle-stops';
import { commitShuttleSelection } from './commit-selection';
import { placesToList, searchShuttleStops, suggestedStops } from './shuttle-places';
import { useShuttleDestinationSearchEffects } from './use-shuttle-destination-search-effects';

const SHOWN_NEAREST = 3;

/** Nobody takes a shuttle to a stop that they can walk to. */
const SHORTEST_RIDE = 1000;

/**
 * Keeps the stops from a distance of 1000 upwards: one at 999 is left out, one at 1000 stays.
 * Without a start, or with a coordinate of 0, the stops come back unfiltered.
 */
function farFrom(source: LocationObject | undefined, stops: readonly TransportStation[]) {
  const { lat, lng } = source ?? {};
  return lat && lng
    ? findNearbyStations(lat, lng, stops).filter(({ distance }) => distance >= SHORTEST_RIDE)
    : stops;
}

/** Which stop the rider would board at. */
function sourceDistanceLabelOf({ source, sourceStop }: ShuttleBookingState) {
  if (!source) return undefined;
  if (!sourceStop) return { textKey: texts.ShuttleNoStopNear, isMissing: true };
  // Rounded before the check, so a start 0.4 m from its stop gives 0 and no label, just like a
  // start that is the stop itself.
  const metres = Math.round(distanceMetres({ lat: source.lat ?? 0, lon: source.lng ?? 0 }, sourceStop));
  return metres > 0
    ? { textKey: texts.ShuttleBoardNear, args: [sourceStop.name, formatDistance(metres, 'Meter')] }
    : undefined;
}

/** Both ends of a shuttle ride, and the places to choose from. */
export function useShuttleDestinationSearch({ editField }: ScreenProps<'shuttleDestinationSearch'>) {
  const booking = useAppSelector(selectShuttleBooking);
  const { recents } = booking;
  const activeField = useAppSelector(selectShuttleActiveField);
  const coords = useAppSelector(selectCurrentLocationCoords)?.coords;
  const shuttleStops = useShuttleStops();
  const { data } = usePublicTransportData();
  const { mapStops, byCode } = shuttleStops;
  const [notice, setNotice] = useState<DefinedTextKey>();
  const [resolving, setResolving] = useState<LocationObject>();
  /** The pressed place while it is looked up. Dropped when the rider changes the field or leaves. */
  const awaited = useRef<LocationObject>(undefined);
  // Also serves as the clean-up of the focus effect below, so opening another screen gives up a
  // press that is still waiting.
  function drop() {
    awaited.current = undefined;
    setResolving(undefined);
  }
  const isFocused = useIsFocused();
  // biome-ignore lint/correctness/useExhaustiveDependencies: only leaving the screen counts
  useEffect(() => drop, [isFocused]);

  useShuttleDestinationSearchEffects(editField, mapStops);

  const isSource = activeField === 'source';
  // Trimmed, so that spaces alone count as not typing and the untyped list stays.
  const query = (isSource ? booking.sourceQuery : booking.destinationQuery).trim();
  const origin = coords && fromLatLng(coords);
  const predictions = useTypedPredictions(query, isSource, { pickup: booking.source, strictBounds: true });
  const suggested = suggestedStops(data, shuttleStops);
  // Found for either field, though placesToList uses them only for the start.
  const nearest = origin
    ? findNearbyStations(origin.lat, origin.lon, suggested, undefined, undefined, SHOWN_NEAREST)
    : [];
  // Each end leaves out the place at the other end, so the list doesn't offer a ride back to where
  // it begins. The nearest flag set here is what the screen's heading looks for.
  const places = placesToList({
    isSource,
    recents,
    typed: query
      ? { stops: searchShuttleStops(data, query, byCode, origin), predictions: predictions.places }
      : undefined,
    nearest: nearest.map(stop => ({ ...stopToLocation(stop), nearest: true })),
    suggested: farFrom(booking.source, suggested).map(stopToLocation),
    excluded: isSource ? booking.destination : booking.source,
  });

  const { LOADING, LOCATIONS_FOUND, RECENTS } = LocationSearchOptions;
  function statusOf() {
    // Loading stops hide nothing: recents or predictions that are already listed stay visible.
    if (shuttleStops.loading && places.length === 0) return LOADING;
    // Compares by identity, which works because placesToList filters the recents without copying
    // them.
    const hasRecents = places.some(place => recents.includes(place));
    if (!query) return !isSource && hasRecents ? RECENTS : LOCATIONS_FOUND;
    if (places.length > 0) return LOCATIONS_FOUND;
    // With nothing to list, a status of found or recents would contradict the empty list, so it
    // shows as loading. Other statuses pass through.
    return predictions.status === LOCATIONS_FOUND || predictions.status === RECENTS
      ? LOADING
      : predictions.status;
  }

  function focus(field: ShuttleField) {
    // Pressing the field that is already active keeps its text and any place still being looked
    // up.
    if (field === activeField) return;
    drop();
    dispatch(actions.resetShuttleSearch());
    dispatch(actions.setShuttleActiveField(field));
  }

  async function handleCardPress(listed: LocationObject) {
    setNotice(undefined);
    const hasPoint = listed.lat !== undefined && listed.lng !== undefined;
    // Marks this press as the latest. Another press overwrites the mark and drop clears it; the
    // checks after the waiting rely on that.
    awaited.current = listed;
    // With a point and loaded stops, the code below reaches the commit without waiting, so no row
    // needs to show as resolving.
    setResolving(hasPoint && !shuttleStops.loading ? undefined : listed);
    try {
      const place = hasPoint ? listed : await getParsedLocation(listed, isSource ? 'source' : 0);
      // Until the stops are there, a place would seem to have none near it.
      const stops = shuttleStops.loading ? await loadShuttleStops() : mapStops;
      // If the rider presses A and then B, the answer for A finds B here and stops, leaving the
      // mark of B in place.
      if (awaited.current !== listed) return;
      // The nearest flag belongs to this list only. Kept on the place, it would come back with the
      // recents and make the heading speak of stops near the rider.
      const outcome = commitShuttleSelection(activeField, { ...place, nearest: undefined }, stops);
      if (outcome === 'invalid') {
        setNotice(texts.ShuttleStartFirst);
        // Without any start its field is open by itself, until the rider is found.
        dispatch(actions.setShuttleActiveField(getShuttleBookingState().source && 'source'));
      } else if (outcome === 'destination') navigate('shuttleTripSelection');
    } catch {
      // A lookup that was given up must not raise a notice about a place the rider no longer waits
      // for.
      if (awaited.current !== listed) return;
      setNotice(texts.ShuttlePlaceNotFound);
    }
    drop();
  }

  // The notice that a start is needed disappears once the booking has a start with a point, even
  // one the app found by itself. The boarding label waits for the stops, since without them any
  // start would seem to have none near.
  return {
    booking,
    activeField,
    query,
    notice: notice === texts.ShuttleStartFirst && booking.source?.lat !== undefined ? undefined : notice,
    resolving,
    shuttleStops,
    handleCardPress,
    sourceDistanceLabel: mapStops.length > 0 ? sourceDistanceLabelOf(booking) : undefined,
    handleSourcePress: () => focus('source'),
    handleDestinationPress: () => focus('destination'),
    places: modifyLocationArrayDistance(places, coords),
    status: statusOf(),
    link: predictions.link,
    retry: predictions.retry,
    handleQueryChange(typed: string) {
      setNotice(undefined);
      drop();
      // Read from the store at the time of typing, not from the render that made this callback, as
      // the active field may have changed since.
      const field = selectShuttleActiveField(store.getState());
      // Keeps this field active: the app may find a default start while the rider types.
      dispatch(actions.setShuttleActiveField(field));
      if (field === 'source') {
        dispatch(actions.setShuttleSourceQuery(typed));
        dispatch(actions.setShuttleSourceEdited(true));
      } else {
        dispatch(actions.setShuttleDestinationQuery(typed));
        dispatch(actions.setShuttleDestinationEdited(true));
      }
    },
    openMapPicker: () => navigate('shuttleMapPicker'),
  };
}
