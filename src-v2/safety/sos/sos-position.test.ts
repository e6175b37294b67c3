import { bookedTrip } from '@/api/samples/bookings';
import { dispatch } from '@/app/store/store';
import { bookingActions } from '@/booking/store/booking-slice';
import { backend, noNetwork } from '@/testing/backend';
import { freshApp, signedInRider } from '@/testing/fresh-app';
import { settled } from '@/testing/time';
import { findPositionFor } from './sos-position';

const CAR = 'POST /ride/:id/driver/location';
const pickup = { lat: 12.97, lon: 77.6 };
const end = { lat: 12.93, lon: 77.62 };
const car = { lat: 12.95, lon: 77.61 };

test.each([
  ['waits for their driver', 'NEW', pickup],
  ['is on the way, and the car isn’t found', 'INPROGRESS', pickup],
  ['has been let out, and the car has driven on', 'COMPLETED', end],
  ['is on the way', 'INPROGRESS', car],
])('after a restart, an SOS for somebody who %s tells where they are', async (_, status, place) => {
  freshApp();
  await signedInRider();
  const { lat, lon } = car;
  const now = new Date().toISOString();
  backend.answer(
    CAR,
    place === car || status !== 'INPROGRESS'
      ? { rideId: 'r', lat, lon, lastUpdate: now, lastUpdatedAt: now }
      : noNetwork,
  );
  const fromLocation = { ...bookedTrip.fromLocation, ...pickup };
  const booking = { ...bookedTrip, id: 'b', fromLocation, rideList: [{ id: 'r', status }] };
  dispatch(bookingActions.setBookingData({ id: 'b', payload: booking as never }));
  dispatch(bookingActions.setBookedStops({ id: 'b', payload: { lat: end.lat, lng: end.lon } as never }));
  const found = findPositionFor({ bookingId: 'b', rideId: 'r', isForOther: true, isRideEnded: false });
  expect(await settled(found)).toEqual(place);
});
