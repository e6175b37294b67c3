import type { JourneyInfoResp } from '@/api/entities/transit/journeys';
import { serverNow } from '@/app/time/each-second';
import { useEachSecond } from '@/app/time/use-each-second';
import { sortLegs } from '../legs/connected-legs';
import { legEnds } from '../legs/leg-ends';
import { busExtrasOf, transitLegsOf } from '../legs/leg-extras';
import { sumOf } from '../legs/passengers/totals';
import { getTicketStatus, isTicketValid, LATEST_MS } from './ticket-status';

type Ride = Pick<JourneyInfoResp, 'legs'>;

/**
 * When the bus of a booked seat leaves the rider's stop. With other tickets, the rider sets out at any time.
 */
export function departureOf({ legs }: Ride): number | undefined {
  const seats = legs.flatMap(leg => busExtrasOf(leg) ?? []);
  const times = seats.map(bus => Date.parse(bus.bookedStopETA?.[0] ?? bus.tripStartTime?.[0] ?? ''));
  return times.find(Number.isFinite);
}

/** The names of the stops between which a ride's tickets are good. */
export function ticketEndsOf({ legs }: Ride) {
  const rides = transitLegsOf(sortLegs(legs));
  return [legEnds(rides[0]).origin?.stop?.name, legEnds(rides.at(-1)).destination?.stop?.name] as const;
}

/** The journey's own duration may count from the purchase, days before the trip. */
const arrivalAfter = (start: number, { legs }: Ride) =>
  start + sumOf(legs, leg => leg.estimatedDuration ?? 0) * 1000;

/** A ticket for the way back that was bought along with the one for the way there is needed after it. */
function isBoughtAlong(back: JourneyInfoResp, there: JourneyInfoResp) {
  const [[from, to], [start, end]] = [ticketEndsOf(back), ticketEndsOf(there)];
  const [boughtAt, setOutAt] = [Date.parse(back.createdAt), Date.parse(there.createdAt)];
  const isReturn = !!from && from === end && !!to && to === start;
  return isReturn && boughtAt > setOutAt && boughtAt < arrivalAfter(setOutAt, there);
}

/** Good tickets, beginning with the one that the rider needs now or next. */
export function inOrderOfUse<Ticket extends JourneyInfoResp>(tickets: readonly Ticket[], now = serverNow()) {
  function isUsable(journey: JourneyInfoResp) {
    const departure = departureOf(journey);
    const isGone = departure !== undefined && arrivalAfter(departure, journey) + LATEST_MS < now;
    return !isGone && isTicketValid(getTicketStatus(journey, now));
  }
  const usable = tickets.filter(isUsable);

  function startOf(journey: Ticket) {
    const departure = departureOf(journey);
    if (departure !== undefined) return departure;
    const there = usable.find(other => other !== journey && isBoughtAlong(journey, other));
    return there
      ? arrivalAfter(Date.parse(there.createdAt), there) + LATEST_MS
      : Date.parse(journey.createdAt);
  }
  /**
   * How near its use is, the smaller the nearer: first whether it can be used at
   * all, then the time until or since.
   */
  function distanceInTime(journey: Ticket) {
    const from = startOf(journey);
    return [
      usable.includes(journey) ? 0 : 1,
      Math.max(from - now, now - arrivalAfter(from, journey), 0),
      -from,
    ];
  }

  const distances = new Map(tickets.map(ticket => [ticket, distanceInTime(ticket)]));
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
