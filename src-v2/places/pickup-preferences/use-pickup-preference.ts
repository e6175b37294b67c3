import { useEffect, useState } from 'react';
import { type LatLong, type LocationObject, latLongOf } from '@/app/session/places';
import { useAppSelector } from '@/app/store/hooks';
import { fetchRiderPreferences, getRiderPreferenceForLocation, rememberPickup } from './rider-preferences';

/**
 * The rider's usual pickup for the source with which confirm pickup opened, and the way to note a new one.
 */
export function usePickupPreference(start: LocationObject | null) {
  const [source, setSource] = useState(start);
  useEffect(() => {
    const point = latLongOf(source);
    if (point) void fetchRiderPreferences(point);
  }, [source]);

  const point = latLongOf(source);
  const preference = useAppSelector(state => point && getRiderPreferenceForLocation(state, point));
  return {
    preference,
    remember: (pickup: LocationObject | null) => rememberPickup(source, pickup),
    /** The ride begins somewhere else. */
    startAt: ({ lat, lon }: LatLong) => setSource({ lat, lng: lon }),
  };
}
