/*
 * Asks the backend which stops can be reached from a stop, and turns the codes it answers into the
 * stations and routes of the loaded transport data. A new question starts when the source
 * stations, city, platform or vehicle type change. Answers can arrive out of order, so only the
 * latest run may store its result.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import type { FRFSStationAPI } from '@/api/entities/transit/transit-stops';
import type { ApiEnum } from '@/api/enums/api-enums';
import { latestRun } from '@/app/async/latest-only';
import { useFrfsStationsPossibleStopsPostMutation } from '@/app/endpoints/transit-lookup';
import { usePublicTransportUtils } from '../../network/use-public-transport-utils';

interface ReachableStops {
  sourceStationCode: string | undefined;
  vehicleType?: ApiEnum<'FrfsStationsVehicleType'>;
  /** As the backend spells it. */
  city?: string;
  enabled?: boolean;
  platformType?: ApiEnum<'FrfsAutocompletePlatformType'>;
}

/** The stops and routes that a rider can reach from a stop without a change, on either side of its road. */
export function useFrfsStationsData({
  sourceStationCode = '',
  vehicleType = 'BUS',
  city = 'Bhubaneshwar',
  enabled = true,
  platformType = 'MULTIMODAL',
}: ReachableStops) {
  const { getStationsByName, getStationByCode, getRouteByCode } = usePublicTransportUtils({
    maxStopDistance: 1000,
  });
  const [ask] = useFrfsStationsPossibleStopsPostMutation();
  const [reachable, setReachable] = useState<readonly FRFSStationAPI[]>();
  const [isLoading, setIsLoading] = useState(false);
  // `latestRun` is passed as an initializer, so React calls it for the first state and the same
  // tracker serves later renders.
  const [beginLoading] = useState(latestRun);

  // One code is widened to those of the stations found for it, such as "A1,A2". Joined to a string
  // they compare by value in the effect's dependencies, where a fresh array would ask again on
  // each render.
  const stationCodes = enabled
    ? (getStationsByName(sourceStationCode) ?? []).map(({ code }) => code).join()
    : '';
  const load = useEffectEvent(async () => {
    // Comes before the check for an empty question, so that losing the source also outdates a
    // request still under way.
    const isLatest = beginLoading();
    if (!stationCodes) return setIsLoading(false);
    setIsLoading(true);
    const { data } = await ask({
      city,
      platformType,
      vehicleType,
      body: { stationCodes: stationCodes.split(',') },
    });
    // An outdated answer must neither replace the newer stops nor end the newer loading state.
    if (!isLatest()) return;
    setReachable(data);
    setIsLoading(false);
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: each of these makes it another question
  useEffect(() => void load(), [stationCodes, city, platformType, vehicleType]);

  const stops = reachable ?? [];
  // A route that serves several of the stops is listed once. Codes that the local data doesn't
  // know drop out below.
  const routeCodes = new Set(stops.flatMap(stop => stop.routeCodes ?? []));
  return {
    transformedStations: stops.flatMap(({ code }) => getStationByCode(code) ?? []),
    transformedRoutes: [...routeCodes].flatMap(code => getRouteByCode(code) ?? []),
    destStationParentStopCodeMap: Object.fromEntries(
      stops.map(({ code, parentStopCode }) => [code, parentStopCode]),
    ),
    isLoading,
  };
}
