/*
 * Answers the list request with one page that mixes rides and transit journeys, newest first.
 * rides and journeys each filter their own source and wrap every match in an Entry, whose time
 * decides the order and whose contents are built later. listBookings cuts each list by date and by
 * its own offset, merges the two, and builds contents only for the entries that reach the page.
 * The offsets it returns are the ones to send for the next page.
 */
import { createRoute, type MockRequest } from '../mock-routes';
import { bookingRecord } from '../ride/booking-record';
import { isBookingKnown } from '../ride/driver-search';
import { mockBookings, statusesOf } from '../ride/mock-bookings';
import type { MockBooking } from '../ride/mock-trip';
import { boughtJourneys } from '../tickets/purchases';
import { journeyInfoOf } from '../transit/answers/journey-answers';
import { storedJourneys } from '../transit/journeys/stored-journeys';
import { unquoted } from '../transit/routes/world-route';
import { worldNow } from '../transit/world';

export const rideTypes = {
  ONE_WAY: 'NORMAL',
  RENTAL: 'RENTAL',
  INTER_CITY: 'INTERCITY',
  AMBULANCE: 'AMBULANCE',
};

interface Entry {
  tag: 'Ride' | 'MultiModalRide';
  time: number;
  contents(): Promise<unknown>;
}

/**
 * A booking with neither a start time nor a request time sorts before all others, and any toDate
 * leaves it out.
 */
export const timeOf = ({ trip, state }: MockBooking) =>
  trip.startTime
    ? Date.parse(trip.startTime)
    : (state.phaseTimes.BOOKING_REQUESTED ?? Number.MAX_SAFE_INTEGER);

function rides({ query, state }: MockRequest): Entry[] {
  // A filter missing from the query falls back to the booking's own value, so it matches every
  // booking.
  const fits = (name: string, value: string) => (unquoted(query, name) ?? value) === value;
  const hasCurrent = mockBookings.isCurrent(state.bookingId) && isBookingKnown(state);
  if (unquoted(query, 'bookingRequestType') === 'JourneyRequest') return [];
  return [...(hasCurrent ? [mockBookings.current()] : []), ...mockBookings.history()]
    .filter(booking => !booking.replaced || booking.supersededBy)
    .filter(booking => fits('rideStatus', statusesOf(booking).booking))
    .filter(
      ({ trip }) =>
        fits('rideType', rideTypes[trip.kind]) &&
        fits('billingCategory', trip.isBusiness ? 'BUSINESS' : 'PERSONAL'),
    )
    .map(booking => ({ tag: 'Ride', time: timeOf(booking), contents: () => bookingRecord(booking) }));
}

function journeys({ query }: MockRequest): Entry[] {
  // Journeys have no ride type and are not business trips, so either filter empties this list.
  const asksForRides = query.has('rideType') || unquoted(query, 'billingCategory') === 'BUSINESS';
  if (asksForRides || unquoted(query, 'bookingRequestType') === 'BookingRequest') return [];
  const listed = query.get('isPaymentSuccess') === 'true' ? boughtJourneys() : storedJourneys.confirmed();
  return listed
    .filter(({ status }) => (unquoted(query, 'journeyStatus') ?? status) === status)
    .reverse()
    .map(journey => ({
      tag: 'MultiModalRide',
      time: journey.createdAt,
      contents: async () => journeyInfoOf((await worldNow()).network, journey),
    }));
}

/**
 * Sorts in place, which is harmless here since each caller passes a fresh array.
 */
const newestFirst = (entries: Entry[]) => entries.sort((a, b) => b.time - a.time);

async function listBookings(request: MockRequest) {
  const { query } = request;
  const count = (name: string) => Number(query.get(name)) || 0;
  // A missing date parses to NaN, and comparisons with NaN are false, so that side of the range
  // stays open.
  const [from, to] = [Date.parse(query.get('fromDate') ?? ''), Date.parse(query.get('toDate') ?? '')];
  const after = (offset: string, entries: Entry[]) =>
    newestFirst(entries.filter(({ time }) => !(time < from || time > to))).slice(count(offset));

  const rest = [...after('bookingOffset', rides(request)), ...after('journeyOffset', journeys(request))];
  const page = newestFirst(rest).slice(0, count('limit') || 10);
  // With both offsets at 0 and a page of 7 rides and 3 journeys, the next offsets are 7 and 3.
  const listed = (tag: Entry['tag']) => page.filter(entry => entry.tag === tag).length;
  return {
    bookingOffset: count('bookingOffset') + listed('Ride'),
    journeyOffset: count('journeyOffset') + listed('MultiModalRide'),
    list: await Promise.all(page.map(async ({ tag, contents }) => ({ tag, contents: await contents() }))),
  };
}

export const bookingListRoute = createRoute('GET', '/rideBooking/listV2', listBookings);
