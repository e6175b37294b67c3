/*
 * Lets the rider change the places and the ride type of a running booking. A new pickup applies at
 * once, but a new drop is first stored as a wish: the app asks for its fare and then confirms it,
 * and only that moves the drop. One wish is held at a time, so a later one makes the earlier id
 * expire. Changes of place end in `reroute`, which starts the path again from the car's position;
 * a change of ride type leaves the path alone.
 */
import { fieldsOf } from '@/api/codec/decoder';
import { mockClock } from '../mock-clock';
import { createRoute, type MockRequest, refused } from '../mock-routes';
import { pointIn } from '../point-in';
import { sendPush } from '../pushes/send-push';
import { bookingRecord } from '../ride/booking-record';
import { driverPositionNow } from '../ride/drive';
import { estimatesOf, tierOfEstimate } from '../ride/estimates';
import { isOver, mockBookings } from '../ride/mock-bookings';
import type { MockBooking, MockTrip, TripPlace } from '../ride/mock-trip';
import { newMockId } from '../scenario-engine';
import { storedRecord } from '../stored-record';
import { refusesNextChange, revisedFareNeverComes } from './trip-switches';

/**
 * Pickup and drop are counted apart, so using up one leaves the other open.
 */
const EDITS_OF_A_PLACE = 2;
const FARE_TAKES_MS = 1500;
const done = { result: 'Success' };

/** The new drop that waits for the rider's yes. */
const wish = storedRecord<{
  id?: string;
  bookingId?: string;
  drop?: TripPlace;
  askedAt: number;
  isConfirmed?: boolean;
}>('dropWish', { askedAt: 0 });

/**
 * Gives nothing when no point can be read, which `editLocation` takes as a place that wasn't sent.
 * The point is spread after the address, so its fields win over any of the same name, and the id
 * is new each time.
 */
export function placeIn(location: unknown): TripPlace | undefined {
  const { address, gps } = fieldsOf(location);
  const point = pointIn(gps);
  return point && { ...fieldsOf(address), placeResponse: undefined, ...point, id: newMockId('place') };
}

function refusalOf(booking: MockBooking, end?: 'pickup' | 'drop') {
  if (isOver(booking)) return refused(400, 'BOOKING_INVALID_STATUS', 'This ride is over already');
  // `take()` is reached only while the ride still runs, so a request for a finished one leaves
  // this refusal for a later change.
  if (refusesNextChange.take()) return refused(400, 'INVALID_REQUEST', 'Your driver can’t take this change');
  // Counts of 0 and 1 pass, and 2 is refused. Callers that name no end, those for stops and ride
  // types, have no such limit.
  const isUsedUp = end && (booking.trip.edits?.[end] ?? 0) >= EDITS_OF_A_PLACE;
  return isUsedUp
    ? refused(400, 'EDIT_LOCATION_ATTEMPTS_EXHAUSTED', 'This place can’t be changed again')
    : undefined;
}

/** Changes the trip's places. The driver goes on from where the car is. */
async function reroute(booking: MockBooking, changes: Partial<MockTrip>) {
  const { point, visits } = await driverPositionNow(booking);
  const at = mockClock.now();
  // The turn makes the present position the new start of the path. A visit that is still open ends
  // now, because the car drives on from here; one that has ended keeps its own time.
  const turn = { point, at, visits: visits.map(visit => ({ ...visit, leftAt: visit.leftAt ?? at })) };
  mockBookings.changeTrip(booking.state.bookingId, { ...changes, turn });
  return done;
}

export function moveEnd(booking: MockBooking, end: 'pickup' | 'drop', place: TripPlace) {
  const { edits } = booking.trip;
  // The place and its count change together. Spreading `edits` first keeps the count of the other
  // end.
  return reroute(booking, { [end]: place, edits: { ...edits, [end]: (edits?.[end] ?? 0) + 1 } });
}

function editLocation({ params, body }: MockRequest) {
  const booking = mockBookings.find(params.rideBookingId);
  const [pickup, drop] = [placeIn(body.origin), placeIn(body.destination)];
  // A request with a readable pickup is a change of pickup, even if it names a destination too,
  // which is then ignored. Without a pickup it is checked against the limit for the drop.
  const refusal = refusalOf(booking, pickup ? 'pickup' : 'drop');
  if (refusal) return refusal;
  if (pickup) return moveEnd(booking, 'pickup', pickup);
  if (!drop) return refused(400, 'INVALID_REQUEST', 'No place was given');
  const id = newMockId('update');
  wish.set({ id, bookingId: params.rideBookingId, drop, askedAt: mockClock.now() });
  return { ...done, bookingUpdateRequestId: id };
}

