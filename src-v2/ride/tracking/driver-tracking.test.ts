/*
 * Tests the following of a driver against the app's store, with a fake drawing, fake road answers
 * and fake timers. Positions are told as metres north of the pickup, and the tests compare the
 * roads asked for, the moves drawn and the distances kept with the ride. Movement plans, traffic
 * colours and spoken distances are also tested by themselves.
 */
import type { RouteInfo } from '@/api/entities/rides/ride-search';
import { bookedTrip } from '@/api/samples/bookings';
import type { LatLngV2 } from '@/app/session/places';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { selectRideWithId } from '@/booking/ride-selectors';
import { rideActions } from '@/booking/ride-slice';
import { bookingActions } from '@/booking/store/booking-slice';
import { screenReader } from '@/platform/screen-reader/screen-reader';
import { createDistanceAnnouncer } from './announce-distance';
import { selectDriveTarget } from './drive-target';
import { createDriverTracking } from './driver-tracking';
import { planMovement } from './movement';
import { routeRequestOf } from './route-request';
import { buildTrafficStrokeColors, routeTrafficToSpans, selectTrafficSpans } from './route-traffic';

type Booking = Parameters<typeof bookingActions.setBookingData>[0]['payload'];

const booking = 'booking-1';
const ride = 'ride-1';
/**
 * Degrees of latitude in a metre, so north(1000) lies about 0.009 degrees up. On longitude it
 * comes out a little short here: 400 aside is about 390 metres.
 */
const METRE = 1 / 111_195;
const pickup = { latitude: 12.9716, longitude: 77.5946 };
/** So many metres north of the pickup. */
const north = (metres: number): LatLngV2 => ({ ...pickup, latitude: pickup.latitude + metres * METRE });
/**
 * A straight road that ends at the pickup, whatever the target is.
 */
const roadFrom = ({ latitude, longitude }: LatLngV2, duration = 150): RouteInfo => ({
  points: [
    { lat: latitude, lon: longitude },
    { lat: pickup.latitude, lon: pickup.longitude },
  ],
  snappedWaypoints: [],
  duration,
});
const keepRide = (status: string, bookingStatus = 'TRIP_ASSIGNED') =>
  dispatch(
    bookingActions.setBookingData({
      id: booking,
      payload: {
        ...bookedTrip,
        id: booking,
        status: bookingStatus,
        rideList: [{ id: ride, status }],
      } as unknown as Booking,
    }),
  );

/**
 * Sets up a tracking whose effects a test can read: asked holds the places from which a road was
 * fetched, moves the metres north of the pickup to which the car was sent.
 */
function follow() {
  const asked: LatLngV2[] = [];
  const moves: number[] = [];
  const drawing = {
    drawTrackingRoute: jest.fn(),
    redrawRouteWOTrackingMarker: jest.fn(),
    moveTrackingMarker: jest.fn(),
    cancelTrackingAnimation: jest.fn(),
    updateTrackingRoute: jest.fn(async ({ preciseCoord, animationDuration = 0 }) => {
      if (preciseCoord) moves.push(Math.round((preciseCoord.latitude - pickup.latitude) / METRE));
      // Takes as long as the leg would, so the car counts as moving until the test lets fake time
      // pass.
      await new Promise(resolve => setTimeout(resolve, animationDuration));
      return undefined;
    }),
  };
  let answer = async (driver: LatLngV2): Promise<RouteInfo | undefined> => roadFrom(driver);
  const tracking = createDriverTracking(booking, {
    drawing,
    fetchRoute: driver => {
      asked.push(driver);
      return answer(driver);
    },
    onProgress: jest.fn(),
    situation: () => ({ mapReady: true, isScreenFocused: true }),
  });
  let seconds = 0;
  // Without a time of its own, a position is a second newer than the last such one. A given time
  // leaves the counter alone.
  const tell = (metres: number, at = ++seconds, aside = 0) => {
    const { latitude: lat, longitude } = north(metres);
    const lastUpdate = new Date(Date.UTC(2026, 2, 19, 10, 0, at)).toISOString();
    return tracking.takePosition({ lat, lon: longitude + aside * METRE, lastUpdate });
  };
  const setAnswer = (next: typeof answer) => {
    answer = next;
  };
  return { tracking, drawing, asked, moves, tell, setAnswer };
}
/**
 * The async variant lets promises settle between timers, which movements need, as they await each
 * leg.
 */
