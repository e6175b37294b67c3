import { skipToken } from '@reduxjs/toolkit/query';
import { selectCurrentLocation, selectOperatingCity } from '@/app/session/session-selectors';
import { defaultSession } from '@/app/session/session-state';
import { useAppSelector } from '@/app/store/hooks';
import { type FareCacheRequest, type FareCacheResp, fareCacheApi } from './fare-cache-endpoint';

const { fetchFareCachePost } = fareCacheApi.endpoints;

const placeOf = ({ lat, lon }: FareCacheRequest) => `${lat.toFixed(5)},${lon.toFixed(5)}`;

/**
 * The fares of the rider's city: undefined until they have come, null when they couldn't be had. After a
 * failure they are asked for again once the rider is elsewhere.
 */
export function useFetchFareCache(): FareCacheResp | null | undefined {
  const city = useAppSelector(selectOperatingCity);
  const { lat, lng: lon } = useAppSelector(selectCurrentLocation) ?? {};
  const isKnown = city !== defaultSession.operatingCity && lat !== undefined && lon !== undefined;
  const request = isKnown ? { city, lat, lon } : skipToken;
  const hasFailedHere = useAppSelector(state => {
    if (request === skipToken) return false;
    const { isError, originalArgs } = fetchFareCachePost.select(request)(state);
    return isError && !!originalArgs && placeOf(originalArgs) === placeOf(request);
  });
  const { currentData } = fetchFareCachePost.useQuery(hasFailedHere ? skipToken : request);
  return currentData ?? (hasFailedHere ? null : undefined);
}
