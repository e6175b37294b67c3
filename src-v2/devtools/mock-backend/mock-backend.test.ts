/*
 * Drives the mock backend as the app would, through searches, estimates, bookings and rides, and
 * checks the answers with the app's own decoders. Most calls go through ask, which sends a request
 * and moves the fake time on by a second, so asking is also what lets a ride proceed. The helpers
 * build on one another: requestRide leads to an estimate, and getDriver polls that estimate until
 * its booking has a driver. Bookings, trip, clock and switches are shared state, which is reset
 * before each test.
 */
import type { Decoder } from '@/api/codec/decoder';
import {
  decodeGetPlaceDetailsResp,
  decodePlaceNameArray,
  decodeSearchDestinationsResp,
} from '@/api/entities/places/place-search';
import { decodeSavedReqLocationsListRes } from '@/api/entities/places/saved-places';
import { decodeServiceabilityRes } from '@/api/entities/places/serviceability';
import { decodeAuthRes, decodeCreateCustomerResp, decodeDisabilityArray } from '@/api/entities/rider/account';
import { decodeProfileRes } from '@/api/entities/rider/profile';
import { decodeEmergencySettingsRes } from '@/api/entities/rider/safety';
import { decodeBookingAPIEntity } from '@/api/entities/rides/bookings';
import { decodeFeedbackFormList } from '@/api/entities/rides/feedback-form';
import { decodeGetPersonFlowStatusRes } from '@/api/entities/rides/flow-status';
import { decodeGetQuotesRes, decodeSuggestedEstimatesAPIEntity } from '@/api/entities/rides/ride-search';
import { decodeBookingListRes } from '@/app/endpoints/booking-list';
import { decodeBookingStatusAPIEntity } from '@/app/endpoints/booking-status';
import type { LatLong } from '@/app/session/places';
import { serverNow } from '@/app/time/each-second';
import { cityPlace } from '@/maps/city/city-place';
import { pathLengthMetres } from '@/maps/geometry/route-position';
import { distanceMetres } from '@/maps/geometry/spherical-geometry';
import { decodeNearbyDriversRes } from '@/maps/nearby/nearby-drivers-res';
import { decodeRouteInfoArray } from '@/maps/route/route-endpoints';
import { decodeCreateOrderResp } from '@/payments/orders/payment-order';
import { MOCK_CITIES } from '@/places/location/mock-position';
import { decodeIsIntercityResp } from '@/places/search/intercity/intercity-endpoint';
import {
  decodeCancelAPIResponse,
  decodeQuotesResultResponse,
} from '@/ride/lifecycle/driver-search/estimate-endpoints';
import { automaticDrive } from './automatic-drive';
import { callFaults, type Fault } from './call-faults';
import { AIRPORT } from './city/mock-places';
import { mockBaseQuery } from './mock-base-query';
import { mockClock } from './mock-clock';
import { mockExchange } from './mock-exchange';
import { resetMockBackend } from './reset-mock-backend';
import { mockBookings } from './ride/mock-bookings';
import { mockTrip, tripPlace } from './ride/mock-trip';
import { replaceDriver } from './ride/replaced-drivers';
import { startMockRide } from './ride/ride-stories';
import { firstFaresCome, isDriving, nobodyAnswers } from './ride/ride-switches';
import { scenarioEngine } from './scenario-engine';
import { mockPhases } from './scenarios';

/**
 * These two points serve as the ends of most trips, and later tests compare what comes back with
 * them.
 */
const mgRoad = { lat: 12.9716, lon: 77.6197 };
const airport = { lat: 13.1986, lon: 77.7066 };
/**
 * Both places are given as bare positions with a fixed area name, so tests tell trips apart by
 * their coordinates and not by their addresses.
 */
const searchFrom = (origin: object, destination: object) => ({
  fareProductType: 'ONE_WAY',
  contents: {
    origin: { gps: origin, address: { area: 'Ashok Nagar' } },
    destination: { gps: destination, address: { area: 'Koramangala' } },
  },
});

beforeEach(() => {
  // The fake timers come before the reset, so that timers touched by the reset are those that the
  // tests move on.
  jest.useFakeTimers();
  resetMockBackend();
});
// Gives the next test a real clock to start from, even if this one has failed.
afterEach(() => jest.useRealTimers());

