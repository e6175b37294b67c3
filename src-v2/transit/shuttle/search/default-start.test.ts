/*
 * Checks which default start the shuttle search takes when the ride search and the phone's
 * position disagree. The hook runs with two fixed stops, and the name of the booked stop tells
 * which place won.
 */
import { cleanupAsync } from '@testing-library/react-native/pure';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch } from '@/app/store/store';
import { signedInRider } from '@/testing/fresh-app';
import { renderHookInApp } from '@/testing/render';
import { getShuttleBookingState } from '../shuttle-slice';
import { useShuttleDestinationSearchEffects } from './use-shuttle-destination-search-effects';

const stop = (name: string, lat: number) => ({ code: name, name, lat, lon: 77.6, vehicleType: 'BUS' });
/**
 * The stops lie 0.05 degrees of latitude apart, about 5.5 km, and each candidate start sits
 * exactly on one of them, so the name leaves no doubt.
 */
const stops = [stop('Home', 12.9), stop('Office', 12.95)];

afterEach(cleanupAsync);

test.each([
  ['where the rider is by now, though home still shows where they had been', true, 'Office'],
  ['at the pickup that they have chosen', false, 'Home'],
])('a shuttle starts %s', async (_, followsRider, start) => {
  await signedInRider();
  const home = { title: 'Home', lat: 12.9, lng: 77.6 };
  dispatch(sessionActions.setCurrentLocation(home));
  dispatch(sessionActions.setSearchedSource(home, followsRider));
  dispatch(sessionActions.setCurrentLocationCoords({ coords: { latitude: 12.95, longitude: 77.6 } }));
  renderHookInApp(() => useShuttleDestinationSearchEffects(undefined, stops));
  expect(getShuttleBookingState().sourceStop?.name).toBe(start);
});
