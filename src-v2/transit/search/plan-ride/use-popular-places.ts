import { useEffect, useEffectEvent } from 'react';
import { useRetryUnanswered } from '@/app/http/connection/use-retry-unanswered';
import type { LatLngV2 } from '@/app/session/places';
import { selectOperatingCity } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';
import { fromLatLng } from '@/maps/geometry/spherical-geometry';
import { usePlacesPostMutation } from '../../endpoints/network-endpoints';
import { mapLocationToSearchResultItem } from '../../network/search/result-items';

/** Where others in the city go. They only fill an empty list, so a failure goes untold. */
export function usePopularPlaces(rider: LatLngV2 | undefined) {
  const city = useAppSelector(selectOperatingCity);
  const centre = useAppSelector(state => selectAppConfig(state).merchantData.initialCoordinate);
  const [fetchPlaces, { data, error }] = usePlacesPostMutation();
  const isRiderKnown = rider !== undefined;
  const load = useEffectEvent(
    () => void fetchPlaces({ body: { userLocation: fromLatLng(rider ?? centre) } }),
  );
  // biome-ignore lint/correctness/useExhaustiveDependencies: asked once for each city, not with each step of the rider
  useEffect(() => load(), [city, isRiderKnown]);
  useRetryUnanswered(error, load);

  return (data?.popularLocations ?? []).map(({ name, address, lat, lon }) =>
    mapLocationToSearchResultItem({ title: name, subtitle: address, lat, lng: lon, tag: 'AUTOCOMPLETE' }),
  );
}