/** Asks the mock backend and lets its delay pass. */
async function ask(call: string, body?: unknown) {
  // Splits at spaces and keeps the first two parts: "GET /profile?" gives the method GET and the
  // url "/profile?". A url must therefore contain no plain space.
  const [method = '', url = ''] = call.split(' ');
  // The promise is kept and awaited further down. Awaiting it here would hang, because the
  // backend's delay runs on a fake timer that nobody has moved yet.
  const answer = mockBaseQuery({ method, url, body });
  // This also moves the mock clock, which is built on Date.now, so each question costs a ride one
  // second.
  await jest.advanceTimersByTimeAsync(1000);
  const result = await answer;
  // An error answer becomes a thrown one that carries the call and the backend's data. Tests can
  // so look for a code such as ACTIVE_BOOKING_EXISTS in the message.
  if ('error' in result) throw new Error(`${call}: ${JSON.stringify(result.error)}`);
  // biome-ignore lint/suspicious/noExplicitAny: tests reach into answers of every kind
  return result.data as any;
}

const point = { location: mgRoad };
/**
 * Without a ride's id this is a plain route request; answersOf adds the id for the way to the
 * pickup.
 */
const way = { waypoints: [mgRoad, airport] };

/** What the app asks, with the decoder that reads the answer. */
const answers: [call: string, decode: Decoder<unknown>, body?: object][] = [
  ['POST /auth/mock-auth-001/verify', decodeAuthRes, { otp: '1234' }],
  ['GET /profile?', decodeProfileRes],
  ['GET /profile/getEmergencySettings?', decodeEmergencySettingsRes],
  ['GET /disability/list', decodeDisabilityArray],
  ['POST /serviceability/origin?', decodeServiceabilityRes, point],
  ['POST /serviceability/destination?', decodeServiceabilityRes, { location: airport }],
  ['POST /maps/getPlaceDetails?', decodeGetPlaceDetailsResp, { placeId: 'mock_place_palace' }],
  ['POST /maps/getPlaceName?', decodePlaceNameArray, { getBy: { tag: 'ByLatLong', contents: mgRoad } }],
  ['POST /maps/searchDestinations?', decodeSearchDestinationsResp, { searchBy: { contents: mgRoad } }],
  ['GET /savedLocation/list', decodeSavedReqLocationsListRes],
  ['POST /nearbyDrivers', decodeNearbyDriversRes, point],
  ['POST /route?', decodeRouteInfoArray, way],
  ['GET /rideSearch/mock-search/results?allowMultiple=true', decodeGetQuotesRes],
  ['POST /rideSearch/suggestedFare', decodeSuggestedEstimatesAPIEntity, { suggestedPickup: mgRoad }],
  ['GET /frontend/flowStatus?isPolling=false&', decodeGetPersonFlowStatusRes],
  ['GET /estimate/mock-estimate/results', decodeQuotesResultResponse],
  ['POST /estimate/mock-estimate/cancel?', decodeCancelAPIResponse],
  ['GET /rideBooking/list?limit=9&', decodeBookingListRes],
  ['GET /feedback/form?', decodeFeedbackFormList],
  ['GET /payment/customer?', decodeCreateCustomerResp],
  ['POST /payment/mock-ride/createOrder', decodeCreateOrderResp],
  ['POST /serviceability/isInterCity?', decodeIsIntercityResp, { pickupLatLong: mgRoad }],
];

/** What it asks of the booking that there is. */
const answersOf = (bookingId: string, rideId: string | null): typeof answers => [
  [`GET /rideBooking/v2/${bookingId}`, decodeBookingStatusAPIEntity],
  [`POST /rideBooking/${bookingId}`, decodeBookingAPIEntity],
  ['POST /pickup/route?', decodeRouteInfoArray, { ...way, rideId }],
];