const pass = (ms: number) => jest.advanceTimersByTimeAsync(ms);
const rideNow = () => selectRideWithId(store.getState(), ride);

// The store outlives a test, so a ride that the last one completed must be new again.
beforeEach(() => {
  jest.useFakeTimers();
  keepRide('NEW');
});
afterEach(() => jest.useRealTimers());

test('the car drives along the road; old and doubled positions don’t move it', async () => {
  const { tell, moves, asked, drawing } = follow();
  await tell(1000);
  expect(drawing.drawTrackingRoute).toHaveBeenCalledTimes(1);
  void tell(900);
  await pass(10);
  // One that comes while the car is moving is left out, and counts when it is told again.
  void tell(800, 5);
  await pass(5000);
  expect(moves).toEqual([900]);
  void tell(800, 5);
  // Second 1 is older than second 5, so this position is refused before the car could move.
  void tell(850, 1);
  await pass(5000);
  expect([moves, asked.length]).toEqual([[900, 800], 1]);
  // A precision of -1 allows a difference of less than 5 metres.
  expect(rideNow().pickupDistance).toBeCloseTo(800, -1);
  expect(rideNow().initialPickupDistance).toBeCloseTo(1000, -1);
});

test('a car that leaves its road gets another one, asked for only now and then', async () => {
  const { tell, asked, drawing, setAnswer } = follow();
  await tell(1000);
  setAnswer(async () => {
    throw new Error('offline');
  });
  // Longer than the 5000 ms between requests for one target. A failed request starts that gap too,
  // so the position at 890 asks for nothing.
  await pass(6000);
  await tell(900, undefined, 400);
  await tell(890, undefined, 400);
  expect([asked.length, drawing.redrawRouteWOTrackingMarker.mock.calls.length]).toEqual([2, 0]);
  setAnswer(async driver => roadFrom(driver));
  await pass(6000);
  await tell(880, undefined, 400);
  expect([asked.length, drawing.redrawRouteWOTrackingMarker.mock.calls.length]).toEqual([3, 1]);
});

test('a road that comes after the ride has started counts no more', async () => {
  const { tell, setAnswer, drawing, asked } = follow();
  let answerLate = (_: RouteInfo) => {};
  const late = new Promise<RouteInfo>(resolve => {
    answerLate = resolve;
  });
  setAnswer(() => late);
  const first = tell(1000);
  // The target's key says whether it is a pickup, so the late answer no longer matches and is
  // dropped.
  keepRide('INPROGRESS');
  answerLate(roadFrom(north(1000)));
  await first;
  expect(drawing.drawTrackingRoute).not.toHaveBeenCalled();
  setAnswer(async driver => roadFrom(driver, 150));
  // The changed key also lifts the gap between requests, so a road is asked for at once.
  await tell(990);
  expect([asked.length, rideNow().destinationETA]).toEqual([2, 3]);

  keepRide('COMPLETED', 'COMPLETED');
  await tell(900);
  expect(asked).toHaveLength(2);
});

test('a driver who first takes another rider somewhere comes over that place', async () => {
  const { tell, asked } = follow();
  const waypoints = () => {
    const target = selectDriveTarget(store.getState(), booking);
    return target && routeRequestOf(north(1000), target).waypoints.length;
  };
  await tell(1000);
  dispatch(rideActions.setPreviousDrop({ id: ride, payload: north(500) }));
  // The previous drop is part of the target's key, so a new road is asked for although the car is
  // still on the old one.
  await tell(990);
  expect([waypoints(), asked.length]).toEqual([3, 2]);
  dispatch(rideActions.setPreviousDrop({ id: ride, payload: undefined }));
  expect(waypoints()).toBe(2);
});

