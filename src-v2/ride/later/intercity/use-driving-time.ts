/*
 * Asks the route service how long a drive takes and holds the answer or the failure as state. A
 * change of the waypoints or a retry starts a new request, which first clears both, so an old time
 * isn't shown for new places. An answer that comes after the next request has begun is dropped.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { useRetryUnanswered } from '@/app/http/connection/use-retry-unanswered';
import type { LocationObject } from '@/app/session/places';
import { dispatch } from '@/app/store/store';
import { routeApi } from '@/maps/route/route-endpoints';

type Places = readonly (LocationObject | null)[];

const pointsOf = (places: Places) =>
  places.flatMap(place => (place?.lat && place.lng ? [{ lat: place.lat, lon: place.lng }] : []));

/** How long the drive through the places takes, in milliseconds. */
export function useDrivingTime(places: Places) {
  const [drivingMs, setDrivingMs] = useState<number>();
  const [failure, setFailure] = useState<{ error: unknown }>();
  const waypoints = pointsOf(places);

  const ask = useEffectEvent(async (isWanted: () => boolean) => {
    setFailure(undefined);
    setDrivingMs(undefined);
    const { pickupRoutePost } = routeApi.endpoints;
    const body = { calcPoints: false, mode: 'CAR', waypoints } as const;
    const { data, error } = await dispatch(pickupRoutePost.initiate({ body }, { track: false }));
    if (!isWanted()) return;
    const seconds = data?.[0]?.duration;
    // A missing duration and one of 0 both count as a failure; 5400 seconds become 5,400,000 ms.
    if (seconds) setDrivingMs(seconds * 1000);
    else setFailure({ error });
  });
  const [attempt, setAttempt] = useState(0);
  // The waypoints are a new array on each render, so the effect compares their content as a
  // string.
  const key = JSON.stringify(waypoints);
  // biome-ignore lint/correctness/useExhaustiveDependencies: a place that moves is a reason to ask again
  useEffect(() => {
    let isWanted = true;
    void ask(() => isWanted);
    return () => {
      isWanted = false;
    };
  }, [key, attempt]);
  const retry = () => setAttempt(attempt + 1);
  useRetryUnanswered(failure?.error, retry);
  return { drivingMs, hasFailed: !!failure, retry };
}