// Guards against mock answers drifting away from the decoders: a field that a decoder needs and a
// phase leaves out fails here.
test('the app can read every answer in every phase', async () => {
  for (const phase of mockPhases) {
    scenarioEngine.setState(phase);
    const { bookingId, rideId } = scenarioEngine.getState();
    // Questions about a booking are asked only in phases that have one and where it is the current
    // one. Elsewhere the list stays empty and just the general calls are made.
    const ofBooking = bookingId && mockBookings.isCurrent(bookingId) ? answersOf(bookingId, rideId) : [];
    for (const [call, decode, body] of [...answers, ...ofBooking]) {
      // Set again before each call, because calls such as the cancel in this list may change the
      // state. Passing the same ids keeps the later questions about the same booking and ride.
      scenarioEngine.setState(phase, { bookingId, rideId });
      const answer = await ask(call, body);
      // The phase and the call stand on both sides of the comparison so that a failure names them;
      // the decoder's result is what is really checked.
      expect([phase, call, decode(answer)]).toEqual([phase, call, expect.objectContaining({ ok: true })]);
    }
  }
});

test('a ride that the backend doesn’t have is refused, and one on top of another goes on beside it', async () => {
  await expect(ask('POST /rideBooking/unknown')).rejects.toThrow('There is no bookingId');
  startMockRide('RIDE_IN_PROGRESS');
  // Noted now, because the second ride takes over as the one that the engine's state describes.
  const { bookingId } = scenarioEngine.getState();
  startMockRide('DRIVER_ARRIVED');
  expect(await ask(`GET /rideBooking/v2/${bookingId}`)).toMatchObject({ rideStatus: 'INPROGRESS' });
  // Two entries show that the second ride was added to the first and didn't take its place.
  expect((await ask('GET /frontend/flowStatus?')).currentStatus.list).toHaveLength(2);
});

// Fares in the search's own answer need two things: the switch and the parameter in the url. The
// first search lacks the switch and the last one lacks the parameter, so both come back without
// results.
test('the first fares come with the search where the app asks for that, and the rest later', async () => {
  const search = () => ask('POST /rideSearch?enableSyncSearch=true', searchFrom(mgRoad, AIRPORT));
  expect((await search()).results).toBeUndefined();
  firstFaresCome.set(true);
  const { searchId, results } = await search();
  expect(decodeGetQuotesRes(results)).toMatchObject({ ok: true });
  const idsOf = ({ estimates }: { estimates: { id: string }[] }) => estimates.map(({ id }) => id);
  // The early fares must have the ids of the polled ones, or an estimate picked from the first
  // answer would be unknown later.
  expect(idsOf(results)).toEqual(idsOf(await ask(`GET /rideSearch/${searchId}/results`)));
  expect((await ask('POST /rideSearch', searchFrom(mgRoad, AIRPORT))).results).toBeUndefined();
});

/** A search from one place to another, up to the moment when drivers are asked. */
async function requestRide(from: object, to: object) {
  // The estimates are fetched by the search's own id, and the first of them is the one for which
  // drivers are asked.
  const search = await ask('POST /rideSearch', searchFrom(from, to));
  const { estimates } = await ask(`GET /rideSearch/${search.searchId}/results`);
  await ask(`POST /estimate/${estimates[0].id}/select2`, {});
  return estimates[0].id;
}
/**
 * Undefined for as long as the estimate has led to no booking, which tests use to tell searching
 * from found.
 */
const bookingIdFor = async (estimateId: string): Promise<string | undefined> =>
  (await ask(`GET /estimate/${estimateId}/results`)).bookingIdV2;
const statusOf = (bookingId: unknown) => ask(`GET /rideBooking/v2/${bookingId}`);

/** Waits and asks, as the app does, until a driver has the ride. */
async function getDriver(estimateId: string): Promise<string> {
  // Straight after the request there must be no booking. This holds for a search after a replaced
  // driver too, so the helper can be used twice on one estimate.
  expect(await bookingIdFor(estimateId)).toBeUndefined();
  await jest.advanceTimersByTimeAsync(10_000);
  const bookingId = await bookingIdFor(estimateId);
  // The awaits in the list run one after another, a second apart. The first two polls find the
  // booking without a driver and the third finds it assigned, so fewer polls would return too
  // early.
  const polls = [await statusOf(bookingId), await statusOf(bookingId), await statusOf(bookingId)];
  expect(polls.map(({ bookingStatus }) => bookingStatus)).toEqual(['NEW', 'NEW', 'TRIP_ASSIGNED']);
  return bookingId ?? '';
}

