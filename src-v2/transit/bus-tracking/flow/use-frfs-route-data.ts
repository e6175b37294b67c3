/*
 * Loads a bus route by its code and turns it into numbered stops and a line for the map. The
 * result is stored with the code it was asked for, so after a change of code the old stops vanish
 * at once. An answer without data counts as a failure, on which useRetryWhile raises the attempt
 * and so runs the effect again.
 */
import { useEffect, useState } from 'react';
import type { FRFSRouteAPI } from '@/api/entities/transit/transit-routes';
import { useRetryWhile } from '@/app/async/use-retry-while';
import { selectOperatingCity } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { toLatLng } from '@/maps/geometry/spherical-geometry';
import { getFrfsRouteWithCache } from '../../network/leg-route';
import { getWaypointsWithFallback } from '../../network/route-line';
import { mapCityToFrfsCityType } from '../../network/transit-city';
import type { RouteStop } from '../model/records';

function viewOf(route: FRFSRouteAPI | undefined) {
  const { code: routeCode = '', stops = [], waypoints, shortName, longName } = route ?? {};
  // Stops are numbered from 1 in the order of the route, and one without a name shows its code.
  return {
    shortName,
    longName,
    routeStops: stops.map(
      ({ code, name = code, lat, lon }, i): RouteStop => ({
        routeCode,
        stopCode: code,
        stopName: name,
        sequenceNum: i + 1,
        lat,
        lon,
      }),
    ),
    line: (getWaypointsWithFallback({ wayPoints: waypoints, stops }) ?? []).map(toLatLng),
  };
}

/**
 * A single shared object, so the empty lists stay the same ones between renders.
 */
const NO_ROUTE = viewOf(undefined);

/** A bus route's stops and line. After a failure it is asked for again. */
export function useFrfsRouteData(routeCode: string | undefined) {
  const city = useAppSelector(state => mapCityToFrfsCityType(selectOperatingCity(state)));
  const [loaded, setLoaded] = useState<{ routeCode: string; view?: typeof NO_ROUTE }>();
  const [attempt, setAttempt] = useState(0);
  const own = loaded?.routeCode === routeCode ? loaded : undefined;
  const hasFailed = !!own && !own.view;
  useRetryWhile(hasFailed, () => setAttempt(attempt + 1));

  // biome-ignore lint/correctness/useExhaustiveDependencies: another attempt is a reason to ask again
  useEffect(() => {
    if (!routeCode) return undefined;
    // Keeps a slow answer for an earlier route or city from replacing the current one.
    let isWanted = true;
    void getFrfsRouteWithCache({ routeCode, city, vehicleType: 'BUS', platformType: 'MULTIMODAL' }).then(
      ({ data }) => isWanted && setLoaded({ routeCode, view: data && viewOf(data) }),
    );
    return () => {
      isWanted = false;
    };
  }, [routeCode, city, attempt]);

  return { ...(own?.view ?? NO_ROUTE), routeCode, hasFailed };
}
