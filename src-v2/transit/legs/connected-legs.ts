import type { LegInfo } from '@/api/entities/transit/journeys';
import type { LegRouteInfo } from '@/api/entities/transit/transit-bookings';
import { legLines } from './leg-ends';

export const sortLegs = (legs: readonly LegInfo[]) => [...legs].sort((a, b) => a.order - b.order);

const sortLines = (lines: readonly LegRouteInfo[]) =>
  [...lines].sort((a, b) =>
    a.subOrder === undefined || b.subOrder === undefined ? 0 : a.subOrder - b.subOrder,
  );

function withLines(leg: LegInfo, routeInfo: LegRouteInfo[]): LegInfo {
  const { tag, contents } = leg.legExtraInfo;
  return { ...leg, legExtraInfo: { tag, contents: { ...contents, routeInfo } } as LegInfo['legExtraInfo'] };
}

/** Lines that the backend hasn't numbered are ridden in the order in which they came. */
export function withNumberedLines(leg: LegInfo): LegInfo {
  const lines = legLines(leg);
  if (!lines || lines.every(({ subOrder }) => subOrder !== undefined)) return leg;
  return withLines(
    leg,
    lines.map((line, i) => ({ ...line, subOrder: i + 1 })),
  );
}

/** A metro or suburban leg as one leg for each of its lines, all with the same order. */
export function splitConnectedLeg(leg: LegInfo): LegInfo[] {
  const lines = legLines(leg);
  return lines ? sortLines(lines).map(line => withLines(leg, [line])) : [leg];
}

/**
 * Undoes the split: one leg for each order, ascending. Of legs that share an order
 * but not a mode, the first stays.
 */
export function combineSplitLegs(legs: readonly LegInfo[]): LegInfo[] {
  const byOrder = new Map<number, LegInfo>();
  for (const leg of sortLegs(legs)) {
    const first = byOrder.get(leg.order);
    const [earlier, later] = [legLines(first), legLines(leg)];
    if (!first) byOrder.set(leg.order, leg);
    else if (earlier && later && first.legExtraInfo.tag === leg.legExtraInfo.tag) {
      byOrder.set(leg.order, withLines(first, sortLines([...earlier, ...later])));
    }
  }
  return [...byOrder.values()];
}