test('a ride goes where the rider asked, and the driver never jumps', async () => {
  automaticDrive.start();
  const bookingId = await getDriver(await requestRide(mgRoad, airport));
  const seen: string[] = [];
  const positions: LatLong[] = [];
  // Each round asks twice and so takes two seconds of fake time, which is the distance in time
  // between neighbouring positions. The position is also taken in the round that sees COMPLETED,
  // so the last one belongs to the finished ride.
  while (seen.at(-1) !== 'COMPLETED') {
    const { rideStatus } = await statusOf(bookingId);
    // Notes changes only: NEW, NEW, INPROGRESS is kept as NEW, INPROGRESS.
    if (seen.at(-1) !== rideStatus) seen.push(rideStatus);
    positions.push(await ask(`POST /ride/${scenarioEngine.getState().rideId}/driver/location?`));
  }
  expect(seen).toEqual(['NEW', 'INPROGRESS', 'COMPLETED']);
  // Dropping the first position shifts the index by one, so positions[i] is the one before: with i
  // = 0 the second position is measured against the first.
  const steps = positions.slice(1).map((position, i) => distanceMetres(positions[i] ?? position, position));
  const tripLength = pathLengthMetres(positions);
  // The limit grows with the trip: over a path of 10,000 metres no step may reach 1,000.
  expect(Math.max(...steps)).toBeLessThan(tripLength / 10);
  expect(distanceMetres(positions.at(-1) ?? mgRoad, airport)).toBeLessThan(60);

  const booking = await ask(`POST /rideBooking/${bookingId}`);
  const [ride] = booking.rideList;
  expect(booking.fromLocation).toMatchObject(mgRoad);
  expect(booking.bookingDetails.contents.toLocation).toMatchObject(airport);
  const times = [ride.createdAt, ride.driverArrivalTime, ride.rideStartTime, ride.rideEndTime];
  // The copy matters, since sort works in place and would otherwise compare the list with itself.
  // Times written in ISO form sort as text in the order in which they happen.
  expect(times).toEqual([...times].sort());

  await ask('POST feedback/rateRide', { rideId: ride.id, rating: 4 });
  // Goes the opposite way, so the two rides can't be mistaken for each other by their ends.
  const second = await getDriver(await requestRide(airport, mgRoad));
  const { list } = await ask('GET /rideBooking/list?');
  // The newest booking comes first, and the rating has stayed with the ride that it was given to.
  expect(list.slice(0, 2)).toMatchObject([{ id: second }, { id: bookingId, rideList: [{ rideRating: 4 }] }]);
  expect(list[0].rideList[0].id).not.toBe(ride.id);
});

// Each row has the kind of trip, what its search holds besides the pickup, and the drop that the
// booking should show. A rental names no drop, so nothing is expected there.
test.each([
  ['RENTAL', {}, undefined],
  ['INTER_CITY', { stops: [{ gps: airport }] }, airport],
  ['AMBULANCE', { destination: { gps: airport } }, airport],
])('a trip of kind %s has a fixed fare, and a booking at once', async (fareProductType, way, drop) => {
  const contents = { origin: { gps: mgRoad, address: {} }, ...way };
  const { searchId } = await ask('POST /rideSearch', { fareProductType, contents });
  const found = decodeGetQuotesRes(await ask(`GET /rideSearch/${searchId}/results`));
  if (!found.ok) throw new Error(found.reason);
  const [offer] = found.value.quotes;
  // The offer comes under one of two names, depending on the kind of trip, and its id is what gets
  // confirmed.
  const quoteId = (offer?.onRentalCab ?? offer?.onDemandCab)?.id;
  const { bookingId } = await ask(`POST /rideSearch/quotes/${quoteId}/confirm?`);
  // No time is given for finding a driver here: the confirmed booking is the rider's current one
  // at the very next question.
  expect((await ask('GET /frontend/flowStatus?')).currentStatus.bookingId).toBe(bookingId);
  const booking = await ask(`POST /rideBooking/${bookingId}`);
  expect(decodeBookingAPIEntity(booking)).toMatchObject({ ok: true, value: { id: bookingId } });
  const { toLocation, stopLocation } = booking.bookingDetails.contents;
  // Without a drop this expects undefined, as the && stops there. With one, the place may hold
  // more fields than the two coordinates.
  expect(toLocation ?? stopLocation).toEqual(drop && expect.objectContaining(drop));
});

