/*
 * Checks where the pickup instructions on the home screen lead a rider who stands at Terminal 2 of
 * the mock airport: to the nearest gate without a ride, to the ride's own gate with one, or out to
 * the maps app. The tests with a ride share a helper that places the phone and books before it
 * renders, so the app starts with the ride already there.
 */
import { act, cleanupAsync, screen } from '@testing-library/react-native/pure';
import { Linking } from 'react-native';
import { navigate } from '@/app/routes/navigate';
import type { LatLong } from '@/app/session/places';
import { airportZone } from '@/devtools/mock-backend/city/airport-zone';
import { AIRPORT } from '@/devtools/mock-backend/city/mock-places';
import { mockClock } from '@/devtools/mock-backend/mock-clock';
import { mockBookings } from '@/devtools/mock-backend/ride/mock-bookings';
import { mockTrip, tripPlace } from '@/devtools/mock-backend/ride/mock-trip';
import { startMockRide } from '@/devtools/mock-backend/ride/ride-stories';
import { startStory, turn } from '@/testing/fresh-app';
import { renderApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { pass } from '@/testing/time';

jest.setTimeout(180_000);
afterEach(cleanupAsync);

/**
 * Taken by position, so the order of the gates in the mock zone matters: the first must be
 * `pickup_gate_airport_t1`, and the third one without steps to it.
 */
const [terminal1, terminal2, parking] = airportZone.gatesInfo.map(({ point }) => point);

test('who is in an airport without a ride is led to the nearest gate', async () => {
  await startStory('airport');
  turn('placePhone', terminal2);
  await renderApp();
  await rider.press('home_pickup_instructions');
  expect(await rider.sees(/^Book a ride from Terminal 2/, 5000)).toBe(true);
});

type TripPlace = ReturnType<typeof tripPlace>;

const rideForNow = (pickup: TripPlace) => startMockRide('DRIVER_ASSIGNED', { pickup });
/**
 * Copies the mock trip and moves its start 25 minutes ahead on the mock clock.
 */
const rideForLater = (pickup: TripPlace) =>
  void mockBookings.bookForLater({ ...mockTrip.get(), pickup, startTime: mockClock.iso(25 * 60_000) });

/**
 * The phone stands at Terminal 2 while the ride comes to `gate`, so a choice by nearness alone
 * would end at the wrong gate and fail the tests.
 */
async function openWayToRideAt(gate?: LatLong, book = rideForNow) {
  await startStory('airport');
  turn('placePhone', terminal2);
  book(tripPlace('gate', { ...AIRPORT, ...gate }));
  await renderApp();
  await pass(5000);
  await act(async () => navigate('homeTab_homeScreen'));
  await rider.press('home_pickup_instructions');
}

test.each([
  ['whose driver comes', rideForNow],
  ['that is booked for soon', rideForLater],
])('who has a ride %s is led to where it comes, and isn’t offered another one', async (_, book) => {
  await openWayToRideAt(terminal1, book);
  expect(await rider.sees('pickup_view_on_maps', 5000)).toBe(true);
  expect(screen.getByTestId('pickup_gate_airport_t1')).toBeChecked();
});

test('where there are no steps to a ride’s gate, the maps app leads there', async () => {
  // Replaced so that no other app is opened, and the address can be read below.
  const opened = jest.spyOn(Linking, 'openURL').mockResolvedValue(true);
  await openWayToRideAt(parking);
  expect(opened).toHaveBeenCalledWith(expect.stringContaining(`${parking?.lat}%2C${parking?.lon}`));
});
