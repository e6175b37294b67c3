/*
 * Tells which routes still have a departure ahead on the current service day. The day's routes are
 * fetched with their last departure times and sorted by them; each second the ones still ahead are
 * counted, and that many are taken from the end.
 */
import { useEffect } from 'react';
import type { ActiveRoute } from '@/api/entities/transit/transit-routes';
import { logger } from '@/app/log/logger';
import { timeInCity } from '@/app/time/city-clock';
import { serverNow } from '@/app/time/each-second';
import { useEachSecond } from '@/app/time/use-each-second';
import { useFrfsActiveRoutesGetQuery } from '../endpoints/network-endpoints';
import type { VehicleType } from '../modes/modes';
import { DAY_BEGINS_AT_MS, departureOf } from '../network/departure-times';

/** When the last vehicle of a route leaves on the day that begins then. 0 if the text isn't a time. */
function lastDepartureMs({ lastScheduleTime }: ActiveRoute, dayBegins: number) {
  // "21:30" gives (21 * 60 + 30) * 60,000 = 77,400,000 ms.
  const [hour = '', minute = ''] = lastScheduleTime.split(':');
  const ofDay = (Number.parseInt(hour, 10) * 60 + Number.parseInt(minute, 10)) * 60_000;
  return departureOf(ofDay, dayBegins) || 0;
}

/** The routes whose last departure of the day is still ahead. */
export function useRoutesServedToday(enabled: boolean, vehicleType: VehicleType) {
  // The service day starts later than midnight. Taking that offset off the clock first keeps the
  // hours before it in the previous day, whose late vehicles may still be running.
  const midnight = useEachSecond(() => timeInCity(serverNow() - DAY_BEGINS_AT_MS));
  const { data, error, isLoading, refetch } = useFrfsActiveRoutesGetQuery(
    { vehicleType, day: String(midnight) },
    { skip: !enabled },
  );
  const dayBegins = timeInCity(midnight, DAY_BEGINS_AT_MS);
  const departures = data
    ?.map(route => ({ id: route.routeId, at: lastDepartureMs(route, dayBegins) }))
    .sort((a, b) => a.at - b.at);
  const ahead = useEachSecond(() => departures?.filter(({ at }) => at > serverNow()).length);
  // With 5 routes and 2 ahead, slice(3) keeps the last two. Counting from the front matters when
  // none is ahead: slice(5) is empty, whereas slice(-0) would keep them all.
  const served =
    departures && new Set(departures.slice(departures.length - (ahead ?? 0)).map(({ id }) => id));

  useEffect(() => {
    if (error)
      logger.logError(`[RoutesServedToday] API error: ${JSON.stringify(error)}`, 'RoutesServedToday');
  }, [error]);

  // Undefined means not known, while an empty set means that no route has a departure left.
  return { activeRouteIds: enabled ? served : undefined, isLoading, refetch };
}