describe('a ride that goes wrong', () => {
  test('two quick presses book once, and a rider with a driver can book no other ride', async () => {
    const estimateId = await requestRide(mgRoad, airport);
    const { bookingId } = scenarioEngine.getState();
    // The second press comes before a driver is found and is answered without an error, but the
    // booking's id must stay the one noted above.
    await ask(`POST /estimate/${estimateId}/select2`, {});
    expect(scenarioEngine.getState().bookingId).toBe(bookingId);
    await getDriver(estimateId);
    // Once a driver has the ride, the same request is refused, and a cancel of the estimate comes
    // too late.
    await expect(ask(`POST /estimate/${estimateId}/select2`, {})).rejects.toThrow('ACTIVE_BOOKING_EXISTS');
    expect(await ask(`POST /estimate/${estimateId}/cancel?`)).toEqual({ result: 'BookingAlreadyCreated' });
  });

  test('nobody answers for as long as the developer wishes', async () => {
    nobodyAnswers.set(true);
    const estimateId = await requestRide(mgRoad, airport);
    await jest.advanceTimersByTimeAsync(60_000);
    expect(await bookingIdFor(estimateId)).toBeUndefined();
    nobodyAnswers.set(false);
    // The minute that has passed still counts: after the switch is turned back, the next poll
    // brings a booking without a further wait.
    expect(await bookingIdFor(estimateId)).toBeDefined();
  });

  test('a rider who wants to choose gets offers, and the chosen driver', async () => {
    const search = await ask('POST /rideSearch', searchFrom(mgRoad, airport));
    const { estimates } = await ask(`GET /rideSearch/${search.searchId}/results`);
    // With automatic assignment off, the wait ends in a list of offers and the estimate has no
    // booking until one of them is confirmed.
    await ask(`POST /estimate/${estimates[0].id}/select2`, { autoAssignEnabled: false });
    await jest.advanceTimersByTimeAsync(10_000);
    const { bookingIdV2, selectedQuotes } = await ask(`GET /estimate/${estimates[0].id}/results`);
    expect(bookingIdV2).toBeUndefined();
    // The second offer is taken on purpose of contrast: a booking that simply used the first
    // driver would fail the checks on fare and name below.
    const [, offer] = selectedQuotes.selectedQuotes;
    const { bookingId } = await ask(`POST /rideSearch/quotes/${offer.id}/confirm?paymentInstrument=Cash&`);
    expect(await bookingIdFor(estimates[0].id)).toBe(bookingId);
    scenarioEngine.setState('DRIVER_ASSIGNED');
    expect(await ask(`POST /rideBooking/${bookingId}`)).toMatchObject({
      estimatedFareWithCurrency: offer.estimatedFareWithCurrency,
      rideList: [{ driverName: offer.quoteDetails.contents.driverName }],
    });
  });

  // The rows differ in what the old booking tells afterwards. An open replacement marks it
  // REALLOCATED, while a silent one leaves it TRIP_ASSIGNED and shows the change in the flag
  // alone.
  test.each([
    ['openly', false, { bookingStatus: 'REALLOCATED', isSilentReallocation: false }],
    ['silently', true, { bookingStatus: 'TRIP_ASSIGNED', isSilentReallocation: true }],
  ])('a driver is replaced %s: the next one comes under a new booking', async (_, isSilent, oldStatus) => {
    const estimateId = await requestRide(mgRoad, airport);
    const first = await getDriver(estimateId);
    replaceDriver(isSilent);
    expect(await statusOf(first)).toMatchObject({ id: first, ...oldStatus });
    // The same estimate is polled again, and getDriver first expects no booking, so the search has
    // to have started anew.
    const second = await getDriver(estimateId);
    expect(second).not.toBe(first);
    // Asked once more, since the new booking must not change what the old one says.
    expect(await statusOf(first)).toMatchObject(oldStatus);
  });
});

