/*
 * Tests which stop the rider boards at as they move, and which screen opens when they confirm. The
 * hook runs inside the app with stops passed in as parameters, and the rider's position and the
 * remote settings are set through the app's own state. Choices are made by calling the functions
 * that the hook returns, as the screen does.
 */
import { act } from '@testing-library/react-native';
import { navigate } from '@/app/routes/navigate';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch } from '@/app/store/store';
import { freshApp, turn } from '@/testing/fresh-app';
import { renderHookInApp } from '@/testing/render';
import { usePremiumStops } from './use-premium-stops';

// With navigation mocked, confirm opens no screen and its last call can be read.
jest.mock('@/app/routes/navigate');

/**
 * Four stops on one meridian, 0.1 degrees apart, so a latitude of 12.1 is exactly at S2.
 */
const stops = [12, 12.1, 12.2, 12.3].map((lat, at) => ({
  routeCode: 'R',
  stopCode: `S${at + 1}`,
  stopName: `Stop ${at + 1}`,
  sequenceNum: at + 1,
  lat,
  lon: 77,
}));

test('the boarding stop follows the rider until they have chosen where to get off, and then stays', () => {
  freshApp();
  const rideTo = (latitude: number) =>
    act(
      () => void dispatch(sessionActions.setCurrentLocationCoords({ coords: { latitude, longitude: 77 } })),
    );
  rideTo(12);
  const { result } = renderHookInApp(() =>
    usePremiumStops({
      busData: { code: 'R', shortName: 'R', longName: 'R', vehicleType: 'BUS' },
      selectedRouteCode: 'R',
      preloadedRouteStops: stops,
    }),
  );
  rideTo(12.1);
  expect(result.current.source?.code).toBe('S2');
  act(() => {
    const last = result.current.stops.at(-1);
    if (last) result.current.chooseDestination(last);
  });
  // The rider is now at S3, but choosing the destination has stored S2 as the source, so the pair
  // must not move.
  rideTo(12.2);
  expect([result.current.source?.code, result.current.destination?.code]).toEqual(['S2', 'S4']);
});

test.each([
  ['PREMIUM', 'SeatSelectionScreen'],
  // Its seats have no numbers.
  ['SHUTTLE', 'busTracking'],
] as const)(
  'who is on a %s bus already goes on to %s where seats are sold on board',
  (serviceType, screen) => {
    freshApp();
    // Any window above zero turns on the sale of seats on board. The trip ID and vehicle number
    // below meet the other conditions.
    const flowConfig = { premiumBusSpotBookingWindowSecs: 300 };
    turn('setRemoteValue', 'app_system_config', JSON.stringify({ velkaRombu: { default: { flowConfig } } }));
    const { result } = renderHookInApp(() =>
      usePremiumStops({
        busData: { code: 'R', shortName: 'R', longName: 'R', vehicleType: 'BUS', serviceType, tripId: 'T' },
        selectedRouteCode: 'R',
        userSourceStop: { stopCode: 'S1' },
        vehicleNumber: 'B1',
        preloadedRouteStops: stops,
      }),
    );
    act(() => {
      const last = result.current.stops.at(-1);
      if (last) result.current.chooseDestination(last);
    });
    // This needs an act of its own: the confirm of the earlier render still sees no destination
    // and would return without navigating.
    act(() => result.current.confirm());
    expect(jest.mocked(navigate).mock.lastCall).toMatchObject([screen, { vehicleNumber: 'B1' }]);
  },
);
