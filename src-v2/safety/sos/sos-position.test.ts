/*
 * Checks which place an SOS names for the rider, out of the phone's position, the car, the pickup
 * and the end of the ride. Two results are compared: what findPositionFor gives, and the
 * customerLocation that goes into the request's body. The choice turns on the ride's status and on
 * how old and how exact the phone's position is. The cases that depend on age move the clock ahead
 * first and date their positions from the new time, or positions known from before would still
 * look fresh.
 */
import { bookedTrip } from '@/api/samples/bookings';
import { sessionActions } from '@/app/session/session-slice';
import { deleteItem } from '@/app/storage/storage';
import { dispatch } from '@/app/store/store';
import { bookingActions } from '@/booking/store/booking-slice';
import { locationAccess } from '@/platform/location/location-access';
import { backend, noNetwork } from '@/testing/backend';
import { fakeLocationService } from '@/testing/fake-location-service';
import { freshApp, signedInRider } from '@/testing/fresh-app';
import { settled } from '@/testing/time';
import { startLocationSharing } from '../sharing/start-sharing';
import { findPositionFor, getSafetyCreatePostBody, notePosition } from './sos-position';

const CAR = 'POST /ride/:id/driver/location';
/**
 * The places all differ, so the result alone tells which source was chosen.
 */
const pickup = { lat: 12.97, lon: 77.6 };
const end = { lat: 12.93, lon: 77.62 };
const car = { lat: 12.95, lon: 77.61 };

/** A ride whose car is found, or isn't. */
function ride(status: string, isCarFound: boolean) {
  // The car's position carries the present time, so it counts as fresh. A car that isn't found is
  // played by a request that fails, not by an empty answer.
  const { lat, lon } = car;
  const now = new Date().toISOString();
  backend.answer(
    CAR,
    isCarFound ? { rideId: 'r', lat, lon, lastUpdate: now, lastUpdatedAt: now } : noNetwork,
  );
  const fromLocation = { ...bookedTrip.fromLocation, ...pickup };
  const booking = { ...bookedTrip, id: 'b', fromLocation, rideList: [{ id: 'r', status }] };
  dispatch(bookingActions.setBookingData({ id: 'b', payload: booking as never }));
  // The stop calls its longitude lng, while the other places here say lon.
  dispatch(bookingActions.setBookedStops({ id: 'b', payload: { lat: end.lat, lng: end.lon } as never }));
}

test.each([
  ['waits for their driver', 'NEW', pickup],
  ['waits for the driver of a ride that was booked ahead', 'UPCOMING', pickup],
  ['is on the way, and the car isn’t found', 'INPROGRESS', pickup],
  ['has been let out, and the car has driven on', 'COMPLETED', end],
  ['is on the way', 'INPROGRESS', car],
])('after a restart, an SOS for somebody who %s tells where they are', async (_, status, place) => {
  freshApp();
  await signedInRider();
  // The car is out of reach in one case only: INPROGRESS with the pickup expected. For NEW and
  // COMPLETED it can be found, yet the pickup or the end must win, which shows that the status
  // decides and not a failed request.
  ride(status, place === car || status !== 'INPROGRESS');
  const found = findPositionFor({ bookingId: 'b', rideId: 'r', passenger: 'other', isRideEnded: false });
  expect(await settled(found)).toEqual(place);
});

const phone = { lat: 12.9, lon: 77.5 };

// The ages are minutes: 0.1 is six seconds and 300 is five hours. A position ten minutes old loses
// to the car during a ride, but is still used in the street, where there is nothing better. After
// five hours, no place is given rather than a wrong one.
test.each([
  ['on their ride, and the phone was found a moment ago', 'INPROGRESS', 0.1, phone],
  ['on their ride, and location was refused ten minutes ago', 'INPROGRESS', 10, car],
  ['on their ride, and the phone was never found', 'INPROGRESS', undefined, car],
  ['let out a moment ago, and the phone was never found', 'COMPLETED', undefined, end],
  ['in the street, and location was refused ten minutes ago', undefined, 10, phone],
  ['in the street, and location was refused this morning', undefined, 300, undefined],
])('no help is sent to where a phone was long ago: the rider is %s', async (_, status, age, place) => {
  await signedInRider();
  // From now on the phone doesn't find itself, and all that it knew is a day old.
  deleteItem('mock_city');
  jest.setSystemTime(Date.now() + 24 * 3600_000);
  if (status) ride(status, true);
  const coords = { latitude: phone.lat, longitude: phone.lon };
  // An undefined age leaves the store without a new position, which stands for a phone that was
  // never found.
  if (age)
    dispatch(sessionActions.setCurrentLocationCoords({ coords, timestamp: Date.now() - age * 60_000 }));
  // Without a status there is no ride, so neither id is passed on.
  const about = status ? { bookingId: 'b', rideId: 'r' } : {};
  expect(await settled(findPositionFor({ ...about, isRideEnded: false, passenger: 'rider' }))).toEqual(place);
  // The body is built at once and can't wait for a search, so it is read after findPositionFor has
  // settled. Both must name the same place.
  expect(getSafetyCreatePostBody(about.rideId, 'SafetyFlow', ['KAPTURE']).customerLocation).toEqual(place);
});

