import type { JourneyInfoResp } from '@/api/entities/transit/journeys';
import { serverNow } from '@/app/time/each-second';
import { useEachSecond } from '@/app/time/use-each-second';
import { sumOf } from '../booking/passengers/totals';
import { busExtrasOf } from './data/leg-extras';
import { getTicketStatus, isTicketValid } from './ticket-status';

/** After its arrival by the timetable, a late bus may still be waited for or ridden on for so long. */
const LATEST_MS = 3_600_000;

type Ride = Pick<JourneyInfoResp, 'legs'>;

/** When the bus of a booked seat leaves the rider's stop. With other tickets, the rider sets out at any time. */
export function departureOf({ legs }: Ride): number | undefined {
  const seats = legs.flatMap(leg => busExtrasOf(leg) ?? []);
  const times = seats.map(bus => Date.parse(bus.bookedStopETA?.[0] ?? bus.tripStartTime?.[0] ?? ''));
  return times.find(Number.isFinite);
}

/** How near its use is, the smaller the nearer: first whether it can be used at all, then the time until or since. */
function distanceInTime(journey: JourneyInfoResp, now: number) {
  const departure = departureOf(journey);
  const from = departure ?? Date.parse(journey.createdAt);
  // The journey's own duration may count from the purchase, days before the trip.
  const until = from + sumOf(journey.legs, leg => leg.estimatedDuration ?? 0) * 1000;
  const isGone = departure !== undefined && until + LATEST_MS < now;
  const isUsable = !isGone && isTicketValid(getTicketStatus(journey, now));
  return [isUsable ? 0 : 1, Math.max(from - now, now - until, 0), -from];
}

/** Good tickets, beginning with the one that the rider needs now or next. */
export function inOrderOfUse<Ticket extends JourneyInfoResp>(tickets: readonly Ticket[], now = serverNow()) {
  const distances = new Map(tickets.map(ticket => [ticket, distanceInTime(ticket, now)]));
  const compare = (a: Ticket, b: Ticket) => {
    const [ofA = [], ofB = []] = [distances.get(a), distances.get(b)];
    return ofA.map((part, at) => part - (ofB[at] ?? 0)).find(difference => difference !== 0) ?? 0;
  };
  return [...tickets].sort(compare);
}

/** The same, kept in order as time passes. */
export function useInOrderOfUse(tickets: readonly JourneyInfoResp[]) {
  const order = useEachSecond(() =>
    inOrderOfUse(tickets)
      .map(ticket => tickets.indexOf(ticket))
      .join(),
  );
  return order.split(',').flatMap(at => tickets[Number(at)] ?? []);
}