const unknownWish = () => refused(400, 'INVALID_REQUEST', 'This change has expired');

async function resultOf({ params }: MockRequest) {
  const { id, bookingId, drop, askedAt, isConfirmed } = wish.get();
  if (id !== params.updateId) return unknownWish();
  const booking = mockBookings.find(bookingId);
  const before = await bookingRecord(booking);
  // Until 1.5 seconds have passed since the wish, and for as long as the switch is on, `after` is
  // undefined. The answer then has the old fare and distance but no new ones.
  const isReady = mockClock.now() - askedAt >= FARE_TAKES_MS && !revisedFareNeverComes.get();
  // The new fare comes from a copy of the booking with the wished drop, so asking for it changes
  // nothing in the stored trip.
  const after = isReady ? await bookingRecord({ ...booking, trip: { ...booking.trip, drop } }) : undefined;
  return {
    bookingUpdateRequestDetails: {
      id,
      bookingId,
      merchantId: 'mock-merchant',
      merchantOperatingCityId: 'mock-city',
      distanceUnit: 'Meter',
      createdAt: new Date(askedAt).toISOString(),
      updatedAt: mockClock.iso(),
      status: isConfirmed ? 'CONFIRM' : 'SOFT',
      oldEstimatedFare: before.estimatedTotalFare,
      oldEstimatedDistance: before.estimatedDistance,
      estimatedFare: after?.estimatedTotalFare,
      estimatedDistance: after?.estimatedDistance,
    },
  };
}

function confirmDrop({ params }: MockRequest) {
  const { id, bookingId, drop, isConfirmed } = wish.get();
  if (id !== params.updateId || !drop) return unknownWish();
  // A repeated confirmation succeeds without moving the drop again or counting another edit.
  if (isConfirmed) return done;
  const booking = mockBookings.find(bookingId);
  const refusal = refusalOf(booking, 'drop');
  if (refusal) return refusal;
  // Marked before `moveEnd`, which waits for the driver's position. A second confirmation that
  // comes in meanwhile finds the mark and ends early.
  wish.update({ isConfirmed: true });
  return moveEnd(booking, 'drop', drop);
}

/**
 * Serves both adding and editing a stop: the place becomes the drop at once, with no wish to
 * confirm and no edit counted.
 */
function setStop({ params, body }: MockRequest) {
  const booking = mockBookings.find(params.rideBookingId);
  return refusalOf(booking) ?? reroute(booking, { drop: placeIn(body) });
}

async function tierQuotes({ params }: MockRequest) {
  const { trip, state } = mockBookings.find(params.bookingId);
  return {
    estimates: await estimatesOf(trip, state),
    quotes: [],
    paymentMethods: [],
    allJourneysLoaded: true,
    fromLocation: trip.pickup,
    stops: trip.stops,
    toLocation: trip.drop,
  };
}

function confirmTier({ params: { bookingId }, body }: MockRequest) {
  // An unknown quote is turned away before `refusalOf` runs, so it doesn't use up the refusal of
  // the next change.
  const tier = tierOfEstimate(String(body.quoteId));
  if (!tier) return refused(400, 'INVALID_REQUEST', 'This ride type isn’t offered');
  const refusal = refusalOf(mockBookings.find(bookingId));
  if (refusal) return refusal;
  mockBookings.changeTrip(bookingId, { tierTypes: [tier.type] });
  // Sent after the change, so an app that asks again because of it gets the new ride type.
  sendPush({ type: 'TRIP_UPDATED', body: 'Service tier changed', entityIds: bookingId });
  return done;
}

export const editRoutes = [
  createRoute('POST', '/rideBooking/:rideBookingId/edit/location', editLocation),
  createRoute('GET', '/edit/:updateId/result', resultOf),
  createRoute('POST', '/edit/result/:updateId/confirm', confirmDrop),
  createRoute('POST', '/rideBooking/:rideBookingId/addStop', setStop),
  createRoute('POST', '/rideBooking/:rideBookingId/editStop', setStop),
  createRoute('GET', '/booking/:bookingId/changeServiceTier/quotes', tierQuotes),
  createRoute('POST', '/booking/:bookingId/changeServiceTier/confirm', confirmTier),
];
