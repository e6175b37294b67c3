import type { JourneyLegOption, JourneyLegRouteDetails } from '@/api/entities/transit/leg-options';
import { waitText } from '../time-texts';

type Trains = readonly JourneyLegRouteDetails[];

const walksTo = (trains: Trains, index: number) =>
  index > 0 && trains[index]?.fromStopCode !== trains[index - 1]?.toStopCode;

function switchTypeOf(trains: Trains): 'Direct Train' | 'Station Switch' | 'Train Switch' {
  if (trains.length === 1) return 'Direct Train';
  return trains.some((_, index) => walksTo(trains, index)) ? 'Station Switch' : 'Train Switch';
}

/** Where the rider changes: one station, or two with a walk between them. */
const changeCodesOf = (trains: Trains) =>
  trains.flatMap(({ fromStopCode }, index) => {
    if (index === 0) return [];
    return walksTo(trains, index) ? [trains[index - 1]?.toStopCode, fromStopCode] : [fromStopCode];
  });

/**
 * The other ways by train for a leg, in the backend's order. Their waits
 * are as long as they still are, some seconds after the answer.
 */
export const viaPointOptions = (
  options: readonly JourneyLegOption[],
  stationName: (code: string | undefined) => string | undefined,
  secondsAgo = 0,
) =>
  options.map(option => {
    const trains = [...option.routeDetails].sort((a, b) => a.subLegOrder - b.subLegOrder);
    return {
      journeyLegId: option.journeyLegId,
      viaPointName: changeCodesOf(trains)
        .flatMap(code => stationName(code)?.trim() || [])
        .join('-'),
      switchType: switchTypeOf(trains),
      arrivalTimes: option.arrivalTimes
        .filter(seconds => seconds >= secondsAgo)
        .slice(0, 2)
        .map(seconds => waitText(seconds - secondsAgo)),
      price: option.fare,
      distance: option.distance,
    };
  });
