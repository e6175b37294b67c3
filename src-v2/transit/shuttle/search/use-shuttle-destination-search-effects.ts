import { useIsFocused } from '@react-navigation/native';
import { useEffect, useEffectEvent } from 'react';
import type { TransportStation } from '@/api/entities/transit/public-transport-data';
import { selectCurrentLocationCoords, selectSearchedSource } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch } from '@/app/store/store';
import { selectAppConfig } from '@/config/selectors';
import { isRiderElsewhere } from '@/places/search/steps/pickup-of-rider';
import { currentLocationAsSource } from '../../search/stop-locations';
import { shuttleActions as actions, getShuttleBookingState, type ShuttleField } from '../shuttle-slice';
import { resolveStopForLocation } from '../stops/shuttle-stops';
import { refreshShuttleRecents } from './shuttle-recents';

/** Until the rider chooses a start, it is that of the ride search, or where the rider is. */
function useDefaultSource(mapStops: readonly TransportStation[]) {
  const searched = useAppSelector(selectSearchedSource);
  const { latitude, longitude } = useAppSelector(selectCurrentLocationCoords)?.coords ?? {};
  const radius = useAppSelector(state => selectAppConfig(state).flowConfig.shuttleStopPlotRadiusMeters);
  const take = useEffectEvent(() => {
    const { source, sourceStop } = getShuttleBookingState();
    const here = latitude && longitude ? currentLocationAsSource(latitude, longitude) : undefined;
    // On other tabs, the ride search doesn't hear that the rider has moved on.
    const isSearchedFrom = searched?.lat && searched.lng && !isRiderElsewhere();
    const place = source ?? (isSearchedFrom ? searched : here);
    // Runs until the start has its stop, since the city's stops may load after the place is known.
    if (!place || sourceStop) return;
    dispatch(actions.setShuttleSource(place));
    dispatch(actions.setShuttleSourceStop(resolveStopForLocation(place, mapStops, radius)));
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: each of these can bring the place or its stop
  useEffect(take, [searched, latitude, longitude, mapStops]);
}

/** Begins a new ride, unless the rider has come to change one that they are putting together. */
export function useShuttleDestinationSearchEffects(
  editField: ShuttleField | undefined,
  mapStops: readonly TransportStation[],
) {
  const open = useEffectEvent(() => {
    if (!editField) dispatch(actions.resetShuttleBooking());
  });
  useEffect(() => {
    open();
    return () => void dispatch(actions.resetShuttleSearch());
  }, []);
  useDefaultSource(mapStops);

  const isFocused = useIsFocused();
  useEffect(() => {
    if (isFocused) refreshShuttleRecents();
  }, [isFocused]);
}