describe('several searches and bookings', () => {
  const whitefield = { lat: 12.9698, lon: 77.75 };
  const detailsOf = (bookingId: string) => ask(`POST /rideBooking/${bookingId}`);
  const dropOf = async (bookingId: string) => (await detailsOf(bookingId)).bookingDetails.contents.toLocation;
  // Searches without booking, and returns both ids so that a test can come back to this search
  // after making another.
  async function faresTo(drop: object) {
    const { searchId } = await ask('POST /rideSearch', searchFrom(mgRoad, drop));
    return { searchId, estimateId: (await ask(`GET /rideSearch/${searchId}/results`)).estimates[0].id };
  }
  // Jest runs the outer beforeEach first, so its reset can't undo this switch.
  beforeEach(() => isDriving.set(false));

  test('a look at other fares leaves the running ride as it is, and they can be booked once it is over', async () => {
    const bookingId = await getDriver(await requestRide(mgRoad, airport));
    // The whole answer is kept, so the comparison after the other search would notice a change in
    // any of its fields.
    const before = await detailsOf(bookingId);
    const { estimateId } = await faresTo(whitefield);
    await expect(ask(`POST /estimate/${estimateId}/select2`, {})).rejects.toThrow('ACTIVE_BOOKING_EXISTS');
    expect(await bookingIdFor(estimateId)).toBeUndefined();
    // This estimate was never booked, so its cancel succeeds, unlike that of an estimate whose
    // booking has a driver.
    expect(await ask(`POST /estimate/${estimateId}/cancel`)).toEqual({ result: 'Success' });
    expect(await detailsOf(bookingId)).toEqual(before);

    // A completed ride no longer blocks a new one, even though it hasn't been rated yet.
    scenarioEngine.setState('RIDE_COMPLETED');
    await ask(`POST /estimate/${estimateId}/select2`, {});
    const second = await getDriver(estimateId);
    // The rating names the first ride while the second is running, and has to reach it by that id.
    await ask('POST /feedback/rateRide', { rideId: before.rideList[0].id, rating: 3 });
    expect(await dropOf(second)).toMatchObject(whitefield);
    expect(await dropOf(bookingId)).toMatchObject(airport);
    expect((await detailsOf(bookingId)).rideList).toMatchObject([{ status: 'COMPLETED', rideRating: 3 }]);
    expect(await statusOf(second)).toMatchObject({ bookingStatus: 'TRIP_ASSIGNED' });
  });

  test('an earlier search is polled and booked as itself', async () => {
    const first = await faresTo(airport);
    // Makes the first search no longer the latest. Its results and its booking must still lead to
    // the airport and not to Whitefield.
    await faresTo(whitefield);
    expect((await ask(`GET /rideSearch/${first.searchId}/results`)).toLocation).toMatchObject(airport);
    await ask(`POST /estimate/${first.estimateId}/select2`, {});
    expect(await dropOf(await getDriver(first.estimateId))).toMatchObject(airport);
  });

  test('rides for later wait beside the running one, each with a life of its own', async () => {
    const running = await getDriver(await requestRide(mgRoad, airport));
    // Books a rental that starts so many hours from now on the mock clock: 5 hours are 18,000,000
    // ms. It pays by card, which lets the list below be checked for the card's last digits.
    const bookIn = async (hours: number) => {
      const contents = { origin: { gps: whitefield }, startTime: mockClock.iso(hours * 3_600_000) };
      const { searchId } = await ask('POST /rideSearch', { fareProductType: 'RENTAL', contents });
      const { quotes } = await ask(`GET /rideSearch/${searchId}/results`);
      const card = 'paymentInstrument=Card_DefaultCardType&paymentMethodId=card-mastercard';
      return (await ask(`POST /rideSearch/quotes/${quotes[0].onRentalCab.id}/confirm?${card}`)).bookingId;
    };
    // A start zero hours ahead counts as a ride for now, and the running one stands in its way.
    // The later starts are accepted.
    await expect(bookIn(0)).rejects.toThrow('ACTIVE_BOOKING_EXISTS');
    const [tonight, tomorrow] = [await bookIn(5), await bookIn(24)];
    await ask(`POST /rideBooking/${tomorrow}/cancel`, {});
    // A list matches only at equal length, so this also proves that the cancelled ride for
    // tomorrow is gone from the active ones.
    expect(decodeBookingListRes(await ask('GET /rideBooking/list?onlyActive=true'))).toMatchObject({
      value: {
        list: [
          { id: running, status: 'TRIP_ASSIGNED' },
          { id: tonight, status: 'CONFIRMED', cardInfo: { cardLastFourDigits: '5454' } },
        ],
      },
    });

    mockBookings.setPhase(tonight, 'DRIVER_ASSIGNED');
    expect(await statusOf(tonight)).toMatchObject({ rideStatus: 'UPCOMING' });
    // A ride for later can have its driver and still not become the current one while another is
    // running. The same call succeeds after DONE.
    expect(mockBookings.makeCurrent(tonight)).toBe(false);
    scenarioEngine.setState('DONE');
    expect(mockBookings.makeCurrent(tonight)).toBe(true);
    const { currentStatus } = await ask('GET /frontend/flowStatus');
    expect(currentStatus.list).toMatchObject([
      { id: tonight, fromLocation: whitefield, rideList: [{ status: 'NEW' }] },
    ]);
    expect(await statusOf(running)).toMatchObject({ bookingStatus: 'COMPLETED' });
  });
});

