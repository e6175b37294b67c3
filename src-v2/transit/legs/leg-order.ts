import type { LegInfo } from '@/api/entities/transit/journeys';
import { legLines } from './leg-ends';

/**
 * Names a leg ("3") or one line of a metro or suburban leg ("3-2"). Legs count from 0, their lines from 1.
 */
export type LegOrder = string;

interface OrderedLeg {
  staticInfo: { legOrder: LegOrder };
}

export const getOrder = (order: LegOrder) => Number.parseInt(order.split('-')[0] || '0', 10);

export function getSubOrder(order: LegOrder): number | undefined {
  const text = order.split('-')[1];
  return text ? Number.parseInt(text, 10) : undefined;
}

/** The number of the leg's first line, for calls that must name one line of a leg. */
const getSubLegOrder = (leg: Pick<LegInfo, 'legExtraInfo'>) => legLines(leg)?.[0]?.subOrder ?? 1;

/** The name of a leg. For metro and suburban legs it includes the first line, so it also names that line. */
export const createLegOrder = (leg: Pick<LegInfo, 'order' | 'legExtraInfo'>): LegOrder =>
  legLines(leg) ? `${leg.order}-${getSubLegOrder(leg)}` : String(leg.order);

/** Ranks by number, so "10" follows "9". Not a number when one of the two can't be read. */
export function compareLegOrders(a: LegOrder, b: LegOrder): number {
  const byLeg = getOrder(a) - getOrder(b);
  return byLeg === 0 ? (getSubOrder(a) ?? 1) - (getSubOrder(b) ?? 1) : byLeg;
}

export const isLegOrderGreaterThan = (a: LegOrder, b: LegOrder) => compareLegOrders(a, b) > 0;
export const isLegOrderLessThan = (a: LegOrder, b: LegOrder) => compareLegOrders(a, b) < 0;

/** The legs must be in journey order, so that a leg's next line is met before the next leg. */
export function getNextLegOrder<Leg extends OrderedLeg>(legs: readonly Leg[], order: LegOrder) {
  const [main, sub] = [getOrder(order), getSubOrder(order)];
  const following = [`${main + 1}`, `${main + 1}-1`, sub && `${main}-${sub + 1}`];
  return legs.find(leg => following.includes(leg.staticInfo.legOrder));
}

export function getPreviousLegOrder<Leg extends OrderedLeg>(legs: readonly Leg[], order: LegOrder) {
  const sorted = [...legs].sort((a, b) => compareLegOrders(a.staticInfo.legOrder, b.staticInfo.legOrder));
  return sorted[sorted.findIndex(leg => leg.staticInfo.legOrder === order) - 1];
}
