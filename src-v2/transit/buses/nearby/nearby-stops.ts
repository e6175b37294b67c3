import { useEffect, useState } from 'react';
import type { TransportStation } from '@/api/entities/transit/public-transport-data';
import { useRetryUnanswered } from '@/app/http/connection/use-retry-unanswered';
import { selectCurrentLocationCoords } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { findNearbyStations } from '../../network/nearby-stations';
import { stationsInPlaceOfPlatforms } from '../../network/platforms';
import { usePublicTransportData } from '../../network/use-public-transport-data';

const RADIUS_METRES = 5000;
const LONGEST_WAIT_MS = 10_000;

/** The stop, not one of its platforms. */
export const findNearestBusStation = (
  latitude: number | undefined,
  longitude: number | undefined,
  stations: readonly TransportStation[],
) =>
  latitude === undefined || longitude === undefined
    ? undefined
    : findNearbyStations(
        latitude,
        longitude,
        stationsInPlaceOfPlatforms(stations),
        RADIUS_METRES,
        'BUS',
        1,
      ).at(0);

/** Why no stop is shown: the city's stops or the rider's position aren't known, or no stop is near. */
type Missing = 'network' | 'noPosition' | 'noStop';

/** To about 11 metres, so that a rider who stands still stays at one stop. */
const rounded = (degrees: number | undefined) =>
  degrees === undefined ? undefined : Math.round(degrees * 10_000) / 10_000;

/**
 * The bus stop nearest to the rider. Otherwise `missing` tells why there is none, also if position
 * or stops take too long to load.
 */
export function useNearbyStopAutoSelect() {
  const latitude = useAppSelector(state => rounded(selectCurrentLocationCoords(state)?.coords?.latitude));
  const longitude = useAppSelector(state => rounded(selectCurrentLocationCoords(state)?.coords?.longitude));
  const { data, error, retry } = usePublicTransportData();
  useRetryUnanswered(error, retry);
  const [hasWaited, setHasWaited] = useState(false);
  const isReady = !!data && latitude !== undefined && longitude !== undefined;
  useEffect(() => {
    if (isReady) return undefined;
    const timer = setTimeout(() => setHasWaited(true), LONGEST_WAIT_MS);
    return () => {
      clearTimeout(timer);
      setHasWaited(false);
    };
  }, [isReady]);
  const stop = data && findNearestBusStation(latitude, longitude, data.stations);
  const isUnavailable = !stop && (isReady || hasWaited);
  const reason: Missing = !data ? 'network' : latitude === undefined ? 'noPosition' : 'noStop';
  return { stop, missing: isUnavailable ? reason : undefined, retry };
}
