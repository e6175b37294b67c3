/*
 * Answers what the app sends while a rider travels: positions, tracking, completion, and taxi legs
 * skipped or taken up again, next to the routes that extend a ride. Handlers look up the stored
 * journey, make a changed copy and save that, rather than altering the stored object. A first
 * position or tracking status brings the journey to INPROGRESS, and completion to COMPLETED. These
 * three answer with the journey's new status, so the app sees the effect in the same response.
 */
import type { ApiEnum } from '@/api/enums/api-enums';
import { type MockRequest, refused } from '../../mock-routes';
import { mockSwitch } from '../../panel-controls';
import { isTransit, type Leg, type TransitLeg } from '../journeys/legs';
import { legIdOf, type StoredJourney, storedJourneys } from '../journeys/stored-journeys';
import { notFound, worldRoute } from '../routes/world-route';
import type { World } from '../world';
import { extendRoutes } from './extend-leg';
import { journeyStatusOf } from './journey-status';
import { bookingOfLeg } from './taxi-leg';

export const refuseCompletion = mockSwitch('refuseCompletion', 'The next completion of a journey fails');

/**
 * Looks up the journey named in the path, so that a handler runs only with one that exists. An
 * unknown id is answered with `notFound`.
 */
const ofJourney =
  (answer: (world: World, journey: StoredJourney, request: MockRequest) => unknown) =>
  (world: World, request: MockRequest) => {
    const journey = storedJourneys.get(request.params.journeyId);
    return journey ? answer(world, journey, request) : notFound('journey');
  };

/**
 * The order comes from the path as text, hence the conversion. An order that fits no leg changes
 * nothing.
 */
const withLeg = (journey: StoredJourney, order: unknown, change: (leg: Leg) => Leg): StoredJourney => ({
  ...journey,
  legs: journey.legs.map((leg, i) => (i === Number(order) ? change(leg) : leg)),
});

const NOT_BEGUN: readonly string[] = ['NEW', 'INITIATED', 'CONFIRMED'];
/**
 * Only the three early statuses move on, so a late report doesn't reopen a completed journey. One
 * that has already begun is returned as it is, without saving.
 */
const begun = (journey: StoredJourney) =>
  NOT_BEGUN.includes(journey.status) ? storedJourneys.save({ ...journey, status: 'INPROGRESS' }) : journey;

/** A status that waited for a connection doesn't overwrite a newer one. */
function setTrackingStatus(world: World, journey: StoredJourney, { params, query }: MockRequest) {
  const line = Number(params.subLegOrder);
  // A missing or unreadable time parses to NaN, which is falsy, so the present time takes its
  // place.
  const at = Date.parse(query.get('trackingStatusLastUpdatedAt') ?? '') || world.now;
  const status = params.trackingStatus as ApiEnum<'TrackingStatus'>;
  // Times are compared for each line by itself. With 5000 stored, a report from 4000 is dropped,
  // while one from 5000 or later replaces it. The journey is begun in either case, even when the
  // status itself comes too late.
  const tracked = withLeg(begun(journey), params.legOrder, leg =>
    at < (leg.tracking?.[line]?.at ?? 0)
      ? leg
      : { ...leg, tracking: { ...leg.tracking, [line]: { status, at } } },
  );
  return journeyStatusOf(world, storedJourneys.save(tracked));
}

/** Whether the tickets of a leg have run out before anybody travelled on them. */
const hasLapsed = ({ tickets, tracking }: TransitLeg, now: number) =>
  !!tickets && tickets.validTill < now && !tracking;

function complete(world: World, journey: StoredJourney) {
  if (refuseCompletion.take()) return refused(400, 'INVALID_REQUEST', 'The journey cannot be completed now');
  // Marks paid transit legs as used, but not those whose tickets ran out untravelled. A ticket
  // past its time still counts as used if the leg has any tracking. Legs without tickets keep
  // their booking status.
  const used = (leg: Leg): Leg =>
    isTransit(leg) && leg.tickets && !hasLapsed(leg, world.now)
      ? { ...leg, bookingStatus: { tag: 'FRFSTicket', contents: 'USED' } }
      : leg;
  return journeyStatusOf(
    world,
    storedJourneys.save({ ...journey, status: 'COMPLETED', legs: journey.legs.map(used) }),
  );
}

/**
 * Skipping and taking up again differ only in the flag that they store.
 */
const setSkipped = (isSkipped: boolean) =>
  ofJourney((_, journey, { params: { legOrder } }) => {
    const leg = journey.legs[Number(legOrder)];
    // An order that fits no leg is refused here too.
    if (leg?.mode !== 'Taxi') return refused(400, 'INVALID_REQUEST', 'Only a taxi leg can be skipped');
    const calledOff = bookingOfLeg(leg, legIdOf(journey.id, Number(legOrder)))?.state.bookingId;
    // The present booking is remembered if there is one, and otherwise the earlier one. A second
    // call without a booking thus doesn't wipe the id that the first one kept.
    const forgottenBookingId = calledOff ?? leg.forgottenBookingId;
    storedJourneys.save(withLeg(journey, legOrder, () => ({ ...leg, isSkipped, forgottenBookingId })));
    return { result: 'Success' };
  });

export const liveRoutes = [
  ...extendRoutes,
  worldRoute(
    'POST',
    '/multimodal/:journeyId/rider/location',
    ofJourney((world, journey) => journeyStatusOf(world, begun(journey))),
  ),
  worldRoute(
    'POST',
    '/multimodal/:journeyId/order/:legOrder/subleg/:subLegOrder/setTrackingStatus/:trackingStatus',
    ofJourney(setTrackingStatus),
  ),
  worldRoute('POST', '/multimodal/:journeyId/complete', ofJourney(complete)),
  worldRoute('POST', '/multimodal/journey/:journeyId/leg/:legOrder/skip', setSkipped(true)),
  worldRoute('POST', '/multimodal/journey/:journeyId/leg/:legOrder/addSkippedLeg', setSkipped(false)),
];
