import type { LatLong } from '@/app/session/places';
import { dispatch } from '@/app/store/store';
import { driverLocationApi, type GetDriverLocResp } from './endpoints/driver-location-endpoint';

let newest: { rideId: string; position: GetDriverLocResp } | undefined;

/** Asks where a ride's car is. */
export async function askCarPosition(rideId: string): Promise<GetDriverLocResp> {
  const call = driverLocationApi.endpoints.rideRideIdDriverLocationPost.initiate(
    { rideId },
    { track: false },
  );
  const position = await dispatch(call).unwrap();
  newest = { rideId, position };
  return position;
}

/**
 * Where that car was when it was last asked for, without waiting for an answer;
 * nothing if that was before `since`.
 */
export function knownCarPosition(rideId: string | undefined, since = ''): LatLong | undefined {
  if (!newest || newest.rideId !== rideId) return undefined;
  const { lat, lon, lastUpdate } = newest.position;
  return Date.parse(lastUpdate) < Date.parse(since) ? undefined : { lat, lon };
}
