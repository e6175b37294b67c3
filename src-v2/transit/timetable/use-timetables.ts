import type { LegInfo } from '@/api/entities/transit/journeys';
import { answerOf } from '@/app/http/answer-of';
import { api } from '@/app/http/api';
import { serverNow } from '@/app/time/each-second';
import { useEachSecond } from '@/app/time/use-each-second';
import { type TimetableQuery, timetableApi } from '../endpoints/timetable-endpoints';
import { legLines } from '../legs/leg-ends';
import type { LegOrder } from '../legs/leg-order';
import { modeOfTravel } from '../modes/modes';
import {
  DAY_BEGINS_AT_MS,
  midnightOf,
  type TimetableTime,
  toTimetableTimes,
} from '../network/departure-times';

export interface TimetableRequest extends TimetableQuery {
  legOrder: LegOrder;
}

type LegTimetables = Partial<Record<LegOrder, TimetableTime[]>>;

/** One request for each bus leg, and one for each line of a metro or suburban leg. */
export const legInfoToTimetableRequests = (legs: readonly LegInfo[] = []): TimetableRequest[] =>
  legs.flatMap(leg => {
    const { order, legExtraInfo: info } = leg;
    const rides =
      info.tag === 'Bus'
        ? [{ ...info.contents, legOrder: String(order) }]
        : (legLines(leg) ?? []).map(line => ({ ...line, legOrder: `${order}-${line.subOrder ?? 1}` }));
    const vehicleType = modeOfTravel(leg.travelMode)?.vehicleType;
    return rides.flatMap(({ legOrder, routeCode, originStop, destinationStop }) =>
      routeCode
        ? {
            legOrder,
            routeCode,
            vehicleType,
            stopCode: originStop.code,
            destinationStopCode: destinationStop.code,
          }
        : [],
    );
  });

interface WantedTimetables {
  requests: readonly TimetableRequest[];
  /** Departures are those of one day, and have to be asked for again on the next. */
  day: number;
}

interface LoadedTimetables {
  legTimetables: LegTimetables;
  isIncomplete: boolean;
}

const { useLegTimetablesQuery } = api.injectEndpoints({
  endpoints: build => ({
    /** A timetable that fails doesn't cost the other legs theirs. */
    legTimetables: build.query<LoadedTimetables, WantedTimetables>({
      async queryFn({ requests }, { dispatch }) {
        const { initiate } = timetableApi.endpoints.timetableRouteCodeStopStopCodeGet;
        const loaded: LoadedTimetables = { legTimetables: {}, isIncomplete: false };
        await Promise.all(
          requests.map(async ({ legOrder, ...query }) => {
            const answer = await answerOf(dispatch(initiate(query))).catch(() => undefined);
            if (answer)
              loaded.legTimetables[legOrder] = toTimetableTimes(
                answer.timetable.map(entry => entry.timeOfArrival),
              );
            else loaded.isIncomplete = true;
          }),
        );
        return { data: loaded };
      },
      keepUnusedDataFor: 0,
    }),
  }),
});

const NONE: LegTimetables = {};

/** The departures of a journey's legs. After a leg has changed there are none until its own have come. */
export function useTimetables(requests: readonly TimetableRequest[], skip = false) {
  const isSkipped = skip || requests.length === 0;
  const day = useEachSecond(() => midnightOf(serverNow() - DAY_BEGINS_AT_MS));
  const { currentData, isFetching, refetch } = useLegTimetablesQuery({ requests, day }, { skip: isSkipped });
  return {
    legTimetables: currentData?.legTimetables ?? NONE,
    isLoading: isFetching,
    isError: !isFetching && currentData?.isIncomplete === true,
    /** Asks again for those that failed. */
    refetch: () => {
      if (!isSkipped) refetch();
    },
  };
}
