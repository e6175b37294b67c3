/*
 * Compares what an order sells with what the rider could read when they pressed "buy".
 * `offerTaken` turns a press and the words on the screen into an `Offer`; later `unread` looks up
 * the pass or the journey behind the order and lists what those words lack. The helpers mix texts
 * with falsy values for checks that passed, and `unread` drops the latter at the end. Passes are
 * looked up by the id of a period, tickets by the id of a journey.
 */
import { formatClock } from '@/i18n/formats/dates';
import { formatPassDay } from '@/transit/passes/pass-dates';
import { mockClock } from './mock-backend/mock-clock';
import { heldPasses } from './mock-backend/passes/held-passes';
import { productOf } from './mock-backend/passes/passes-on-sale';
import type { MockOrder } from './mock-backend/payments/mock-orders';
import { ticketPurchase } from './mock-backend/tickets/purchases';
import { seatLabelOf } from './mock-backend/tickets/seat-plan';
import { partyOf } from './mock-backend/tickets/trip-seats';
import { isTransit, type Passengers, type TransitLeg } from './mock-backend/transit/journeys/legs';
import { storedJourneys } from './mock-backend/transit/journeys/stored-journeys';
import { serviceTiers } from './mock-backend/transit/network/service-tiers';
import { conditionsNow } from './mock-backend/transit/world';

/** What was on the screen on which the rider pressed "buy". */
export interface Offer {
  seller: string;
  lines: readonly string[];
  /** What the button says. The number of passengers stands before it. */
  button: string;
}

/** A city's bus may be on its way already, some minutes early or late. */
const MOST_MINUTES_OFF = 10;
/**
 * The keys are the sellers, and each pattern captures what the button says.
 * `journey-info-pay-button "Buy ticket ₹20"` gives the seller `tickets` and the button "Buy ticket
 * ₹20".
 */
const BUYS = { tickets: /^journey-info-pay-button "(.*)"$/, passes: /^pass-confirm\S* "(.*)"$/ };
/**
 * The `g` flag makes `match` return all seats in a line. With `test` or `exec` the same flag would
 * carry a position over from one line to the next.
 */
const SEAT = /\b\d+[A-D]\b/g;

/** The offer that the rider takes with this press. */
export function offerTaken(pressed = '', words: string): Offer | undefined {
  for (const [seller, pattern] of Object.entries(BUYS)) {
    const button = pattern.exec(pressed)?.[1];
    if (button !== undefined) return { seller, lines: words.split('\n'), button };
  }
  // Any other press buys nothing, so there is no offer to compare with.
  return undefined;
}

function passFaults(entityId: string, { lines }: Offer) {
  // The order names one period of a pass, not the pass itself, so the search goes through the
  // periods of each pass.
  const pass = heldPasses.all().find(({ periods }) => periods.some(({ id }) => id === entityId));
  const startsAt = pass?.periods.find(({ id }) => id === entityId)?.startsAt ?? 0;
  const words = lines.join('\n');
  // The first day has to be on the screen only if the period starts in the future. For one that
  // has begun, the name of the product is enough.
  const chosen = [pass && productOf(pass.code).name, startsAt > mockClock.now() && formatPassDay(startsAt)];
  return chosen.filter(part => part && !words.includes(part));
}

function legFaults(
  { from, to, tier, rides, startsAt }: TransitLeg,
  party: Passengers,
  { lines }: Offer,
  isUnderWay: boolean,
) {
  const words = lines.join('\n');
  // A class counts only as a whole part between dots: "17 min · Second Class" yields "17 min" and
  // "Second Class". If the screen names no class at all, the class isn't checked further down.
  const classes = Object.values(serviceTiers).filter(({ name }) =>
    lines.some(line => line.split(' · ').includes(name)),
  );
  const seats = party.seatIds?.map(seatLabelOf).sort().join(', ');
  // Both sides are sorted, so the order in which seats were picked doesn't matter. A line that is
  // nothing but the label belongs to the seat plan: "8A" alone doesn't count, "Seat 8A" does.
  const isChosenSeat = (line: string) => line.match(SEAT)?.sort().join(', ') === seats && line !== seats;
  // These are the 21 whole minutes from -10 to 10.
  const minutes = Array.from({ length: 2 * MOST_MINUTES_OFF + 1 }, (_, i) => i - MOST_MINUTES_OFF);
  // Some screens write "07:42PM".
  const plain = (text: string) => text.replace(/\s/g, '');
  const { busDelay = 0 } = conditionsNow();
  // Both the planned time and the time with the delay are tried, each with every minute of leeway.
  // Without a delay, a trip at 8:14 PM accepts 8:04 to 8:24 PM, so a screen that says 7:44 PM
  // doesn't offer it.
  const isItsTrip = [startsAt, startsAt + busDelay * 1000].some(time =>
    minutes.some(minute => plain(words).includes(plain(formatClock(time + minute * 60_000)))),
  );
  return [
    // Who sits in the bus already reads only where it goes.
    ...[isUnderWay ? '' : from.title, to.title].filter(stop => !words.includes(stop)),
    ...(party.tripId ? [] : rides).flatMap(({ routeCode }) => {
      // The direction is cut off, as "S1-UP" becomes "S1", and case is ignored. Legs with a
      // `tripId` skip this check and are held to their time instead.
      const line = routeCode.replace(/-(UP|DOWN)$/, '');
      return words.toLowerCase().includes(line.toLowerCase()) ? [] : `the line ${line}`;
    }),
    // The metro has one class only, which no screen names.
    classes.length > 0 &&
      tier !== 'METRO' &&
      !classes.includes(serviceTiers[tier]) &&
      serviceTiers[tier].name,
    seats && !lines.some(isChosenSeat) && `seat ${seats}`,
    party.tripId && !isItsTrip && `the trip at ${formatClock(startsAt)}`,
  ];
}

function ticketFaults(entityId: string, offer: Offer) {
  const { passengers = {} } = ticketPurchase(entityId) ?? {};
  const { legs = [], status } = storedJourneys.get(entityId) ?? {};
  // Legs may have parties of different sizes; the largest is compared with the one number on the
  // screen.
  const people = Math.max(...Object.values(passengers).map(partyOf));
  const words = offer.lines.join(' ');
  // Only a number right before the last occurrence of the button's words counts: "… S1 02 Buy
  // ticket ₹20" gives "02". If no number stands there, the size of the party isn't checked.
  const shown = /(?:^| )(\d+) $/.exec(words.slice(0, words.lastIndexOf(offer.button)))?.[1];
  return [
    ...legs.flatMap((leg, order) => {
      // Parties are filed by the place of their leg in the journey. A leg without a party, or one
      // that isn't transit, has nothing to compare.
      const party = passengers[order];
      return party && isTransit(leg) ? legFaults(leg, party, offer, status === 'INPROGRESS') : [];
    }),
    shown && Number(shown) !== people && `a party of ${people}`,
  ];
}

/** What an order sells though its rider hasn't read it before they pressed "buy". */
export function unread({ seller, entityId = '' }: MockOrder, offer: Offer): string[] {
  // An order from another seller doesn't stem from this offer, so it has no faults here.
  if (seller !== offer.seller) return [];
  const faults = seller === 'passes' ? passFaults(entityId, offer) : ticketFaults(entityId, offer);
  // An empty array vanishes in `flatMap`, which leaves only the texts.
  return faults.flatMap(fault => fault || []);
}
