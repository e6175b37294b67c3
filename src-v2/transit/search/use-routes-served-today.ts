import { useEffect, useState } from 'react';
import type { ActiveRoute } from '@/api/entities/transit/transit-routes';
import { logger } from '@/app/log/logger';
import { timeInCity } from '@/app/time/city-clock';
import { serverNow } from '@/app/time/each-second';
import { useEachSecond } from '@/app/time/use-each-second';
import { useFrfsActiveRoutesGetQuery } from '../endpoints/network-endpoints';
import type { VehicleType } from '../modes/modes';
import { DAY_BEGINS_AT_MS, departureOf } from '../timetable/departure-times';

const GRACE_MS = 1000;

/** When the last vehicle of a route leaves. NaN if the text isn't a time. */
function lastDepartureMs({ lastScheduleTime }: ActiveRoute, now: number) {
  const [hour = '', minute = ''] = lastScheduleTime.split(':');
  return departureOf((Number.parseInt(hour, 10) * 60 + Number.parseInt(minute, 10)) * 60_000, now);
}

/** The routes whose last departure of the day is still ahead. Each drops out a second after it. */
export function useRoutesServedToday(enabled: boolean, vehicleType: VehicleType) {
  const day = useEachSecond(() => String(timeInCity(serverNow() - DAY_BEGINS_AT_MS)));
  const { data, error, isLoading, refetch } = useFrfsActiveRoutesGetQuery(
    { vehicleType, day },
    { skip: !enabled },
  );
  const [served, setServed] = useState<ReadonlySet<string>>();

  useEffect(() => {
    if (!enabled || !data) return;
    // Read only once: with the time after midnight, all departures of the day before would lie ahead again.
    const answeredAt = serverNow();
    const departures = data.map(route => ({ id: route.routeId, at: lastDepartureMs(route, answeredAt) }));
    let timer: ReturnType<typeof setTimeout> | undefined;
    const update = () => {
      const now = serverNow();
      const ahead = departures.filter(({ at }) => at > now);
      setServed(new Set(ahead.map(({ id }) => id)));
      if (ahead.length > 0)
        timer = setTimeout(update, Math.min(...ahead.map(({ at }) => at)) - now + GRACE_MS);
    };
    update();
    return () => clearTimeout(timer);
  }, [enabled, data]);

  useEffect(() => {
    if (error)
      logger.logError(`[RoutesServedToday] API error: ${JSON.stringify(error)}`, 'RoutesServedToday');
  }, [error]);

  return { activeRouteIds: enabled ? served : undefined, isLoading, refetch };
}
