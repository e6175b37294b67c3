import type { JourneyInfoResp } from '@/api/entities/transit/journeys';
import type { TransportRoute } from '@/api/entities/transit/public-transport-data';

type Journey = Pick<JourneyInfoResp, 'legs'> | null | undefined;

/** Seats in these buses are booked for one trip, ahead of time. */
export const isPrebookedBusTier = (tier: string | undefined) => tier === 'PREMIUM' || tier === 'SHUTTLE';

export const isPremiumRoute = (route: TransportRoute) =>
  route.vehicleType === 'BUS' && route.serviceType === 'PREMIUM';

function firstBusOf(journey: Journey) {
  const info = journey?.legs[0]?.legExtraInfo;
  return info?.tag === 'Bus' ? info.contents : undefined;
}

/** @public Screens read the leg itself today. */
export const getBusTripStartTime = (journey: Journey) => firstBusOf(journey)?.tripStartTime?.[0];

export const isPremiumBusJourney = (journey: Journey) =>
  journey?.legs.length === 1 && isPrebookedBusTier(firstBusOf(journey)?.selectedServiceTier?.serviceTierType);

interface PremiumRouteOrderConfig {
  windows: readonly { startHour: number; endHour: number; order: readonly string[] }[];
}

/** @public No configuration gives an order yet. */
export const getPremiumRouteOrderForHour = (hour: number, { windows }: PremiumRouteOrderConfig) =>
  windows.find(({ startHour, endHour }) => startHour <= hour && hour < endHour)?.order ?? [];

/** Makes runs of digits compare by their value. Hermes can't be relied on for the numeric collation. */
const sortable = (name: string) => name.toLowerCase().replace(/\d+/g, digits => digits.padStart(12, '0'));

/** Listed routes come first, in their order; the others follow by number. */
export function sortRoutesByConfigOrder<Route extends { code: string; shortName: string }>(
  routes: readonly Route[],
  order: readonly string[],
) {
  const rank = ({ code }: Route) => (order.includes(code) ? order.indexOf(code) : order.length);
  return [...routes].sort(
    (a, b) => rank(a) - rank(b) || sortable(a.shortName).localeCompare(sortable(b.shortName)),
  );
}
