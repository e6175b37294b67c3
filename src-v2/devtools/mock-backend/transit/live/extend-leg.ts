/*
 * Lets a rider take a taxi leg further, either to learn the fare or to do it. Both requests build
 * the longer leg in the same way, timed from the moment of the request. The quote stores nothing.
 * The change saves the journey with that leg as its last, then moves the drop of the ride booked
 * for it.
 */
import { fieldsOf } from '@/api/codec/decoder';
import { type MockRequest, refused } from '../../mock-routes';
import { moveEnd, placeIn } from '../../trip/edit-routes';
import { inMetres, secondsOf } from '../answers/leg-info';
import { scheduleStreetLeg } from '../journeys/itinerary';
import { legIdOf, storedJourneys } from '../journeys/stored-journeys';
import { worldRoute } from '../routes/world-route';
import type { World } from '../world';
import { bookingOfLeg } from './taxi-leg';

/** The taxi leg that the rider wants to take further, as it would be then, and its ride. */
async function extendedLeg({ now }: World, { params, body }: MockRequest) {
  const journey = storedJourneys.get(params.journeyId);
  // The start location carries the order of the leg. A value that isn't a number becomes NaN,
  // which finds no leg and so ends in the refusal.
  const order = Number(fieldsOf(body.startLocation).contents);
  const leg = journey?.legs[order];
  const place = placeIn(body.endLocation);
  // Only a taxi leg with a booking can go on, as there is otherwise no ride whose drop could be
  // moved.
  const booking = leg?.mode === 'Taxi' ? bookingOfLeg(leg, legIdOf(journey?.id ?? '', order)) : undefined;
  if (!journey || leg?.mode !== 'Taxi' || !place || !booking) return undefined;
  const to = { title: String(place.title ?? ''), lat: place.lat, lon: place.lon };
  // The leg keeps its `from`, so its length and fare cover the whole ride to the new end, not just
  // the added part.
  return { journey, order, place, booking, leg: await scheduleStreetLeg({ ...leg, to }, now) };
}

const noSuchRide = () => refused(400, 'INVALID_REQUEST', 'There is no ride that could go on');

async function fareOfExtension(world: World, request: MockRequest) {
  const extended = await extendedLeg(world, request);
  if (!extended) return noSuchRide();
  const { leg } = extended;
  return {
    distance: inMetres(leg.metres),
    duration: secondsOf(leg),
    totalFare: { estimatedMinFare: leg.fare, estimatedMaxFare: leg.highestFare },
  };
}

/** The ride ends the journey: nothing comes after it any more. */
async function extend(world: World, request: MockRequest) {
  const extended = await extendedLeg(world, request);
  if (!extended) return noSuchRide();
  const { journey, order, leg, booking, place } = extended;
  // With order 1 of four legs, leg 0 stays, the longer leg takes place 1 and the other two go. The
  // order is unchanged, so the leg's id, which is made from it, still fits its booking.
  storedJourneys.save({ ...journey, legs: [...journey.legs.slice(0, order), leg] });
  return moveEnd(booking, 'drop', place);
}

export const extendRoutes = [
  worldRoute('POST', '/multimodal/extend/:journeyId/leg/getfare', fareOfExtension),
  worldRoute('POST', '/multimodal/extend/:journeyId/leg', extend),
];
