/*
 * Chooses the centre and zoom that a map opens with, from the caller's wishes, the store and the
 * app's configuration.
 */
import type { LatLngV2 } from '@/app/session/places';
import { selectCurrentLocationCoords, selectLastKnownLocation } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';
import { MY_LOCATION_ZOOM } from './map-constants';

const CITY_ZOOM = 15;

export interface StartView {
  startAt: LatLngV2;
  /**
   * A zoom passed in wins. Otherwise the rider's position gets `MY_LOCATION_ZOOM`, while a given
   * place or the city's centre gets 15.
   */
  zoomLevel: number;
}

/** What a map shows first: the place given, else where the rider is or was last, else the edition's city. */
export function useStartView(initialCoordinate?: LatLngV2, zoomLevel?: number): StartView {
  // A current fix goes before the last known location, which counts only if both its numbers are
  // nonzero.
  const fix = useAppSelector(selectCurrentLocationCoords)?.coords;
  const cityCentre = useAppSelector(state => selectAppConfig(state).merchantData.initialCoordinate);
  const { lat, lng } = useAppSelector(selectLastKnownLocation) ?? {};
  const riderAt = fix ?? (lat && lng ? { latitude: lat, longitude: lng } : undefined);
  const isAtRider = !initialCoordinate && !!riderAt;
  return {
    startAt: initialCoordinate ?? riderAt ?? cityCentre,
    zoomLevel: zoomLevel ?? (isAtRider ? MY_LOCATION_ZOOM : CITY_ZOOM),
  };
}