test.each([
  ['was found a moment ago', 0.1, phone],
  ['hasn’t been found since this morning', 300, undefined],
])(
  'who follows the rider isn’t shown where they shared their location last: the phone %s',
  async (_, age, place) => {
    await signedInRider();
    fakeLocationService();
    jest.spyOn(locationAccess, 'areServicesOn').mockResolvedValue(true);
    deleteItem('mock_city');
    jest.setSystemTime(Date.now() + 24 * 3600_000);
    const minutesAgo = (minutes: number) => Date.now() - minutes * 60_000;
    // This position is exact, but 400 minutes old, and so older than the stored one in both cases.
    // If it turned up in the request, followers would see a place that the rider left hours ago.
    notePosition({
      coords: { latitude: 13, longitude: 80, accuracy: 8, speed: null },
      timestamp: minutesAgo(400),
    });
    const coords = { latitude: phone.lat, longitude: phone.lon };
    dispatch(sessionActions.setCurrentLocationCoords({ coords, timestamp: minutesAgo(age) }));
    await settled(startLocationSharing({ mode: 'link', duration: 900 }));
    const [body] = backend.bodies('POST /sos/startTracking') as { customerLocation?: unknown }[];
    expect(body?.customerLocation).toEqual(place);
  },
);

/**
 * Grows from case to case, since positions noted in one case may still be known in the next. The
 * first case runs two days ahead, the second four.
 */
let days = 0;
/** A kilometre off, as phones are indoors, or where they may tell only the neighbourhood. */
const awayFrom = ({ lat, lon }: typeof phone) => ({ lat: lat + 0.01, lon });
/**
 * A hundredth of a degree of latitude is about 1.1 km, so the true place lies well within the 2000
 * metres of accuracy.
 */
const vague = { place: awayFrom(phone), accuracy: 2000, minutesAgo: 0 };
const atTheDoor = { place: phone, accuracy: 8, minutesAgo: 4 };

// A vague place is sent, since it is better than none, but isn't read out as an address. An exact
// one from 4 minutes ago beats a vague one from now, and even the car of a ride that still counts
// as under way. At 25 minutes it is too old, and the vague one is sent.
test.each([
  { where: 'in the street', found: [vague], sent: vague.place, readOut: undefined },
  { where: 'in a house, and was found at its door', found: [atTheDoor, vague], sent: phone, readOut: phone },
  {
    where: 'on foot, and was found exactly long before',
    found: [{ ...atTheDoor, minutesAgo: 25 }, vague],
    sent: vague.place,
    readOut: undefined,
  },
  { where: 'on their ride', status: 'INPROGRESS', found: [vague], sent: vague.place, readOut: undefined },
  {
    where: 'on their ride, and wasn’t found lately',
    status: 'INPROGRESS',
    found: [{ ...vague, minutesAgo: 5 }],
    sent: car,
    readOut: car,
  },
  {
    where: 'let out at a house, and the driver drives on without ending the ride',
    status: 'INPROGRESS',
    found: [atTheDoor, vague],
    sent: phone,
    readOut: phone,
  },
  {
    where: 'let out before the ride’s end',
    status: 'COMPLETED',
    found: [vague],
    sent: vague.place,
    readOut: undefined,
  },
])(
  'no address that may be a kilometre off is read out: the rider is $where',
  async ({ status, found, sent, readOut }) => {
    await signedInRider();
    deleteItem('mock_city');
    // What was found in an earlier case is days old.
    days += 2;
    jest.setSystemTime(Date.now() + days * 24 * 3600_000);
    if (status) ride(status, true);
    // The positions are noted from oldest to newest, as a phone would report them, so the vague
    // one comes last and must not push out the exact one.
    for (const { place, accuracy, minutesAgo } of found) {
      const coords = { latitude: place.lat, longitude: place.lon, accuracy, speed: null };
      notePosition({ coords, timestamp: Date.now() - minutesAgo * 60_000 });
    }
    const about = status ? { bookingId: 'b', rideId: 'r' } : {};
    expect(await settled(findPositionFor({ ...about, isRideEnded: false, passenger: 'rider' }))).toEqual(
      readOut,
    );
    expect(getSafetyCreatePostBody(about.rideId, 'SafetyFlow', ['KAPTURE']).customerLocation).toEqual(sent);
  },
);
