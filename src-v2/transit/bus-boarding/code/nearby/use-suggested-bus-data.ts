/*
 * Polls the backend for buses near the rider and puts them into the session state, from which the
 * hook reads its result. Polling and reading are thus separate: disabling the hook stops the
 * requests but doesn't empty the list.
 */
import { usePolling } from '@/app/async/use-polling';
import { selectCurrentLocationCoords, selectOperatingCity } from '@/app/session/session-selectors';
import { sessionActions } from '@/app/session/session-slice';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch } from '@/app/store/store';
import { cityToCityEnum } from '@/config/cities';
import { selectNewFeatureFlags } from '@/config/selectors';
import { type BusLocation, nearbyBusApi, type RiderLocation } from './nearby-bus-endpoint';

/**
 * `track: false` keeps the mutation's own state out of the store, and `unwrap` makes a failed
 * request reject.
 */
const askBackend = (body: RiderLocation) =>
  dispatch(nearbyBusApi.endpoints.identifyNearByBusPost.initiate({ body }, { track: false })).unwrap();

/** Rounded to about ten metres: a smaller move doesn't ask the backend again. */
const roughly = (degrees: number | undefined) => degrees?.toFixed(4);

/** The buses around the rider, the nearest first, kept up to date while it is enabled. */
export function useSuggestedBusData(enabled: boolean) {
  const { latitude, longitude, accuracy } = useAppSelector(selectCurrentLocationCoords)?.coords ?? {};
  const city = useAppSelector(selectOperatingCity);
  const { identifyBusPollingTime, maxSuggestedNearbyBuses } = useAppSelector(selectNewFeatureFlags);

  // Without a location the zeros only fill the required fields, since `enable` is then false.
  // Moving from 12.97161 to 12.97164 leaves the rounded "12.9716" as it was and forces no new
  // request; 12.97171 does.
  usePolling({
    callApiFn: askBackend,
    params: {
      city: cityToCityEnum(city),
      riderLat: latitude ?? 0,
      riderLon: longitude ?? 0,
      locationAccuracy: accuracy ?? undefined,
    },
    pollingInterval: identifyBusPollingTime,
    // Nothing is sorted here: with a maximum of 3, the first three buses in the order of the
    // answer are kept.
    postApiCall: ({ buses }) =>
      void dispatch(sessionActions.updateSuggestedBusDataCumulative(buses.slice(0, maxSuggestedNearbyBuses))),
    forceRefetchDeps: [roughly(latitude), roughly(longitude), city],
    enable: enabled && !!latitude && !!longitude,
  });
  return useAppSelector(state => state.session.suggestedBusDataCumulative) as readonly BusLocation[];
}