// The cases advance by 2 points a leg up to 8, and by 3 at 9 and 15. A jump of 16 or a step back
// is one leg. The legs share the time equally: 9 points take three legs of 600 ms.
test.each([
  [2, [2]],
  [3, [2, 3]],
  [8, [2, 4, 6, 8]],
  [9, [3, 6, 9]],
  [15, [3, 6, 9, 12, 15]],
  [16, [16]],
  [-1, [-1]],
])('a car that has come %i points farther goes over %j', (advance, stops) => {
  const legs = planMovement({ index: 5 }, { index: 5 + advance }, 1800);
  expect(legs.map(({ index }) => index - 5)).toEqual(stops);
  expect(legs.map(({ duration }) => duration)).toEqual(legs.map(() => 1800 / stops.length));
});

test('slow stretches are coloured up to their last point', () => {
  const speeds = ['TrafficSlow', 'TrafficJam', 'TrafficNormal'] as const;
  // The spans overlap: slow 0 to 3, jam 2 to 5, normal 4 to 7. Jam takes over at 2 and keeps 4
  // despite the normal span, and 5 stays blue.
  const spans = routeTrafficToSpans(
    speeds.map((speed, i) => ({ speed, startIndex: i * 2, endIndex: i * 2 + 3 })),
  );
  const [slow, jam] = ['#FFA500', '#E53935'];
  expect(buildTrafficStrokeColors(6, spans, 'blue')).toEqual([slow, slow, jam, jam, jam, 'blue']);
  expect([buildTrafficStrokeColors(1, spans, 'blue'), buildTrafficStrokeColors(6, [], 'blue')]).toEqual([
    undefined,
    undefined,
  ]);
});

test('screen readers tell each hundred metres once, and only ever less', () => {
  const announce = jest.spyOn(screenReader, 'announce').mockImplementation();
  dispatch(sessionActions.setScreenReaderEnabled(true));
  const tell = createDistanceAnnouncer();
  // 450 tells 400, 420 is in the same hundred, and 350 tells 300. 90 is silent but lowers the last
  // step to 0, so 250 is silent too.
  for (const metres of [450, 420, 350, 90, 250]) tell('ride', metres);
  // Another ride id starts afresh: 50 is silent and leaves no step behind, so 150 still tells 100.
  for (const metres of [50, 150]) tell('ride of the next driver', metres);
  dispatch(sessionActions.setScreenReaderEnabled(false));
  tell('another ride', 300);
  expect(announce.mock.calls.map(([text]) => text.match(/\d+/)?.[0])).toEqual(['400', '300', '100']);
});

test.each([
  ['the rider’s own', false, 1],
  ['somebody else’s', true, 0],
])('screen readers tell how far the driver of %s ride is: %s', async (_, isFollowed, times) => {
  // Drops the calls counted so far, so that only this ride's are compared.
  const announce = jest.spyOn(screenReader, 'announce').mockReset();
  dispatch(sessionActions.setScreenReaderEnabled(true));
  dispatch(bookingActions.setIsFollowed({ id: booking, payload: isFollowed }));
  await follow().tell(450);
  expect(announce).toHaveBeenCalledTimes(times);
});

// No answer from Fleet Engine falls back to the route's own colours, if switched on. An empty list
// is an answer and leaves the road plain. Its own spans count even when the switch is off.
test.each([
  [undefined, true, ['#FFA500']],
  [undefined, false, []],
  [[], true, []],
  [[{ startIndex: 0, endIndex: 2, speedType: 3 }], false, ['#E53935']],
])(
  'Fleet Engine’s traffic %j goes before the route’s own (switched on: %s)',
  (fleetEngineTraffic, enableRouteTrafficColors, colors) => {
    const routeTrafficSegments = [{ startIndex: 0, endIndex: 2, speed: 'TrafficSlow' }] as const;
    const spans = selectTrafficSpans({ fleetEngineTraffic, routeTrafficSegments, enableRouteTrafficColors });
    expect(spans.map(({ color }) => color)).toEqual(colors);
  },
);
