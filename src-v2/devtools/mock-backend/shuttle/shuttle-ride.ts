/*
 * Acts on the shuttle of the rider's latest booked trip, either by moving the mock clock forward
 * or by putting another bus on the trip. Both actions start from bookedShuttle, which gathers the
 * journey, its leg, the ride and the vehicle, and both do nothing when it finds no such trip.
 */
import { mockClock } from '../mock-clock';
import { sendPush } from '../pushes/send-push';
import { boughtJourneys } from '../tickets/purchases';
import { isTransit, ridesOf, type TransitLeg } from '../transit/journeys/legs';
import { storedJourneys } from '../transit/journeys/stored-journeys';
import { DWELL_SECONDS } from '../transit/network/network';
import { arrivalOf, otherBusOf, tripIdOf, vehicleOf } from '../transit/service/vehicles';
import { busMeddling } from '../transit/transit-switches';
import { worldNow } from '../transit/world';

const MINUTE = 60_000;

/** The newest ticket for a booked trip, with its shuttle. */
async function bookedShuttle() {
  const { network, conditions } = await worldNow();
  // A transit leg counts only if its tickets carry a tripId, so tickets that aren't tied to one
  // trip are passed over.
  const isForTrip = (leg: object): leg is TransitLeg =>
    'tickets' in leg && !!(leg as TransitLeg).tickets?.tripId;
  const journey = boughtJourneys().findLast(({ legs }) => legs.filter(isTransit).some(isForTrip));
  const leg = journey?.legs.find(isForTrip);
  // Only the leg's first ride and its trip are used. Without a leg both become undefined, and the
  // next line gives up.
  const [ride, trip] = [leg && ridesOf(network, leg)[0], leg?.rides[0]?.trip];
  if (!journey || !leg || !ride || !trip) return undefined;
  return { journey, leg, ride, shuttle: vehicleOf({ route: ride.route, ...trip }, conditions) };
}

export type ShuttlePlace = 'far' | 'near' | 'atPickup' | 'atDrop';

/** Lets time pass until the shuttle is there. It never drives back. */
export async function moveShuttle(place: ShuttlePlace) {
  const booked = await bookedShuttle();
  if (!booked) return;
  const { ride, shuttle } = booked;
  const [pickup, drop] = [arrivalOf(shuttle, ride.from), arrivalOf(shuttle, ride.to)];
  // With a pickup at 10:00:00, far is 9:48:00, near is 9:57:30 and atPickup is 10:00:02. The drop
  // is timed one second after the stop's dwell time has run out.
  const times: Record<ShuttlePlace, number> = {
    far: pickup - 12 * MINUTE,
    near: pickup - 2.5 * MINUTE,
    atPickup: pickup + 2000,
    atDrop: drop + (DWELL_SECONDS + 1) * 1000,
  };
  // A moment that has passed gives a negative difference, which becomes 0. At 9:55 in the example,
  // far changes nothing and near advances the clock by two and a half minutes.
  mockClock.advance(Math.max(0, times[place] - mockClock.now()));
}

/** Another shuttle takes over the booked trip, and the rider's phone is told. */
export async function swapShuttle() {
  const booked = await bookedShuttle();
  if (!booked) return;
  const { journey, leg, shuttle } = booked;
  const number = otherBusOf(shuttle.trip);
  busMeddling.update({ busInstead: { tripId: tripIdOf(shuttle.trip), number } });
  // The leg is recognised by identity, which works because it was taken from this very journey.
  // The changed leg and its tickets are copies; the other legs are passed on as they are.
  const changed = (each: (typeof journey.legs)[number]) =>
    each === leg && leg.tickets ? { ...leg, tickets: { ...leg.tickets, fleetNo: number } } : each;
  storedJourneys.save({ ...journey, legs: journey.legs.map(changed) });
  const entity = { notificationType: 'DETAILS_UPDATED', journeyId: journey.id };
  // Sent last, so that an app which reloads the journey on this push finds the new bus and the new
  // fleet number already stored.
  sendPush({ type: 'TRIGGER_FCM', entity });
}