test('a past ride keeps its fare, its way and its car when the phone comes to another city', async () => {
  // A name that isn't in the list lays over nothing in particular, just like the call without a
  // place further down.
  const layOver = (name: string) =>
    cityPlace.layOver(MOCK_CITIES.find(city => city.name === name)?.coordinates);
  layOver('hyderabad');
  const { pickup } = mockTrip.get();
  // The trip is passed in explicitly, with a pickup read after the city was changed, so that both
  // ends lie in Hyderabad.
  startMockRide('RATING_PENDING', { pickup, drop: tripPlace('drop', AIRPORT) });
  const told = async () => {
    const { fareBreakup, estimatedDistance, rideList } = await ask(
      `POST /rideBooking/${mockBookings.current().state.bookingId}`,
    );
    // Distances are compared in tenths of a kilometre: 12,340 metres become 123 and then 12.3.
    return {
      fareBreakup,
      kilometres: Math.round(estimatedDistance / 100) / 10,
      car: rideList[0].vehicleNumber,
    };
  };
  const before = await told();
  layOver('delhi');
  expect(await told()).toEqual(before);
  // Takes the city back off, since it was laid over by hand for this test.
  cityPlace.layOver();
  expect(before.car).toMatch(/^TS /);
});

test('moving the clock takes a ride through each of its phases, at their own times', () => {
  automaticDrive.start();
  scenarioEngine.setState('DRIVER_ASSIGNED');
  const start = mockClock.now();
  // One jump goes past both the arrival at 18 seconds and the start at 26. The clock stops at each
  // timer on its way, so the phases bear those times and not the 40 seconds at which the jump
  // ends.
  mockClock.advance(40_000);
  expect(scenarioEngine.getState()).toMatchObject({
    currentPhase: 'RIDE_IN_PROGRESS',
    phaseTimes: { DRIVER_ARRIVED: start + 18_000, RIDE_IN_PROGRESS: start + 26_000 },
  });
  expect(serverNow()).toBe(start + 40_000);
  // Here the device's time passes instead of the clock being moved, which must wake the same
  // timers. The ride is then 56 seconds old.
  jest.advanceTimersByTime(16_000);
  expect(scenarioEngine.getState().currentPhase).toBe('RIDE_COMPLETED');
});

test('each call fails the first time, in the way that was chosen', async () => {
  // These calls are awaited directly and nobody moves the time on, so the delays need real timers.
  jest.useRealTimers();
  const get = (path: string) => mockExchange(new Request(`https://backend.test${path}`));
  // Reading the body belongs to the attempt, because a garbled answer fails only when it is
  // parsed.
  const read = async (path: string) => (await get(path)).json();
  const outcomes: [Fault, unknown][] = [
    ['noNetwork', { name: 'TypeError' }],
    ['timeOut', { name: 'TimeoutError' }],
    ['garbled', { name: 'SyntaxError' }],
  ];
  for (const [fault, failure] of outcomes) {
    // Choosing a fault starts the count afresh: the same path has just succeeded under the
    // previous fault and has to fail once more.
    callFaults.failEachOnce(fault);
    await expect(read('/profile')).rejects.toMatchObject(failure as object);
    await expect(read('/profile')).resolves.toHaveProperty('id');
  }
  // Turns the general fault off, so that the one named next is the only cause of a failure.
  callFaults.failEachOnce(undefined);
  callFaults.failNext('GET /rideBooking/list', 'serverError');
  // A server error is an answer with a status and not a rejected call, hence the check on the
  // status. It is used up by one call.
  expect((await get('/rideBooking/list?')).status).toBe(500);
  expect((await get('/rideBooking/list?')).status).toBe(200);
});
