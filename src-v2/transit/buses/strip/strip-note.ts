import type { Tone } from '@/design/theme/roles';
import type { AnyTextKey } from '@/i18n/translate';
import { stripTexts as texts } from './strip-texts';

/** Where a bus is, seen from the rider's stops. */
export type BusArrivalStatus =
  | 'almostHere'
  | 'justMissed'
  | 'busCrossed'
  | 'boardNow'
  | 'approachingDestination'
  | 'reachedDestination'
  | 'passedDestination';

export interface BusStripNote {
  textKey: AnyTextKey;
  args?: (string | number)[];
  tone: 'neutral' | 'warning' | 'success' | 'alert';
}

export const BUS_STRIP_NOTE_COLORS = {
  neutral: 'muted',
  warning: 'warning',
  success: 'success',
  alert: 'danger',
} as const satisfies Record<BusStripNote['tone'], Tone>;

interface StripFacts {
  /** The rider waits to board, and the stop is the boarding stop. Else it is the destination. */
  isBoardingContext: boolean;
  busArrivalStatus?: BusArrivalStatus;
  /** -1 when unknown. */
  noOfStops: number;
  stopName: string;
  stopTime?: string;
}

/** The line of advice under the strip. */
export function resolveBusStripNote(facts: StripFacts): BusStripNote {
  const { isBoardingContext: isWaiting, busArrivalStatus: status, noOfStops } = facts;
  const [name, time] = [facts.stopName.trim(), facts.stopTime?.trim()];
  const hasLeft = isWaiting && (status === 'busCrossed' || status === 'justMissed');
  const isArriving = isWaiting && (status === 'almostHere' || noOfStops === 0 || noOfStops === 1);
  const isAfterNext = !isWaiting && noOfStops === 1;

  const rules: [applies: unknown, note: BusStripNote][] = [
    [status === 'boardNow', { textKey: texts.BoardNow, tone: 'success' }],
    [status === 'passedDestination', { textKey: texts.BusHasPassedYourDestination, tone: 'alert' }],
    [hasLeft, { textKey: texts.BusHasCrossedYourPickupStop, tone: 'neutral' }],
    [isArriving && name, { textKey: texts.BusArrivingAtStop, args: [name], tone: 'warning' }],
    [isArriving, { textKey: texts.BusIsArrivingToYourStopGetReadyToBoardStatic, tone: 'warning' }],
    [isAfterNext && name, { textKey: texts.DestinationIsAfterNextStop, args: [name], tone: 'warning' }],
    [isAfterNext, { textKey: texts.YourStopIsAfterNextStop, tone: 'warning' }],
    [noOfStops === 0, { textKey: texts.YouNeedToGetDownAtNextStation, tone: 'warning' }],
    [name && time, { textKey: texts.BusArrivesAtStopAtTime, args: [name, time ?? ''], tone: 'neutral' }],
    [
      name && noOfStops > 1,
      { textKey: texts.BusIsStopsAwayFromStop, args: [noOfStops, name], tone: 'neutral' },
    ],
    [name, { textKey: texts.BusIsOnItsWayToStop, args: [name], tone: 'neutral' }],
  ];
  return rules.find(([applies]) => applies)?.[1] ?? { textKey: texts.BusIsOnItsWay, tone: 'neutral' };
}

interface BusProgress {
  isMissed?: boolean;
  isScheduled?: boolean;
  stopsCount?: number;
  busArrivalStatus?: BusArrivalStatus;
}

/** The status of a bus at the rider's stop. A live bus without a count of stops has just left there. */
export function resolveStripArrivalStatus(bus: BusProgress = {}): BusArrivalStatus | undefined {
  if (bus.isMissed) return 'busCrossed';
  return (
    bus.busArrivalStatus ?? (bus.stopsCount === undefined && !bus.isScheduled ? 'justMissed' : undefined)
  );
}

/**
 * How many places after `fromIndex` a stop lies. Nothing when it doesn't come any more.
 * @public Buses come with their count today.
 */
export function countStopsUntil(stops: readonly string[], fromIndex: number, target: string | undefined) {
  const at = target === undefined || fromIndex < 0 ? -1 : stops.indexOf(target, fromIndex);
  return at < 0 ? undefined : at - fromIndex;
}
