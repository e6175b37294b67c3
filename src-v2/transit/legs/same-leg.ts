import type { LegInfo } from '@/api/entities/transit/journeys';
import { legEnds } from './leg-ends';

const isSame = (a: unknown, b: unknown) => !!a && JSON.stringify(a) === JSON.stringify(b);

/** How many ends two rides by the same mode share. */
function sharedEnds(a: LegInfo, b: LegInfo) {
  const [from, to] = [legEnds(a), legEnds(b)];
  return (
    Number(isSame(from.origin?.point, to.origin?.point)) +
    Number(isSame(from.destination?.point, to.destination?.point))
  );
}

/**
 * What a leg has become once its journey was changed: new stations put ways before and
 * behind it, and move its number.
 */
function findLegAgain(leg: LegInfo, legs: readonly LegInfo[]): LegInfo | undefined {
  const peers = legs.filter(({ travelMode }) => travelMode === leg.travelMode);
  const [best] = [...peers].sort((a, b) => sharedEnds(leg, b) - sharedEnds(leg, a));
  // A cab to the first station and one from the last are two, also when only one of them is left.
  const isOnlyOne = peers.length === 1 && leg.travelMode !== 'Taxi';
  return best && (isOnlyOne || sharedEnds(leg, best) > 0) ? best : undefined;
}

/** Brings what is kept by the number of a leg along to a journey whose legs have changed. */
export function withLegs<T>(
  kept: Readonly<Record<number, T>>,
  before: readonly LegInfo[],
  now: readonly LegInfo[],
): Record<number, T> {
  if (before === now) return kept;
  return Object.fromEntries(
    before.flatMap(leg => {
      const again = leg.order in kept ? findLegAgain(leg, now) : undefined;
      return again ? [[again.order, kept[leg.order] as T]] : [];
    }),
  );
}
